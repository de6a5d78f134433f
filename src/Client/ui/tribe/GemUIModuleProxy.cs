using System;

/// <summary>Hands the gem window its piece, and back what came of it.</summary>
public sealed class GemUIModuleProxy(object data) : Proxy(nameof(GemUIModuleProxy), data)
{
    public enum OpenType { eNormal, eCompose }

    public sealed class Transfer
    {
        public LocalSave.EquipOne? one;
        public OpenType type;
        public int SoltIdx;
        /// <summary>Of which gem a better one shall be made; 0 leaves it open.</summary>
        public int gem;
        /// <summary>The gems come, or go: they take the place of the window that asked for them.</summary>
        public Action<bool>? onShown;
        /// <summary>After a gem was set or taken out.</summary>
        public Action? Callback;
        /// <summary>After gems were combined.</summary>
        public Action? Comback;
        public Action? onCloseback;
    }
}
