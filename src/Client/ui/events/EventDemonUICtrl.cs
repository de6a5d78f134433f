using TableTool;

/// <summary>A strong skill for a part of the hero's life.</summary>
[Window(Layer.eInGame)]
public sealed class EventDemonUICtrl : EventUICtrlBase
{
    public Text text_content1, text_content2, text_about;
    public Image image_2;
    public ButtonCtrl buttonok, buttoncancel;
    public GameObject pact;

    const string Price = "price";
    int mFormid, mGetid, mLoseid;
    Room_eventdemontext2lose? price;

    protected override void OnInit()
    {
        buttonok.onClick = OnClickOK;
        buttoncancel.onClick = Leave;
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        var tables = LocalModelManager.Instance;
        mFormid = Here.drawn.Once(GameFormManager.DemonSkill, () => GameLogic.Release.Form.GetRandomID(GameFormManager.DemonSkill));
        var offer = tables.Room_eventdemontext2skill.GetBeanById(mFormid);
        price = offer?.Loses is { Length: > 0 } loses ? tables.Room_eventdemontext2lose.GetBeanById(Here.drawn.Once(Price, () => loses[GameLogic.Random(0, loses.Length)])) : null;
        mGetid = offer?.GetID ?? 0;
        mLoseid = price?.LoseID ?? 0;
        // with nothing left to offer one can only go
        pact.Active = buttonok.GameObject.Active = price != null;
        if (price != null) image_2.Sprite = SpriteManager.GetSkillIconByID(mGetid);
    }

    protected override void OnClose()
    {
        Here.drawn.Remove(GameFormManager.DemonSkill);
        Here.drawn.Remove(Price);
        TellRoom(WindowID.WindowID_EventDemon);
        if (Hero) Hero.OnMissDemon?.Invoke();
        base.OnClose();
    }

    void OnClickOK()
    {
        Hero!.AddSkill(mGetid, 1, -1);
        GameLogic.Release.Form.RemoveID(GameFormManager.DemonSkill, mFormid);
        CInstance<TipsManager>.Instance.ShowSkill(mGetid);
        Hero.GetGoods(mLoseid);
        Leave();
    }

    /// <summary>The hit points that the first change of the price takes.</summary>
    long LifeLost()
    {
        if (!Hero || LocalModelManager.Instance.Goods_food.GetBeanById(mLoseid)?.Values is not [var first, ..]) return 0;
        var life = Hero.m_EntityData.attribute.HPValue;
        return life.With(0) - life.With((long)Goods_goods.GetGoodData(first).value);
    }

    protected override void OnLanguageChange()
    {
        if (price == null) return;
        text_content1.Value = $"{Tell("失去")} {LifeLost()} {Tell(price.Content1, GameLogic.Self!.m_EntityData.MaxHP)}";
        string gift = LanguageManager.GetSkillName(mGetid);
        bool known = LocalModelManager.Instance.Skill_slotin.is_have_same_skill([.. GameLogic.Self.GetLearnSkill().Keys], mGetid);
        text_content2.Value = $"{Tell(known ? "再获技能" : "获得技能")}{Tell("：")}{gift}";
        text_about.Value = SkillTexts.Describe(LocalModelManager.Instance.Skill_skill.GetBeanById(mGetid), 1);
    }
}
