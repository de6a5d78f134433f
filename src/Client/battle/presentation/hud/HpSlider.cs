using System;
using Jix.Util;

/// <summary>The small bar over an entity: hit points with what was just lost, the shield, icons and short texts.</summary>
public sealed class HpSlider : Component
{
    const float minReduceScale = 0.008f, perHPWidth = 30;
    const int LineFrame = 8;
    /// <summary>Below that part of his life the hero's bar warns.</summary>
    const float Low = .3f;

    /// <summary>The part that is shown and hidden.</summary>
    public GameObject HPSlider;
    public Image HP_BG, HP_FG_Reduce, HP_FG, HP_FG_Blue;
    public Text? Text_HP, Text_Tips;
    /// <summary>Tells what the blue part is.</summary>
    public GameObject? Shield;

    /// <summary>Flashes where the fill has dropped to.</summary>
    public Image? Line;
    public Image? ExceptionIcon, SkillIcon, SkillIcon2;
    public BuffIconCtrl? buffIconCtrl;

    /// <summary>Appears with the first loss.</summary>
    public bool OnlyHurt;

    EntityBase? entity;
    float maxHP;
    int LineIndex = -1;
    bool bReducingHP, shown = true, warns;
    long shownHP = -1;

    protected override void Awake()
    {
        if (SkillIcon) SkillIcon.GameObject.Active = false;
        if (SkillIcon2) SkillIcon2.GameObject.Active = false;
        if (ExceptionIcon) ExceptionIcon.GameObject.Active = false;
        if (Text_Tips) Text_Tips.GameObject.Active = false;
    }

    public void Init(EntityBase entity)
    {
        this.entity = entity;
        maxHP = entity.m_EntityData.MaxHP * 0.25f * 7;
        if (entity == GameLogic.Self)
        {
            entity.OnMaxHpUpdate += OnMaxHPUpdate;
            OnMaxHPUpdateInternal();
        }
        UpdateHP();
        Place();
    }

    public void DeInit()
    {
        if (entity) entity.OnMaxHpUpdate -= OnMaxHPUpdate;
        entity = null;
        if (this) GameObject.Destroy();
    }

    public void ShowHP(bool show)
    {
        shown = show;
        Show();
    }

    void Show() => HPSlider.Active = shown && (!OnlyHurt || HP_FG.FillAmount < 1 || HP_FG_Blue.FillAmount > 0);

    // ---- what it shows

    public void UpdateHP()
    {
        if (!entity) return;
        var data = entity.m_EntityData;
        float f = data.GetHPPercent();
        if (HP_FG.FillAmount > f)
        {
            bReducingHP = true;
            Flash(f);
        }
        HP_FG.FillAmount = f;
        if (entity == GameLogic.Self && warns != f < Low) Warn(!warns);
        HP_FG_Blue.FillAmount = data.MaxHP == 0 ? 0 : MathJix.Clamp01((float)data.Shield_CurrentHitValue / data.MaxHP);
        if (Shield) Shield.Active = HP_FG_Blue.FillAmount > 0;
        Show();
        if (!Text_HP || shownHP == data.CurrentHP) return;
        shownHP = data.CurrentHP;
        Text_HP.Value = shownHP.ToString();
    }

    void Warn(bool on)
    {
        warns = on;
        HP_FG.Sprite = ResourceManager.GetSprite("bars", on ? "fill-red" : "fill-green");
        if (Text_HP) Text_HP.Color = on ? GoldTextCtrl.redColor : Color.White;
    }

    void Flash(float at)
    {
        if (!Line) return;
        var fill = HP_FG.RectTransform;
        Line.Transform.LocalPosition = fill.LocalPosition + new Vector3(fill.Rect.X + at * fill.Rect.Width, fill.Rect.Y + fill.Rect.Height / 2, 0);
        LineIndex = LineFrame;
    }

    public void UpdateBulletNum() { }

    /// <summary>The steps count frames, not time.</summary>
    protected override void Update()
    {
        if (bReducingHP)
        {
            float gap = HP_FG_Reduce.FillAmount - HP_FG.FillAmount, step = MathF.Max(gap / 70, minReduceScale);
            bReducingHP = gap >= step;
            HP_FG_Reduce.FillAmount = bReducingHP ? HP_FG_Reduce.FillAmount - step : HP_FG.FillAmount;
        }
        if (LineIndex < 0 || !Line) return;
        Line.Color = Line.Color with { A = LineIndex / (float)LineFrame };
        Line.Transform.LocalScale = new(1, 3 + 2 * (LineFrame - LineIndex), 1);
        LineIndex--;
    }

    protected override void LateUpdate() => Place();

    void Place()
    {
        if (!entity || entity.GetIsDead() || !entity.m_Body) return;
        if (entity.IsOnLineEntity) Transform.Position = entity.m_Body.GetTop(entity.position);
        else
        {
            RectTransform.AnchoredPosition = entity.m_Body.GetTopPoint(entity.position);
            if (Text_Tips && Text_Tips.GameObject.Active) KeepInside(Text_Tips);
        }
    }

    void KeepInside(Text text)
    {
        Vector2 from = RectTransform.AnchoredPosition + ((RectTransform)text.Transform.Parent!).AnchoredPosition;
        text.RectTransform.AnchoredPosition = HPChanger.Inside(from + text.RectTransform.AnchoredPosition, text, text.Transform.LocalScale.X) - from;
    }

    // ---- the hero's bar grows with its hit points

    void OnMaxHPUpdate(long before, long after)
    {
        if (!LocalSave.Instance.BattleIn_In) GameLogic.ShowHPMaxChange(after - before);     // who comes back has gained nothing
        OnMaxHPUpdateInternal();
    }

    void OnMaxHPUpdateInternal()
    {
        var data = entity!.m_EntityData;
        float quarter = data.attribute.GetHPBase() * 0.25f;
        if (quarter <= 0) return;
        float w = MathF.Min(maxHP, data.MaxHP) / quarter * perHPWidth;
        Widen(HP_BG, w);
        Widen(HP_FG, w - 6);
        Widen(HP_FG_Reduce, w - 6);
        Widen(HP_FG_Blue, w - 6);
        UpdateHP();
    }

    // the bar is drawn large and shown small
    void Widen(Image image, float width) => image.RectTransform.SizeDelta = image.RectTransform.SizeDelta with { X = width / HPSlider.Transform.LocalScale.X };

    // ---- texts and icons

    public void ShowTips(string tips, params object?[] values)
    {
        if (!Text_Tips) return;
        var t = Text_Tips;
        t.Value = Tell(tips, values);
        t.GameObject.Active = true;
        t.Transform.KillTweens();
        (t.Transform.LocalPosition, t.Transform.LocalScale) = (new(0, 30, 0), Vector3.One);
        t.Transform.ScaleTo(new(1.5f), 0.6f);
        t.Transform.LocalMoveTo(new(0, 100, 0), 0.6f).Call(() => t.GameObject.Active = false);
    }

    public void UpdateSkillIcon(int id, int idx)
    {
        var icon = idx == 0 ? SkillIcon : idx == 1 ? SkillIcon2 : null;
        if (!icon || SpriteManager.GetSkillIcon(id) is not { } sprite) return;
        icon.Sprite = sprite;
        icon.GameObject.Active = true;
    }

    public void AddUIBuffEffect(string attribute) { if (buffIconCtrl) buffIconCtrl.AddUIBuffEffect(attribute); }
    public void RemoveUIBuffEffect(string attribute) { if (buffIconCtrl) buffIconCtrl.RemoveUIBuffEffect(attribute); }

    /// <summary>Marks who suffers from several things at once, when the hero makes use of that.</summary>
    public void UpdateException()
    {
        if (!ExceptionIcon || GameLogic.SelfAttribute.ExceptionDmgPercent.Value <= 0) return;
        ExceptionIcon.GameObject.Active = entity && entity.m_EntityData.attribute.ExceptionNum() > 1;
    }
}
