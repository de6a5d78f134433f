using ClientNet.Common.Base;

/// <summary>The bar of the five tabs: what is locked, what waits behind each, and when the shop's next free box comes.</summary>
public sealed class MainDownCtrl : Component
{
    const int PageCount = 5, Unlocked = 10008069;
    const float AboveTabs = -440, PageComes = .5f;
    static readonly string[] captions = ["部落", "角色", "冒险", "狩猎", "商城"];

    /// <summary>Tabs 0 and 2 are never locked, so these are theirs only where there is a lock.</summary>
    readonly GameObject?[] locksimage = new GameObject?[PageCount], images = new GameObject?[PageCount];
    readonly ButtonCtrl?[] buttons = new ButtonCtrl?[PageCount];
    readonly Text[] texts = new Text[PageCount];
    readonly RedNodeCtrl[] mReds = new RedNodeCtrl[PageCount];
    readonly bool[] locks = new bool[PageCount];
    bool huntWasLocked;
    GameObject? BtnUnLockEffect;
    ScrollRectBase? mScrollRect;
    /// <summary>When the boxes open for nothing again; 0 once that was told.</summary>
    long NeedTimeNormal, NeedTimeLarge;

    protected override void Awake()
    {
        for (int i = 0; i < PageCount; i++)
        {
            var button = Transform.Find($"Scroll View/Viewport/Content/Button_{i}/child/child/Button")!;
            texts[i] = button.Find("fg/Text")!.GetComponent<Text>()!;
            mReds[i] = button.Find("fg/RedNode")!.GetComponent<RedNodeCtrl>()!;
            if (button.Find("fg/Lock") is not { } closed) continue;
            (locksimage[i], images[i], buttons[i]) = (closed.GameObject, button.Find("fg/Image")!.GameObject, button.GetComponent<ButtonCtrl>());
            UpdateLock(i, true);
        }
    }

    public void SetScrollRect(ScrollRectBase scroll) => mScrollRect = scroll;
    public Vector3 GetButtonPos(int index) => buttons[index] ? buttons[index]!.Transform.Position : default;
    public bool GetLock(int index) => locks[index];

    /// <summary>Tells a player who taps a locked tab what opens it.</summary>
    public static void TellLock(int index)
    {
        if (index == 3)
        {
            Mvc.Send(MainUI_GotoTribe);       // there its house is to be built
            Mvc.Send(OnChange_BuildType_OnCall, Building.HuntingGround);
        }
        string why = Tell(index switch { 1 => "角色页解锁条件", 3 => "狩猎页解锁条件", _ => "该功能暂未开放" });
        new Tween().Wait(index == 3 ? PageComes : 0).Call(() => CInstance<TipsUIManager>.Instance.Show(why, AboveTabs)).Real();
    }

    public void SetRedNodeType(int index, RedNodeType type) => mReds[index].SetType(type);
    public void SetRedCount(int index, int count) => mReds[index].Value = locks[index] ? 0 : count;

    public void UpdateUI()
    {
        UpdateLock(1, GameLogic.Hold.Guide.mEquip.process == 0);
        UpdateLock(4, false);
        if (mScrollRect)
        {
            mScrollRect.DragDisableForce = false;
            mScrollRect.SetLocks(locks);
        }
        UpdateTimeBox();
    }

    /// <summary>Looks whether a tab is open by now, and celebrates when it has just become so.</summary>
    public void UpdateLock(int index)
    {
        bool closed = index == 3 && LocalSave.Instance.GetBuildData(Building.HuntingGround).Level < 1;
        if (index == 3)
        {
            if (huntWasLocked && !closed)
            {
                BtnUnLockEffect = GameLogic.PlayUIEffect(Unlocked, buttons[index]!.Transform, null);
                new Tween().Wait(1).Call(() => GameTools.Drop(ref BtnUnLockEffect));
            }
            huntWasLocked = closed;
        }
        UpdateLock(index, closed);
        if (mScrollRect) mScrollRect.SetLocks(locks);
    }

    public void UpdateLock(int index, bool _lock)
    {
        if (!buttons[index]) return;
        locksimage[index]!.Active = locks[index] = _lock;
        images[index]!.Active = !_lock;
    }

    // ---- the free boxes

    void UpdateTimeBox()
    {
        NeedTimeNormal = LocalSave.Instance.GetNextFreeTime(LocalSave.TimeBoxType.BoxChoose_DiamondNormal);
        NeedTimeLarge = LocalSave.Instance.GetNextFreeTime(LocalSave.TimeBoxType.BoxChoose_DiamondLarge);
        StopRepeats();
        Repeat(UpdateBoxTime);
        UpdateBoxTime();
    }

    void UpdateBoxTime()
    {
        Due(ref NeedTimeNormal);
        Due(ref NeedTimeLarge);
        if (NeedTimeNormal == 0 && NeedTimeLarge == 0) StopRepeats();
    }

    static void Due(ref long time)
    {
        if (time == 0 || TimeAPI.GetTime() < time) return;
        time = 0;
        Mvc.Send(MainUI_ShopRedCountUpdate);
    }

    public void OnLanguageChange()
    {
        for (int i = 0; i < PageCount; i++) texts[i].Value = Tell(captions[i]);
    }
}
