using System;

// What openers tell the tribe's windows.

public sealed class TribeBuildWindowProxy(TribeBuildWindowProxy.Transfer data) : Proxy(nameof(TribeBuildWindowProxy), data)
{
    public sealed class Transfer
    {
        public int mBuildType;
        /// <summary>0: build it; 1: finish it at once, for diamonds.</summary>
        public int mShowType;
    }
}

public sealed class TribeWindowProxy(TribeWindowProxy.Transfer data) : Proxy(nameof(TribeWindowProxy), data)
{
    public sealed class Transfer
    {
        public int mBuildType;
        /// <summary>-1: the building's own first tab.</summary>
        public int mTabIndex = -1;
        /// <summary>When the player has closed the window.</summary>
        public Action? callback;
    }
}

public sealed class BuildSuccessProxy(BuildSuccessProxy.Transfer data) : Proxy(nameof(BuildSuccessProxy), data)
{
    public sealed class Transfer { public int mBuildType; }
}

public sealed class NewFunctionProxy(NewFunctionProxy.Transfer data) : Proxy(nameof(NewFunctionProxy), data)
{
    public sealed class Transfer
    {
        public int unlockID;
        public bool bShowTips;
    }
}
