/*
 * Shows one opened letter with its gifts and drives the button that takes them, deletes the letter
 * or just closes it. OnOpen reads the transfer and lets InitGet lay out the gift cells, while
 * OnLanguageChange writes the texts. A press on a waiting gift only sends a request; the gift
 * counts as taken when MailUI_GetReward comes back with the same mail id. bHaveReward and
 * hadReward, both set by InitGet, decide what the button says and does.
 */
using System;
using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.Logic;
using ClientNet.Common;
using Jix.Util;
using TableTool;

public sealed class MailInfoProxy(MailInfoProxy.Transfer data) : Proxy(nameof(MailInfoProxy), data)
{
    /// <summary>Opened from the list, or by itself at the start.</summary>
    public enum EMailPopType { eNormal, eMain }

    public sealed class Transfer
    {
        public DMailInfo data = new();
        /// <summary>The row of the list that has opened it.</summary>
        public MailOneCtrl? ctrl;
        public EMailPopType poptype;
    }
}

/// <summary>One letter: to read, to take what came with it, and to throw away.</summary>
[Window(Layer.eFrontEvent, Pop = true, Purse = Purse.Shown)]
[Hears(MailUI_GetReward)]
public sealed class MailInfoUICtrl : MediatorCtrlBase
{
    const int Columns = 6, Pitch = 95;
    const float Small = .7f, Above = 70;

    public ButtonCtrl Button_Close, Button_Get;
    public Text Text_Get, Text_TitleTitle, Text_Time, Text_Content;
    public ScrollRect mScrollRect;
    public GameObject rewardparent;
    public Transform rewardchildparent;
    public UILineCtrl RewardLine;

    /// <summary>
    /// The currencies of the open letter, with the middle of the cell that each starts from.
    /// Experience is left out, since OnHandleNotification lets it fly from mExpPos.
    /// </summary>
    readonly List<LocalSave.CurrencyFlyClass> flights = new();
    /// <summary>What one wears, and who comes along, is unpacked with a drum roll.</summary>
    readonly List<Drop_DropModel.DropData> pieces = new();
    MailInfoProxy.Transfer? mTranfer;
    RewardCells cells;
    Vector3 mExpPos;
    /// <summary>
    /// bHaveReward says that a gift is still to be taken and falls with the server's answer;
    /// hadReward keeps the state at opening, so the two differ once the gift was taken.
    /// </summary>
    bool bHaveReward, hadReward;

    /// <summary>An announcement: nothing comes with it, and it goes by itself.</summary>
    bool IsNews => mTranfer?.poptype == MailInfoProxy.EMailPopType.eMain;
    /// <summary>Where a gift was taken the button throws nothing away: the finger is still there.</summary>
    bool OnlyCloses => IsNews || hadReward;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        Button_Get.onClick = OnClickGet;
        cells = new(Transform);
    }

    protected override void OnOpen()
    {
        cells.Clear();
        mTranfer = Argument<MailInfoProxy.Transfer>();
        if (mTranfer == null)
        {
            Leave();
            return;
        }
        if (!IsNews) Save.MailOperate_OnRequest(mTranfer.data.MailID, (int)MAIL_OPERATE_TYPE.MOT_READ);
        InitGet(mTranfer.data);
    }

    // ---- what came with it

    void InitGet(DMailInfo mail)
    {
        const int Money = (int)PropType.eCurrency, Thing = (int)PropType.eEquip;
        List<LocalSave.RewardData> list = new();
        if (mail.Exp > 0) list.Add(new() { type = Money, id = Slot.Experience, count = (int)mail.Exp });
        for (int i = 0; i < mail.MoneyType.GetSize(); i++)
            if (mail.MoneyValue[i] > 0) list.Add(new() { type = Money, id = mail.MoneyType[i], count = mail.MoneyValue[i] });
        for (int i = 0; i < mail.MailItemList.GetSize(); i++)
            if (mail.MailItemList[i].Item is var item && ValueHelper.IS_VALID(item.ItemGUID)) list.Add(new() { type = Thing, id = (int)item.ItemID, count = item.StackCount });

        // Must be set before SetHaveReward, which reads it through OnlyCloses.
        hadReward = mail.HasGift;
        SetHaveReward(hadReward);
        rewardparent.Active = list.Count > 0;
        // Rows are rounded up, and the last one lies at Y 0: 8 gifts give 13 / 6 = 2 rows and top
        // = 95, so cells 0 to 5 sit at Y 95, cells 6 and 7 at Y 0, the line at 165, and the
        // letter's lower edge at 260. Without gifts rows is 0 and that edge goes down to 0.
        int rows = (list.Count + Columns - 1) / Columns, top = (rows - 1) * Pitch;
        // Shifts the parent left by half the width of the fullest row: 3 gifts give -95, 6 or more
        // give -237.5.
        rewardchildparent.LocalPosition = rewardchildparent.LocalPosition with { X = -(Math.Min(list.Count, Columns) - 1) / 2f * Pitch };
        RewardLine.Transform.LocalPosition = new(0, top + Above, 0);
        // the letter ends where the gifts begin
        mScrollRect.RectTransform.OffsetMin = mScrollRect.RectTransform.OffsetMin with { Y = rows == 0 ? 0 : rows * Pitch + Above };

        flights.Clear();
        pieces.Clear();
        for (int i = 0; i < list.Count; i++)
        {
            var (reward, cell) = (list[i], cells.Add(rewardchildparent));
            cell.Transform.LocalScale = new(Small);
            cell.Transform.LocalPosition = new(i % Columns * Pitch, top - i / Columns * Pitch, 0);
            cell.Init(reward);
            if (reward.type == Thing)
            {
                if ((EquipType?)LocalSave.GetNewEquipByID(reward.id, 1)?.PropType is EquipType.eEquip or EquipType.eBaby) pieces.Add(new(PropType.eEquip, reward.id, reward.count));
                continue;
            }
            // The middle is asked for only after the parent, the scale and the cell's own place
            // are set; earlier it would give a wrong start for the flight.
            if (reward.id == Slot.Experience) mExpPos = cell.GetMiddlePosition();
            else flights.Add(new() { flyCurrencyType = reward.id, flyCurrencyNum = reward.count, flystartpos = cell.GetMiddlePosition() });
        }
    }

    void SetHaveReward(bool value)
    {
        bHaveReward = value;
        Text_Get.Value = Tell(value ? "LayerBox_Get" : OnlyCloses ? "确定" : "删除");
        Text_Get.Style = value || OnlyCloses ? "button-green" : "button-red";
        Button_Get.GetComponent<Image>()!.Sprite = ResourceManager.GetSprite("buttons", Text_Get.Style);
    }

    void OnClickGet()
    {
        if (mTranfer is not { data: var mail }) return;
        // Emptied before it is filled, so that a second press ahead of the answer does not queue
        // the same flights twice.
        Save.ClearFly();
        if (!bHaveReward)
        {
            if (!OnlyCloses) Save.MailOperate_OnRequest(mail.MailID, (int)MAIL_OPERATE_TYPE.MOT_DELETE);
            Leave();
            return;
        }
        foreach (var one in flights) Save.AddFlyCurrency(one);
        Save.MailOperate_OnRequest(mail.MailID, (int)MAIL_OPERATE_TYPE.MOT_RECEIVE_ITEM);
    }

    /// <summary>The server has given what came with it. Who was impatient hears so twice.</summary>
    public override void OnHandleNotification(Notification notification)
    {
        // Lets through only the answer for the open letter while its gift is outstanding: a second
        // answer finds bHaveReward false, and one that comes after closing finds mTranfer null.
        if (notification is not { Name: MailUI_GetReward, Body: long id } || !bHaveReward || mTranfer is not { data: var mail } || mail.MailID != id) return;
        if (mail.Exp > 0) CurrencyFlyCtrl.PlayGet(CurrencyType.Exp, mail.Exp, mExpPos);
        SetHaveReward(false);
        UpdateRow();
        if (pieces.Count > 0) WindowUI.ShowRewardUI(pieces);
    }

    void UpdateRow() { if (mTranfer?.ctrl is { } row && row) row.UpdateMail(); }

    protected override void OnClose()
    {
        UpdateRow();
        // IsNews reads mTranfer, so its result is kept before the field is emptied; UpdateRow
        // needs the field too and therefore runs first.
        bool isNews = IsNews;
        mTranfer = null;
        if (isNews) Save.Mail.CheckMainPop();
    }

    protected override void OnLanguageChange()
    {
        RewardLine.SetText(Tell("LayerBox_Rewards"));
        SetHaveReward(bHaveReward);
        if (mTranfer is not { data: var mail }) return;
        Text_TitleTitle.Value = MailOneCtrl.Written(mail.GetTitle());
        Text_Time.Value = Utils.GetTimeGo(mail.SendTime);
        Text_Content.Value = MailOneCtrl.Written(mail.GetMailMsg());
        // Measured from the text set just above, so the order matters: a translation may be longer
        // or shorter.
        mScrollRect.Content.SizeDelta = mScrollRect.Content.SizeDelta with { Y = Text_Content.PreferredHeight };
        mScrollRect.Content.AnchoredPosition = default;
    }
}
