using System.Collections.Generic;

/// <summary>The bar at the top with what the player owns. Each variant shows the currencies that its template has.</summary>
[Window(Layer.eFront2, Aside = true, Mediator = NameConst.CurrencyModuleMediator)]
[Window(Layer.eFront, Anywhere = true, Id = WindowID.WindowID_CurrencyEquip)]
[Window(Layer.eRoot, Anywhere = true, Id = WindowID.WindowID_CurrencyBattleKey)]
[Hears(MainUI_FullScreen, Update_Guide_Tribe_NewCurrency, Player_ExpNum_Change_OnCall, UseCurrencyKey, UseCurrency, GetCurrency, CurrencyKeyRotate)]
public sealed class CurrencyUICtrl : MediatorCtrlBase
{
    const float Notch = -50, NewCurrency = 2;
    const int KeySpent = 1060068;

    /// <summary>The bar that is open now.</summary>
    public static CurrencyUICtrl? Current { get; private set; }

    /// <summary>The currencies of the tribe, below those that every screen shows.</summary>
    public GameObject? bgParent;
    public CurrencyLevelCtrl? mLevelCtrl;
    public CanvasGroup? mUseKey;
    public Text? Text_UseKey;

    CurrencyOneCtrl[] all = [];
    Vector2 underKeys;

    protected override void OnInit()
    {
        all = GetComponentsInChildren<CurrencyOneCtrl>();
        if (mUseKey) (mUseKey.GameObject.Active, underKeys) = (false, mUseKey.RectTransform.AnchoredPosition);
        if (Text_UseKey) Text_UseKey.Value = "-" + GameConfig.GetModeLevelKey();
    }

    protected override void OnOpen()
    {
        Current = this;
        ShowTribe(WindowUI.IsWindowOpened(WindowID.WindowID_Main));
        LocalSave.Instance.ShowCurrencyUIBg = ShowTribe;
        WindowUI.OnInGameWindowOpen += StepAside;
        WindowUI.OnInGameWindowClose += StepBack;
        StepBack(default, WindowUI.mAllList);
        UpdateCurrency();
    }

    protected override void OnClose()
    {
        WindowUI.OnInGameWindowOpen -= StepAside;
        WindowUI.OnInGameWindowClose -= StepBack;
        if (Current != this) return;
        Current = null;
        LocalSave.Instance.ShowCurrencyUIBg = null;
    }

    /// <summary>
    /// The bar lies in front of the windows over the menus. While one is open its counters only tell: a touch would change the page behind.
    /// These windows reach up to it, so what lies below the first row makes room.
    /// </summary>
    void StepAside(WindowID opening, List<WindowID> open)
    {
        if (!this) return;
        bool covered = open.Exists(id => IsOpen(id) && UIResourceDefine.GetWindowData(id) is { State: not 1, LayerType: WindowMediator.LayerType.eFrontEvent }
            or { State: not 1, isPop: true, LayerType: WindowMediator.LayerType.eFront or WindowMediator.LayerType.eFront2 });
        GameObject.GetOrAdd<CanvasGroup>().Touchable = !covered;
        foreach (var part in new[] { bgParent, mLevelCtrl ? mLevelCtrl.GameObject : null })
        {
            if (!part) continue;
            var group = part.GetOrAdd<CanvasGroup>();
            group.KillTweens();
            group.FadeTo(covered || part == bgParent && IsOpen(WindowID.WindowID_WarriorBattalion) ? 0 : 1, .12f).Real();      // its tabs lie there
        }

        // a window that was shown twice stays in the list when it closes
        bool IsOpen(WindowID id) => id == opening || open.Contains(id) && WindowUI.IsWindowOpened(id);
    }

    void StepBack(WindowID closed, List<WindowID> open) => StepAside(default, open);

    /// <summary>The camp's currencies show only there, and the shop reaches up to the first row.</summary>
    void ShowTribe(bool show)
    {
        var page = MainModuleMediator.CurrentPage;
        if (bgParent) bgParent.Active = show && page == PAGE_TYPE.TRIBE;
        if (mLevelCtrl) mLevelCtrl.GameObject.Active = !GameLogic.InGame && page != PAGE_TYPE.SHOP;      // a battle has its own display there
    }

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case PUB_UI_UPDATE_CURRENCY or MainUI_FullScreen: UpdateCurrency(); break;
            case UseCurrencyKey: ShowUsedKey(); break;
            case CurrencyKeyRotate: Find(CurrencyType.Key)?.Bump(); break;
            case UseCurrency when Current == this && notification.Body is CurrencyFlyCtrl.CurrencyUseStruct use && GetUseStartPos(use.type) is { } start:
                CurrencyFlyCtrl.Fly(use.type, use.count, start, use.endpos, null, use.callback, scatter: 70);
                break;
            case GetCurrency when Current == this && notification.Body is CurrencyFlyCtrl.CurrencyGetStruct get && GetUseStartPos(get.type) is { } end:
                CurrencyFlyCtrl.Fly(get.type, get.count, get.startpos, end, _ => Find(get.type)?.Bump(), null);
                break;
            case Player_ExpNum_Change_OnCall: if (mLevelCtrl) mLevelCtrl.playlevelUpEffect(); break;
            case Update_Guide_Tribe_NewCurrency: if (notification.Body is int building) Announce(building); break;
        }
    }

    protected override void OnLanguageChange() { if (mLevelCtrl) mLevelCtrl.UpdateUI(); }

    void UpdateCurrency()
    {
        foreach (var one in all) one.Refresh();
        if (mLevelCtrl) mLevelCtrl.UpdateUI();
        RectTransform.AnchoredPosition = new(0, WindowUI.HasNotchInScreen ? Notch : 0);
    }

    /// <summary>Where coins of this currency begin or end their flight; null when this bar does not show it.</summary>
    public Vector3? GetUseStartPos(CurrencyType type) =>
        type == CurrencyType.Exp ? mLevelCtrl ? mLevelCtrl.Transform.Position : null
        : Find(type) is { } one ? one.Icon.Transform.Position : null;

    public CurrencyOneCtrl? Find(CurrencyType type) => System.Array.Find(all, one => one.Type == type);

    public override object? OnGetEvent(string eventName)
    {
        const string before = "GetEvent_Get", after = "Position";
        if (!eventName.StartsWith(before) || !eventName.EndsWith(after)) return null;
        return System.Enum.TryParse<CurrencyType>(eventName[before.Length..^after.Length], true, out var type) ? GetUseStartPos(type) : null;
    }

    /// <summary>The keys that a run has cost sink from their counter.</summary>
    void ShowUsedKey()
    {
        if (!mUseKey) return;
        SoundManager.PlayUI(KeySpent);
        var hint = mUseKey.RectTransform;
        (mUseKey.Alpha, mUseKey.GameObject.Active, hint.AnchoredPosition) = (1, true, underKeys);
        hint.AnchoredMoveTo(underKeys - new Vector2(0, 70), 1).With(mUseKey.FadeTo(.8f, 1)).Call(() => { if (mUseKey) mUseKey.GameObject.Active = false; });
    }

    /// <summary>A new building brings a currency of its own.</summary>
    void Announce(int building)
    {
        var (type, name) = building switch
        {
            Building.PetHouse => (CurrencyType.PetFood, "兽粮"),
            Building.Tree => (CurrencyType.TalentKey, "天赋石"),
            Building.Forge => (CurrencyType.ForgeKey, "锻造石"),
            _ => (default, ""),
        };
        if (name == "") return;
        UpdateCurrency();
        if (Find(type) is { } one) GameLogic.PlayUIEffect(10008028, one.Transform, null);
        WindowUI.ShowMask(true);
        LocalSave.Instance.SetTribeGuideIdx(building);
        new Tween().Wait(NewCurrency).Call(() =>
        {
            WindowUI.ShowMask(false);
            WindowUI.ShowWindow(WindowID.WindowID_CurrencyLock, new CurrencyLockProxy(new() { mBuildType = building }));
        });
        CInstance<TipsUIManager>.Instance.Show(Tell("开启新货币：") + Tell(name));
    }

    /// <summary>What only the camp makes and needs. The bar shows it there alone.</summary>
    public static bool IsOfCamp(int slot) => slot is Slot.Stone or Slot.Wood or Slot.ForgeKeys or Slot.TalentKeys or Slot.PetFood;

    /// <summary>A price; where the bar does not show the currency, it tells how much the player has, too: 7/40.</summary>
    public static string Price(int slot, int price) =>
        IsOfCamp(slot) ? $"{GetGoldNumStr(LocalSave.Instance.CurrencyData[slot])}/{price}" : price.ToString();

    /// <summary>1234 as 1.23K, unless the settings ask for every digit.</summary>
    public static string GetGoldNumStr(int GoldNum)
    {
        if (GameConfig.GetValue<int>(5001) != 0) return GoldNum.ToString();
        return GoldNum switch
        {
            >= 1_000_000_000 => $"{GoldNum / 1e9:f2}B",
            >= 1_000_000 => $"{GoldNum / 1e6:f2}M",
            >= 1_000 => $"{GoldNum / 1e3:f2}K",
            _ => GoldNum.ToString(),
        };
    }
}

public sealed class CurrencyLockProxy(CurrencyLockProxy.Transfer data) : Proxy(nameof(CurrencyLockProxy), data)
{
    public sealed class Transfer { public int mBuildType; }
}
