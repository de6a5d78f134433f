/// <summary>Tells the prayer window which box it opens. The server's answer writes what came out.</summary>
public sealed class BoxOpenSingleProxy(BoxOpenSingleProxy.Transfer data) : Proxy(nameof(BoxOpenSingleProxy), data)
{
    public sealed class Transfer
    {
        public LocalSave.TimeBoxType boxtype = LocalSave.TimeBoxType.BoxChoose_DiamondNormal;
        /// <summary>A free box has been touched already, and opens at once.</summary>
        public bool isFree;
        /// <summary>One of the things that the last prayer brought, 0 before the first.</summary>
        public int equipID;
    }
}
