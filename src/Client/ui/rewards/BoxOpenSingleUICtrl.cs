/*
 * Runs the window of a prayer box, from the question to the rewards. A button leads to Pray, which
 * checks diamonds and bag space, and then to Send, which locks the window, starts the shaking and
 * asks the server. The answer comes back as the notification Wishing_Change_OnCall and starts
 * Reveal, which opens the box, lays out the cells, pops them up one by one and ends in Allow.
 * IsCanClickBtn is the lock between two prayers, and sc holds the running timeline: first the wait
 * for the answer, then the reveal that replaces it.
 */
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.Logic;
using ClientLogic.NetPacket;
using TableTool;

/// <summary>A prayer box: it is asked, it shakes until the server has answered, and shows what has come into the bag.</summary>
[Window(Layer.eFront)]
[Hears(Wishing_Change_OnCall)]
public sealed class BoxOpenSingleUICtrl : MediatorCtrlBase
{
    const int Free = 0, Ticket = 1, One = 2, Five = 3, Ten = 4;
    const int Opens = 1000009, Found = 1000012, Each = 1000011, Shakes = 1000017;
    const int LargeRow = 210, NormalRow = 211, LargeGlow = 10008009, NormalGlow = 10008129;
    /// <summary>When the server has not answered for so long, the player may try again.</summary>
    const float Patience = 5;
    const float Lifting = .9f, Step = .12f, Popping = .3f;

    public Text Text_Title, Text_Result, Text_Rises, PrayText, DropShowTitle;
    public ButtonCtrl Button_Close, Button_Pray, DropShowBgBtn, DropShowCloseBtn;
    public ButtonGoldCtrl mButtenFive, mButtenTen;
    public BoxOpenSingleRetryCtrl mRetryCtrl;
    public GameObject titleparent, DropShowPanel;
    /// <summary>The light that comes out of the open box.</summary>
    public GameObject boxshowing;
    public CanvasGroup mButtons;
    /// <summary>The box stands below it.</summary>
    public Transform modeltran;
    public Transform DropRewardTran;
    /// <summary>Three rows for what has come, in their common parent.</summary>
    public List<Transform> mRewardTranList;

    /// <summary>What the last prayer has brought.</summary>
    readonly List<EquipOneCtrl> cells = new();
    /// <summary>
    /// Never null, so that Box, IsLarge and BoxName can be read even before a window argument has
    /// been taken.
    /// </summary>
    BoxOpenSingleProxy.Transfer mTransfer = new();
    LocalQuorvObjctPool mPool;
    RewardCells shown;
    GameObject? mModelObj, mEffectObj;
    Animation m_AnimationBase;
    Tween? sc;
    /// <summary>
    /// The time of the last request; Reveal subtracts from it how long the box has shaken already.
    /// </summary>
    float asked;
    bool IsCanClickBtn;

    static LocalSave Save => LocalSave.Instance;
    static DPlayerGameRunData Run => Save.GetGameRunData();
    bool IsLarge => mTransfer.boxtype == LocalSave.TimeBoxType.BoxChoose_DiamondLarge;
    string BoxName => Tell(IsLarge ? "shopui_diamondbox_title_large" : "shopui_diamondbox_title_normal");
    PrayerBox? Box => Save.GetPrayerBox(mTransfer.boxtype);
    /// <summary>
    /// The row gives two things: Notes names the shaking animation, and Value is how long it should
    /// last before the box may open.
    /// </summary>
    Config_config? Shaking => LocalModelManager.Instance.Config_config.GetBeanById(IsLarge ? LargeRow : NormalRow);

    protected override void OnInit()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<EquipOneCtrl>(ResourceManager.Load<GameObject>("UIPanel/CharUI/EquipOne")!);
        shown = new(Transform);
        Button_Close.onClick = Leave;
        mRetryCtrl.Button_Retry.onClick = OnClickOne;
        mButtenFive.SetCurrency(CurrencyType.Diamond);
        mButtenFive.SetDepondNet(true);
        // The price is worked out at the tap, not here, because it depends on the run data of that
        // moment.
        mButtenFive.onClick = () => Pray(Five, Box?.GetPriceFive(Run) ?? 0);
        mButtenTen.SetCurrency(CurrencyType.Diamond);
        mButtenTen.SetDepondNet(true);
        mButtenTen.onClick = () => Pray(Ten, Box?.GetPriceTen(Run) ?? 0);
        Button_Pray.onClick = OpenDropShowPanel;
        DropShowBgBtn.onClick = DropShowCloseBtn.onClick = () => DropShowPanel.Active = false;
    }

    protected override void OnOpen()
    {
        GameLogic.SetLight(true);
        mTransfer = Argument<BoxOpenSingleProxy.Transfer>() ?? new();
        DropShowPanel.Active = false;
        InitModel();
        // InitModel must come first, as Rest plays an animation on the model. Rest in turn must
        // precede the free prayer, for it sets IsCanClickBtn, without which Pray returns at once.
        Rest();
        if (mTransfer.isFree) OnClickOne();
    }

    void InitModel()
    {
        mModelObj = ResourceManager.Load<GameObject>("Game/Models/" + (IsLarge ? "prayer-box-large" : "prayer-box"))!.Instantiate(modeltran);
        GameTools.SetParentNormal(mModelObj, modeltran);
        m_AnimationBase = mModelObj.GetComponentInChildren<Animation>()!;
        m_AnimationBase.Real = true;
    }

    protected override void OnClose()
    {
        // The timeline goes first, since its steps use the model and the cells that are removed
        // next.
        sc?.Kill();
        ClearRewards();
        mModelObj!.Destroy();
        GameLogic.SetLight(false);
        Mvc.Send(MainUI_ShopRedCountUpdate);
    }

    // ---- asking

    void RefrshGoldNum()
    {
        mRetryCtrl.Init(mTransfer.boxtype);
        mButtenFive.SetGold(Box?.GetPriceFive(Run) ?? 0);
        mButtenTen.SetGold(Box?.GetPriceTen(Run) ?? 0);
        WriteNext();
    }

    /// <summary>What single prayers cost from now on.</summary>
    void WriteNext()
    {
        if (Box is not { } box) return;
        // With a free prayer or a ticket at hand the first one costs nothing, so only two prices
        // follow the word for a gift; otherwise three prices are listed. Distinct drops repeats:
        // 80, 160, 160 is written as 80, then 160.
        bool isGiven = Save.GetTimeBoxCount(mTransfer.boxtype) || Save.GetDiamondExtraCount(mTransfer.boxtype) > 0;
        var prices = Enumerable.Range(0, isGiven ? 2 : 3).Select(later => box.GetPrice(Run, later).ToString()).Distinct();
        Text_Rises.Value = Tell("宝箱_涨价") + string.Join(Tell("宝箱_然后"), isGiven ? prices.Prepend(Tell("宝箱_白送")) : prices);
    }

    /// <summary>The box sleeps, and may be asked.</summary>
    void Rest()
    {
        ClearRewards();
        m_AnimationBase.CrossFade("Idle");
        Allow();
    }

    void Allow()
    {
        RefrshGoldNum();
        ShowButtons(true);
        IsCanClickBtn = true;
    }

    void ShowButtons(bool show)
    {
        mButtons.Touchable = show;
        mButtons.FadeTo(show ? 1 : 0, .2f).Real();
        // The close button vanishes along with the others, so it can't be used to leave while the
        // box is being asked or opened.
        Button_Close.GameObject.Active = Button_Pray.GameObject.Active = show;
    }

    void OnClickOne()
    {
        if (Save.GetTimeBoxCount(mTransfer.boxtype)) Pray(Free, 0);
        else if (Save.GetDiamondExtraCount(mTransfer.boxtype) > 0) Pray(Ticket, 0);
        else Pray(One, Box?.GetPrice(Run) ?? 0);
    }

    void Pray(int kind, int price)
    {
        if (!IsCanClickBtn) return;
        if (Save.GetDiamond() < price)
        {
            WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eDiamond, RefrshGoldNum);
            return;
        }
        // A large box brings one gift on top, so ten prayers there need 11 free places, while five
        // at a normal box need 5.
        int gift = IsLarge ? 1 : 0, things = kind == Five ? 5 : kind == Ten ? 10 : 1;
        if (Save.item_lg.GetItemBox(ItemBox.Bag)!.GetIdleNum() < gift + things)
        {
            BaseLogic.TellError((int)GameError.ERR_ITEM_BOX_IS_FULL);
            return;
        }
        // the buttons lie where other shows are tapped away
        if (price > 0) WindowUI.AskPrice(Tell("惊喜盒_询问", BoxName, things), Slot.Diamonds, price, () => Send(kind));
        else Send(kind);
    }

    void Send(int kind)
    {
        // Asked again, since the price question may be answered long after Pray made its own test.
        if (!IsCanClickBtn) return;
        IsCanClickBtn = false;
        // Sets equipID back to 0, by which Reveal tells that no answer has come yet; so it must
        // happen before the request goes out.
        ClearRewards();
        ShowButtons(false);
        asked = Time.Real;
        if (Shaking is { } row) m_AnimationBase.CrossFade(row.Notes);
        SoundManager.PlayUI(Shakes);
        // Started before the request, so that Reveal finds this timer to kill however fast the
        // answer is. If it runs out, Rest unlocks the window.
        sc = new Tween().Wait(Patience).Call(Rest).Real();
        Save.base_lg.Charge_Wishing(IsLarge ? PrayerBox.Large : PrayerBox.Normal, kind, 1);
    }

    // ---- what has come

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == Wishing_Change_OnCall) Reveal();
        else if (notification.Name == PUB_UI_UPDATE_CURRENCY && IsCanClickBtn) RefrshGoldNum();
    }

    void Reveal()
    {
        if (mTransfer.equipID < 1) return;
        // Locks again, because an answer that comes after Patience finds the window already
        // unlocked by Rest.
        IsCanClickBtn = false;
        sc?.Kill();
        // The list is fixed here: the number of pops planned below must match the cells that
        // ShowRewards makes from it later.
        var won = Save.item_lg.GetNoticeItem(0).ClientItemList.Where(item => item.DataType == 0).ToList();
        // Waits only for what is left of the shaking: with a Value of 2 and an answer after .5
        // seconds, the box opens 1.5 seconds from now.
        sc = new Tween().Wait((Shaking?.Value ?? 0) - (Time.Real - asked)).Call(() =>
        {
            m_AnimationBase.CrossFade("Open", .05f);
            boxshowing.Active = true;
            SoundManager.PlayUI(Opens);
        }).Wait(Lifting).Call(() =>
        {
            m_AnimationBase.CrossFade("Show");
            ShowRewards(won);
        }).Real();
        for (int i = 0; i < won.Count; i++)
        {
            // Each step needs a copy of its own, as the lambda runs long after the loop has ended.
            // The cells don't exist yet either; ShowRewards fills them in an earlier step of the
            // same timeline.
            int next = i;
            sc.Call(() => Pop(cells[next])).Wait(Step);
        }
        // Lets the last cell finish growing. For ten cells the buttons return 1.5 seconds after
        // the rewards are laid out: ten steps of .12 and then .3.
        sc.Wait(Popping).Call(Allow);
    }

    void ShowRewards(List<ItemRewardNotice> won)
    {
        SoundManager.PlayUI(Found);
        titleparent.Active = true;
        // One or two things are titled by the name of the first, so won must not be empty; two are
        // a single prayer with its gift.
        Text_Result.Value = won.Count < 3 ? LocalSave.GetNewEquipByID((int)won[0].ItemID, 1)!.NameString : Tell("宝箱_标题");
        mEffectObj = GameLogic.PlayUIEffect(IsLarge ? LargeGlow : NormalGlow, titleparent.Transform, mEffectObj);
        int[] rows = won.Count switch { 5 => [2, 3], 6 => [3, 3], 10 => [3, 4, 3], 11 => [4, 4, 3], _ => [won.Count] };       // a large prayer brings a gift as well
        mRewardTranList[0].Parent!.LocalScale = new(won.Count switch { < 3 => 1.7f, < 7 => 1.3f, _ => 1.1f });
        int next = 0;
        // next runs on across the rows: 11 things put 0 to 3 in the first, 4 to 7 in the second
        // and 8 to 10 in the third. Rows beyond the plan are hidden. The numbers of a plan must
        // add up to won.Count, or things are left out or read past the end.
        for (int row = 0; row < mRewardTranList.Count; row++)
        {
            mRewardTranList[row].GameObject.Active = row < rows.Length;
            for (int i = 0; row < rows.Length && i < rows[row]; i++, next++) Add(won[next], mRewardTranList[row]);
        }
    }

    void Add(ItemRewardNotice item, Transform row)
    {
        var cell = mPool.DeQueue<EquipOneCtrl>();
        GameTools.SetParentNormal(cell.Transform, row);
        // A piece that doesn't stack is shown as it lies in the bag, found by its unique ID. For
        // others, or if it isn't found, one is made from the item's ID with the number just won.
        cell.Init(Save.GetEquipByUniqueID(item.Param.ToString()) is { Overlying: false } piece ? piece : LocalSave.GetNewEquipByID((int)item.ItemID, item.ItemNum)!);
        cell.UpdateUpShow(0);
        cell.OnClickEvent = OnClickInfo;
        // Invisible until Pop scales it up.
        cell.mCanvasGroup.Transform.LocalScale = Vector3.Zero;
        cells.Add(cell);
    }

    static void Pop(EquipOneCtrl cell)
    {
        SoundManager.PlayUI(Each);
        cell.mCanvasGroup.Transform.ScaleTo(Vector3.One, Popping).Ease(Ease.OutBack).Real();
    }

    void ClearRewards()
    {
        mTransfer.equipID = 0;
        titleparent.Active = boxshowing.Active = false;
        GameTools.Drop(ref mEffectObj);
        mPool.Collect<EquipOneCtrl>();
        // The cells have gone back to the pool, so they must not be reached through this list any
        // more.
        cells.Clear();
    }

    static void OnClickInfo(EquipOneCtrl cell)
    {
        var one = cell.equipdata!;
        WindowUI.ShowWindow(WindowID.WindowID_EquipInfo, new EquipInfoModuleProxy(new()
        {
            one = one, ditem = Save.item_lg.GetItemByGUID(ItemBox.Bag, one.ItemGUID), type = EquipInfoModuleProxy.InfoType.eClickInfo, IsShowWearParent = false,
        }));
    }

    // ---- what may come

    void OpenDropShowPanel()
    {
        DropShowPanel.Active = true;
        shown.Clear();
        // Without a prayer box the panel opens empty.
        foreach (int id in Box?.GetShown(Run) ?? []) shown.Add(DropRewardTran).InitEquip(id, 0);
    }

    protected override void OnLanguageChange()
    {
        Text_Title.Value = BoxName;
        PrayText.Value = DropShowTitle.Value = Tell("祈祷预览");
        mRetryCtrl.OnLanguageChange();
        WriteNext();
    }
}
