using System;
using System.Collections.Generic;
using static TableTool.Drop_DropModel;

// What openers tell the common windows. A window reads it when it opens: Argument<PopWindowProxy.Transfer>().

public sealed class PopWindowProxy(PopWindowProxy.Transfer data) : Proxy(nameof(PopWindowProxy), data)
{
    public sealed class Transfer
    {
        public string title = "", content = "";
        /// <summary>Ids of the captions; empty: the usual ones.</summary>
        public string sureName = "", canelName = "";
        public bool isShowCanel = true;
        /// <summary>A price, in a currency by its server slot …</summary>
        public int MoneyNum = -1, MoneyType = -1;
        /// <summary>… or in things.</summary>
        public int MatItemID = -1, MatItemNum = -1;
        /// <summary>Runs when the window has closed by yes.</summary>
        public Action? callback;
        public bool PlayEffect, IsForgePanel, IsNeedGuide;
        /// <summary>Yes gives something up: it is red, as the button that led here.</summary>
        public bool IsLoss;
        public int fontSize = -1;
    }
}

public sealed class PopWindowOneProxy(PopWindowOneProxy.Transfer data) : Proxy(nameof(PopWindowOneProxy), data)
{
    public sealed class Transfer
    {
        public string title = "", content = "", sure = "";
        public bool showclosebutton;
        public Action? callback;
    }
}

/// <summary>The name is also the id of the text that shows.</summary>
public enum NetDoingType { netdoing_http = 1 }

public sealed class NetDoingProxy(NetDoingProxy.Transfer data) : Proxy(nameof(NetDoingProxy), data)
{
    public sealed class Transfer { public NetDoingType type; }
}

public sealed class ServerAssertProxy(ServerAssertProxy.Transfer data) : Proxy(nameof(ServerAssertProxy), data)
{
    public sealed class Transfer
    {
        /// <summary>In Unix seconds; below 1 the text tells instead.</summary>
        public long assertendtime;
        public string Tips = "";
    }
}

public enum CoinExchangeSource { EKEY, EEQUIP_UPGRADE, ETALENT, EBLACK_SHOP, EFIRST_SHOP }

public sealed class GoldBuyModuleProxy(GoldBuyModuleProxy.Transfer data) : Proxy("GoldBuy", data)
{
    public sealed class Transfer
    {
        public CoinExchangeSource buytype;
        /// <summary>How much is missing.</summary>
        public long gold;
        public Action<int>? callback;
    }
}

/// <summary>Event_Para0 runs when the window closes.</summary>
public sealed class ShopSingleProxy(ShopSingleProxy.Transfer data) : Proxy(nameof(ShopSingleProxy), data)
{
    public enum SingleType { eDiamond, eGold }
    public sealed class Transfer { public SingleType type; }
}

public sealed class RewardShowProxy(RewardShowProxy.Transfer data) : Proxy(nameof(RewardShowProxy), data)
{
    public sealed class Transfer { public List<DropData> list = new(); }
}

public sealed class AdInsideProxy(AdInsideProxy.Transfer data) : Proxy(nameof(AdInsideProxy), data)
{
    public enum EnterSource { eKey, eGameTurn }
    public sealed class Transfer
    {
        public EnterSource source;
        public Action? finish_callback;
    }
}

public sealed class LevelUpProxy(LevelUpProxy.Transfer data) : Proxy(nameof(LevelUpProxy), data)
{
    public sealed class Transfer
    {
        public int level;
        public Action? onclose;
    }
}
