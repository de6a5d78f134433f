using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>A card with a skill to learn, or with two that come together.</summary>
public sealed class SkillItemCtrl : Component
{
    const string Stall = "stall";
    /// <summary>The first of the rows with the prices of a shop's cards.</summary>
    const int FirstPrice = 9;
    const int RiseSound = 1000004, TakenSound = 1000016, Taken = 10008016, TakenWizard = 10008039, Glow = 10008093;
    /// <summary>Seconds until a price that was refused, or whose answer was lost, can be paid again; the server takes it once.</summary>
    const float Patience = 2;
    const float GlowDelay = 1.3f, LearnDelay = .6f, LargeText = 22, SmallText = 20;

    public Text Skill_Name, Skill_Des, Skill_Level, qualityText, DescText, GoldText;
    public Image SkillQualityBg, SkillIcon, QualityTag;
    public ButtonCtrl Button_Click, tipsBtn;
    public GameObject GoldParent;
    public int index;
    /// <summary>The card that is offered.</summary>
    public int Offer => skillid;
    /// <summary>In crystals; mostly none.</summary>
    public int Price => price?.NeedCoins ?? 0;
    public bool IsTaken { get; private set; }
    /// <summary>Everything that moves; the place itself stays where the row puts it.</summary>
    public RectTransform Card;

    public Action<int, int, int>? opentips { get; set; }
    public Action? closetips { get; set; }
    public Action<SkillItemCtrl>? taken { get; set; }

    int skillid, skillid2;
    float askedAt;
    Skill_skill? mskillinfo;
    God_Wish? price;
    Color textColor;
    GameObject? mEffectObj1, mQualityEffect0, mQualityEffect1;
    CanvasGroup group;
    readonly SequencePool motions = new();
    /// <summary>Cards whose price is being taken: they come, whether the window is still open or not.</summary>
    static readonly Dictionary<int, SkillItemCtrl> asked = new();

    static LocalSave.RoomIn Here => GameLogic.Hold.BattleData.Memory.Here;
    static int Source => GameLogic.Self ? GameLogic.Self.NowSkillType : -1;
    string Tip => "tips" + (mskillinfo?.SkillIcon ?? skillid);
    /// <summary>The level that the hero had of it when it was offered.</summary>
    int Known => GameLogic.Self ? Math.Max(GameLogic.Self.mLearnSkillList.GetValueOrDefault(skillid) - (IsTaken ? 1 : 0), 0) : 0;

    protected override void Awake()
    {
        textColor = GoldText.Color;
        group = Card.GameObject.GetOrAdd<CanvasGroup>();
        Button_Click.onClick = LearnSkill;
        tipsBtn.onClick = () => opentips?.Invoke(skillid, Known + 1, index);
    }

    public void Init(int id, int id2)
    {
        askedAt = -Patience;
        (skillid, skillid2) = (id, id2);
        mskillinfo = LocalModelManager.Instance.Skill_skill.GetBeanById(skillid);
        bool pair = skillid2 > 0;
        int quality = mskillinfo?.Quality ?? 0;
        Skill_Name.Value = LanguageManager.GetSkillName(skillid) + (pair ? " " + LanguageManager.GetSkillName(skillid2) : "");
        qualityText.Value = SkillTexts.Quality(quality);
        QualityTag.GameObject.Active = quality > 0;
        SkillQualityBg.Sprite = SpriteManager.GetUICommon("quality00" + (quality + 1));
        if (quality > 0) QualityTag.Sprite = SpriteManager.GetUICommon("qualitytag00" + (quality + 1));
        SkillIcon.Sprite = SpriteManager.GetSkillIconByID(pair ? skillid2 : skillid);
        tipsBtn.GameObject.Active = LanguageManager.Instance.ContainsTID(Tip);
        price = Source == CardSource.Stall ? LocalModelManager.Instance.God_Wish.GetBeanById(FirstPrice + index) : null;
        IsTaken = price != null && Here.IsSold(Stall, price.ID);
        GoldParent.Active = price != null;
        GoldText.Value = IsTaken ? Tell("已学会") : Price.ToString();
        ShowPrice();
        Skill_Des.Size = pair ? SmallText : LargeText;
        if (pair) DescribePair();
        else Describe();
        PlayeEffect(quality);
    }

    /// <summary>It grows out of cards of two gods.</summary>
    public bool IsDuet => mskillinfo?.Quality == 3;

    bool CanPay => (int)LocalSave.Instance.UserInfo_GetOblationGold() >= Price;

    /// <summary>Red while the hero has too few; what he has taken costs nothing any more.</summary>
    public void ShowPrice() => GoldText.Color = IsTaken || CanPay ? textColor : GoldTextCtrl.redColor;

    void Describe()
    {
        int known = Known;
        string level = Tell("LV.");
        Skill_Level.GameObject.Active = known > 0;
        Skill_Level.Value = $"{level}{known} → {level}{known + 1}";
        Skill_Des.Value = SkillTexts.Describe(mskillinfo, known + 1);
        DescText.Value = skillid == EventAngelUICtrl.mRecoverHPId && GameLogic.Self ? EventAngelUICtrl.Compare(GameLogic.Self.m_EntityData) : SkillTexts.Compare(mskillinfo, known);
    }

    void DescribePair()
    {
        Skill_Level.GameObject.Active = false;
        DescText.Value = "";
        Skill_Des.Value = SkillTexts.Describe(mskillinfo, 1) +
            Tell("之后", SkillTexts.Describe(LocalModelManager.Instance.Skill_skill.GetBeanById(skillid2), 1));
    }

    // ---- taking it

    void LearnSkill()
    {
        // a second click on what opened the window is not meant for a card that is still coming
        if (!LocalSave.Instance.IsCanLearnSkill || IsTaken || group.Alpha < 1 || Time.Real < askedAt + Patience) return;
        if (price != null && !Here.Asks(Stall, price.ID, CanPay))
        {
            CInstance<TipsUIManager>.Instance.ShowByTID("祭品不足");
            return;
        }
        closetips?.Invoke();
        if (price != null)
        {
            (asked[price.ID], askedAt) = (this, Time.Real);
            LocalSave.Instance.base_lg.Game_OblationDeduct(price.ID, Price);
            return;
        }
        LocalSave.Instance.IsCanLearnSkill = false;
        Take();
    }

    /// <summary>The server has taken a price.</summary>
    public static void Paid(int price) { if (asked.Remove(price, out var card)) card.Take(); }

    void Take()
    {
        IsTaken = true;
        taken?.Invoke(this);
        SoundManager.PlayUI(TakenSound);
        mEffectObj1 = GameLogic.PlayUIEffect(Source == CardSource.Wizard ? TakenWizard : Taken, Transform, mEffectObj1);
        motions.Add(Card.ScaleTo(new(1.12f), .2f).Ease(Ease.OutBack).Real());
        int first = skillid, second = skillid2;
        if (price != null) Learn();     // nothing may come between the price and the card
        else new Tween().Wait(LearnDelay).Call(Learn).Real();

        void Learn()
        {
            GoldText.Value = Tell("已学会");
            if (price != null) Here.Sell(Stall, price.ID);
            if (first == EventAngelUICtrl.mRecoverHPId) Mvc.Send(BATTLE_CHOOSESKILL_SKILL_CHOOSE, first, skillLevel: 1);
            else if (GameLogic.Self) GameLogic.Self.DoLearnSkill(first, second);
        }
    }

    // ---- motion

    /// <summary>Comes up from below after a moment.</summary>
    public void Rise(float delay)
    {
        Card.LocalScale = Vector3.One;
        Card.AnchoredPosition = new(0, -60);
        group.Alpha = 0;
        motions.Add(new Tween().Wait(delay).Call(() => SoundManager.PlayUI(RiseSound)).Then(Card.AnchoredMoveTo(default, .22f)).With(group.FadeTo(1, .22f)).Real());
    }

    /// <summary>Another card was taken.</summary>
    public void Fall() => motions.Add(Card.AnchoredMoveTo(new(0, -90), .22f).With(group.FadeTo(0, .22f)).Real());

    void PlayeEffect(int quality)
    {
        if (quality is 2 or 3) motions.Get().Wait(GlowDelay).Call(() =>
        {
            mQualityEffect0 = GameLogic.PlayUIEffect(Glow, Transform, mQualityEffect0);
            mQualityEffect1 = GameLogic.PlayUIEffect(Glow + quality - 1, Transform, mQualityEffect1);
        }).Real();
    }

    public void OnClose()
    {
        motions.Clear();
        GameTools.Drop(ref mEffectObj1);
        GameTools.Drop(ref mQualityEffect0);
        GameTools.Drop(ref mQualityEffect1);
    }
}
