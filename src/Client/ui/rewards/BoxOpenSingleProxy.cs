using System;

/// <summary>Hands the window of one opened box what it shows.</summary>
public sealed class BoxOpenSingleProxy(object data) : Proxy(nameof(BoxOpenSingleProxy), data)
{
    public sealed class Transfer
    {
        public int equipID, count = 1;
        public int[] diamonds = [];
        public Action? retry_callback, open_callback, close_callback, siglewishcall;
    }
}
