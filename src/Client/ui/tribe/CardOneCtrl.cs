using System.Linq;
using TableTool;

/// <summary>A talent: what it gives, and what it takes to learn more of it.</summary>
public sealed class CardOneCtrl : Component
{
    const int Lesson = 109;
    const int Learns = 10008050, LearnSound = 5200006;
    const float LessonAfter = .5f;

    public Image Image_Icon;
    public GameObject Image_Unlock, LevelUpObj, Full;
    public Text Card_Name, Card_Level, Card_Attr, Cost_Num, UnLockPrice, NeedBuildLevel;
    public ButtonCtrl Add_Button, UnLockBtn, tipsBtn;
    /// <summary>Where the plan is made; a point comes back for half of its price.</summary>
    public ButtonCtrl? Reduce_Button;
    /// <summary>Where the price has a plate of its own.</summary>
    public GameObject? Cost;

    public LocalSave.CardOne carddata { get; private set; } = null!;
    /// <summary>Only to look at.</summary>
    public bool Is_OtherPlayer { get; private set; }

    static LocalSave Save => LocalSave.Instance;
    static GuideManager Guide => GameLogic.Hold.Guide;

    Skill_slotout mData => carddata.data!;
    bool IsUnlock => Save.Card_HaveLevel(carddata.CardID);
    bool IsOpen => Save.IsTalentOpen(mData);
    bool IsTreeTooLow => Save.GetBuildData(Building.Tree).Level < mData.LockBuildLv;
    bool IsPaid => mData.LockConsumeSet.All(cost => Save.CurrencyData[cost.Key] >= cost.Value);
    int Price => PriceAt(carddata.level);
    int PriceAt(int level) => mData.InitialValue + mData.NoncombatanDuty * level;

    protected override void Awake()
    {
        Add_Button.onClick = OnClickUpgrade;
        UnLockBtn.onClick = OnClickUnlock;
        if (Reduce_Button) Reduce_Button.onClick = OnClickReduce;
    }

    public void InitCard(LocalSave.CardOne card, bool other)
    {
        (carddata, Is_OtherPlayer) = (card, other);
        UpdateUI();
        if (card.CardID == Lesson && !other) Teach();
    }

    // ---- the look

    public void UpdateUI()
    {
        Image_Icon.Sprite = SpriteManager.GetCard(mData.GroupID) ?? Image_Icon.Sprite;
        Card_Name.Value = Tell("天赋名称" + carddata.CardID);
        Card_Level.Value = Tell("CardUI_Level") + carddata.level + "/" + mData.LevelLimit;
        Card_Attr.Value = Tell("天赋描述" + carddata.CardID, Numbers).Replace('\n', ' ');
        bool closed = !Is_OtherPlayer && !IsOpen;
        Image_Unlock.Active = UnLockBtn.GameObject.Active = closed;
        LevelUpObj.Active = !closed;
        Full.Active = carddata.IsMaxLevel && !Is_OtherPlayer;
        Add_Button.GameObject.Active = !carddata.IsMaxLevel && !Is_OtherPlayer;
        if (Reduce_Button) Reduce_Button.SetEnable(carddata.level > 0, Tell("天赋_还没有"));
        Cost_Num.Value = Price.ToString();
        bool canPay = Save.CurrencyData[Slot.TalentKeys] >= Price;
        Cost_Num.Color = canPay ? Color.White : GoldTextCtrl.redColor;
        Add_Button.SetGray(canPay);
        if (Cost) Cost.Active = Add_Button.GameObject.Active;
        if (closed) UpdateLockInfo();
    }

    /// <summary>What it gives, and after the next point; before the first one only that. Another player's tells what he has.</summary>
    string[] Numbers
    {
        get
        {
            string[] now = carddata.GetCurrentDesc(), next = carddata.GetNextDesc();
            return carddata.IsMaxLevel || Is_OtherPlayer ? now : carddata.level == 0 ? next : [.. now.Zip(next, (a, b) => a == b ? a : $"{a} → {b}")];
        }
    }

    /// <summary>It has been learned better.</summary>
    public void OnPlayEffect() => GameLogic.PlayUIEffect(Learns, Transform, null);

    void UpdateLockInfo()
    {
        UnLockBtn.SetEnable(!IsTreeTooLow);
        UnLockBtn.SetDisableTips(Tell("请先升级建筑"));
        NeedBuildLevel.Value = IsTreeTooLow ? Tell("祭坛%s1级解锁", mData.LockBuildLv) : Tell("可解锁");
        UnLockPrice.GameObject.Active = !IsTreeTooLow;
        UnLockPrice.Value = string.Join(" ", mData.LockConsumeSet.Select(cost => Tell("需求货币数量", cost.Key, cost.Value)));
        UnLockPrice.Color = IsPaid ? Color.White : GoldTextCtrl.redColor;
    }

    // ---- learning

    void OnClickUnlock()
    {
        if (IsPaid) Save.base_lg.EquipSlot__BuildTalentLock(mData.GroupID);
        else WindowUI.ShowMissing(mData.LockConsumeSet.First(cost => Save.CurrencyData[cost.Key] < cost.Value).Key);
    }

    void OnClickUpgrade()
    {
        if (carddata.CardID == Lesson)
        {
            Guide.mCard.CurrentOver(0);
            if (Save.GetBattleGuideAgain() < 1) Save.SetBattleGuideAgain(1);
        }
        if (carddata.IsMaxLevel) Refuse("天赋点已经分配完成");
        else if (Price == 0) Debug.LogWarningFormat("Cid:{0},level:{1},CoinCost:{2}", mData.Cid, carddata.level + 1, 0);
        else if (Save.userInfo.Show_TalentKey < Price) Refuse("天赋石不足！");
        else
        {
            SoundManager.PlayUI(LearnSound);
            if (!IsUnlock) Save.base_lg.EquipSlot__BuildTalentLock(mData.GroupID);
            Save.AddCard(carddata.CardID, 1);       // the server's answer decides
            Save.base_lg.EquipSlot_UseTalentPoint(mData.GroupID, true);
            Mvc.Send(MainUI_CardRedCountUpdate);
        }
    }

    void OnClickReduce()
    {
        if (carddata.level < 1) return;
        int paid = PriceAt(carddata.level - 1);
        WindowUI.ShowPopWindowUI(Tell("天赋名称" + carddata.CardID), Tell("天赋_退一点", paid / 2, paid), Reduce);
    }

    void Reduce()
    {
        if (carddata.level < 1) return;
        SoundManager.PlayUI(LearnSound);
        Save.SetCard(carddata.CardID, carddata.level - 1);
        Save.base_lg.EquipSlot_UseTalentPoint(mData.GroupID, false);
        Mvc.Send(MainUI_CardRedCountUpdate);
    }

    static void Refuse(string why) => WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell(why), null, false);

    /// <summary>The first talent is learned by the hand.</summary>
    void Teach()
    {
        Guide.mCard.AddNext(0, Add_Button.Transform, null, WindowID.WindowID_TribeInfo, WindowID.WindowID_Main);
        if (!Guide.mCard.GetCanStartGuide() || Save.CurrencyData[Slot.TalentKeys] < Price) return;
        new Tween().Wait(LessonAfter).Call(() =>
        {
            if (!this || !GameObject.ActiveInHierarchy || !Guide.mCard.GetCanStartGuide()) return;
            WindowUI.CloseWindow(WindowID.WindowID_Guide);
            Guide.mCard.StartGuide();
            Guide.mCard.CheckGuide();
            Guide.mCard.SetGuiding();
            Guide.mCard.TryGoNext(0);
        });
    }
}
