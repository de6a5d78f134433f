using System;
using Jix.Util;

/// <summary>A number or a short text that rises over an entity and fades.</summary>
public sealed class HPChanger : Component
{
    const int MoveCount = 14;
    const float CritFontScale = 1.5f, Edge = 8;
    /// <summary>Numbers that follow each other that fast on one entity stand beside each other, in so many places.</summary>
    const float Together = .4f;
    const int Places = 5, Lines = 4;
    /// <summary>What comes that close after a number belongs to it.</summary>
    const float Moment = .3f;
    /// <summary>Numbers begin above the life bar, and the hero's above the figure over his; they rise that far.</summary>
    const float OverBar = 28, OverFigure = 50, Rising = 30, Line = 40;
    /// <summary>So far down reach the bars at the upper edge, which would hide them: one row, and a second one with a boss's name or a wave.</summary>
    static float Bars => GameLogic.Hold.BattleData.GetBossHPPercent() > 0 || BattleLevelWaveCtrl.IsShown ? 150 : 80;
    static readonly Vector2 Beside = new(80, 30);
    /// <summary>From the middle of the hero's head to his side, and so far below his feet that a rising number ends there.</summary>
    static readonly Vector2 Figure = new(50, 185);
    /// <summary>The newest word, and its line: words last longer than numbers, and the next stands above it.</summary>
    static (float Time, int Line) word;
    static readonly Color Plain = Color.Hex("#FFF8E9"), Loss = Color.Hex("#F0624D"), Crit = Color.Hex("#F5B942"), Heal = Color.Hex("#8FE0B4"),
        Miss = Color.Hex("#F5B942"), Blocked = Color.Hex("#AEBBCB");

    public Text Text;
    public CanvasGroup Group;
    public GameObject? goldParent;
    public Image? GoldIcon;
    public Text? GoldAddNum;

    EntityBase? m_Entity;
    BodyMask? body;
    HitType mHitType;
    HitStruct sum;
    Vector2 MovePer, MoveAll;
    Vector3 entitypos;
    float starttime, FontSize, rise, over;
    int CurrentMoveCount;
    bool inWorld;

    static float ShowTime(HitType type) => type switch
    {
        HitType.Crit => 0.83f,
        HitType.HeadShot or HitType.HPMaxChange or HitType.GoldNumChange => 1.33f,
        HitType.Empty => 0.33f,
        HitType.Text => 2.33f,
        _ => 0.6f
    };

    protected override void Awake() => FontSize = Text.Size;

    public void Init(EntityBase entity, HitStruct hs)
    {
        (m_Entity, body, mHitType, inWorld, sum) = (entity, entity.m_Body, hs.type, entity.IsOnLineEntity, hs);
        if (Kind(hs) != 0) entity.Number = this;
        starttime = Updater.AliveTime;
        MovePer = new Vector2(GameLogic.Random(-12f, 12f), GameLogic.Random(0f, 12f)) / MoveCount;
        int place = starttime - entity.LastNumber.Time < Together ? (entity.LastNumber.Place + 1) % Places : 0;
        entity.LastNumber = (starttime, place);
        bool words = mHitType is HitType.Text or HitType.HPMaxChange;
        if (words) word = (starttime, starttime - word.Time is >= 0 and var ago && ago < ShowTime(HitType.Text) ? word.Line % Lines + 1 : 1);
        // right, left, further right ...; what was found is a list
        MoveAll = mHitType switch
        {
            _ when words => new(0, word.Line * (Line + Rising)),
            HitType.GoldNumChange => new(0, place * Line + (starttime - word.Time is >= 0 and < Together ? word.Line * (Line + Rising) : 0)),       // above the word that it belongs to
            _ => new Vector2(place % 2 == 0 ? -(place / 2) : place / 2 + 1, place) * Beside,
        };
        over = entity == GameLogic.Self ? OverFigure : OverBar;
        // where there is no room above the first, the next stand below it
        if (body && body.GetTopPoint(entity.position).Y + over + MoveAll.Y + Rising > Highest(Text.Size)) MoveAll.Y = -MoveAll.Y;
        CurrentMoveCount = MoveCount;
        Write(entity, hs);
        var hero = GameLogic.Self;
        if (body && hero && entity != hero && hero.m_Body) KeepOff(hero.m_Body.GetTopPoint(hero.position), body.GetTopPoint(entity.position));
        Place();
    }

    /// <summary>Others' numbers stand beside the hero, not over him: at a wall, towards the middle.</summary>
    void KeepOff(Vector2 hero, Vector2 top)
    {
        var off = top + MoveAll + Vector2.UnitY * over - hero;
        float wide = Figure.X + Text.PreferredWidth / 2;
        if (MathF.Abs(off.X) < wide && off.Y > -Figure.Y && off.Y < OverFigure) MoveAll.X += off.X > hero.X / 5 ? wide : -wide;
    }

    /// <summary>Losses of one moment are one number, and so are the steps in which the most life changes; a word is said once.</summary>
    public bool Join(EntityBase entity, in HitStruct hs)
    {
        if (m_Entity != entity || Updater.AliveTime - starttime > Moment || Kind(hs) == 0 || Kind(hs) != Kind(sum)) return false;
        sum.real_hit += hs.real_hit;
        if (hs.element != sum.element) sum.element = EElementType.eNone;
        if (hs.skillType != sum.skillType) sum.skillType = 0;
        if (hs.type == HitType.Crit) mHitType = sum.type = HitType.Crit;
        Write(entity, sum);
        return true;
    }
    static int Kind(in HitStruct hs) => hs.type switch
    {
        HitType.HPMaxChange => 2,
        HitType.Miss => 3,
        HitType.Block when hs.Text != null => 4,
        _ => Loses(hs) ? 1 : 0
    };
    static bool Loses(in HitStruct hs) => hs.real_hit < 0 && hs.type is HitType.Normal or HitType.Crit or HitType.Rebound;

    void Write(EntityBase entity, in HitStruct hs)
    {
        bool gold = hs.type == HitType.GoldNumChange;
        Text.GameObject.Active = !gold;
        if (goldParent) goldParent.Active = gold;
        if (gold) { WriteGold(hs); return; }
        long amount = hs.type is HitType.Add or HitType.HPMaxChange ? entity.m_EntityData.ChangeHPRecover(hs.real_hit) : hs.real_hit;
        bool big = hs.element == EElementType.eNone && hs.type is HitType.Crit or HitType.HeadShot || hs.type == HitType.Text && entity != GameLogic.Self;
        Text.Size = big ? FontSize * CritFontScale : FontSize;
        (Text.Value, Text.Color) = Loses(hs) ? Lost(hs, entity == GameLogic.Self) : hs.type switch
        {
            HitType.HeadShot => (Tell("爆头"), Crit),
            HitType.Add => ($"+{amount}", Heal),
            HitType.Block => (hs.Text ?? amount.ToString(), Blocked),
            HitType.Miss => ("Miss", Miss),
            HitType.HPMaxChange => amount == 0 ? ("", Plain) : ($"{Tell("生命上限")} {(amount < 0 ? "-" : "+")}{Math.Abs(amount)}", amount < 0 ? Loss : Heal),
            HitType.Empty => ("", Plain),
            HitType.Text => (hs.Text ?? "", Plain),
            _ => (amount.ToString(), Plain)
        };
    }

    /// <summary>Who hurts whom is seen at a glance: only the hero loses in red, with a minus. Whatever hurts the others leaves a pale number.</summary>
    static (string, Color) Lost(in HitStruct hs, bool hero)
    {
        string amount = Math.Abs(hs.real_hit) + (hs.type == HitType.Crit ? "!" : "");
        if (hero) return ("-" + amount, Loss);
        if (hs.element != EElementType.eNone) return (amount, Pale(EntityData.ElementData[hs.element].color));
        return (amount, hs.type == HitType.Crit ? Crit : hs.skillType != 0 ? Pale(GetSkillColor(hs.skillType)) : Plain);
    }
    static Color Pale(Color c) => Color.Lerp(c, Plain with { A = c.A }, .7f);

    void WriteGold(in HitStruct hs)
    {
        if (GoldIcon) GoldIcon.Sprite = SpriteManager.GetUICommonSlot(hs.CurrencyType);
        if (GoldAddNum) GoldAddNum.Value = "+" + hs.AddNum;
    }

    public static Color GetSkillColor(int skillType) => EntityData.SkillTypeData.TryGetValue(skillType, out var data) ? data.color : Plain;

    protected override void LateUpdate()
    {
        if (m_Entity == null && starttime == 0) return;
        bool lost = mHitType == HitType.Text && m_Entity && m_Entity == GameLogic.Self && m_Entity.GetIsDead();       // he was told that he was saved
        if (lost || Updater.AliveTime - starttime >= ShowTime(mHitType)) { Despawn(); return; }
        if (CurrentMoveCount-- > 0) MoveAll += MovePer;
        Place();
    }

    public void Despawn()
    {
        m_Entity = null;
        GameLogic.EffectCache(GameObject);
    }

    void Place()
    {
        float percent = MathJix.Clamp01((Updater.AliveTime - starttime) / ShowTime(mHitType));
        if (m_Entity)
        {
            entitypos = m_Entity.position;
            if (body) rise = body.Rise;
        }
        var top = BodyMask.GetTopPoint(entitypos, rise);
        var at = top + MoveAll + Vector2.UnitY * (over + Rising * GameLogic.GetHPChangerAnimation(mHitType, 0).Evaluate(percent));
        Transform.LocalScale = new(GameLogic.GetHPChangerAnimation(mHitType, 1).Evaluate(percent) * (inWorld ? GameLogic.WorldText : 1));
        Group.Alpha = GameLogic.GetHPChangerAnimation(mHitType, 2).Evaluate(percent);
        if (inWorld) { Transform.Position = (body ? body.GetTop(entitypos) : entitypos) + new Vector3(at - top, 0) * GameLogic.WorldText; return; }
        RectTransform.AnchoredPosition = Inside(at with { Y = MathF.Min(at.Y - MoveAll.Y, Highest(Text.Size)) + MoveAll.Y }, Text, Transform.LocalScale.X);
    }

    static float Highest(float size) => Screen.Height / 2f - size / 2 - Bars;

    /// <summary>Keeps the whole text on the screen, below the bars.</summary>
    internal static Vector2 Inside(Vector2 at, Text text, float scale) => Inside(at, new(text.PreferredWidth * scale, text.Size));
    internal static Vector2 Inside(Vector2 at, Vector2 size) =>
        new(Inside(at.X, Screen.Width, size.X), Inside(MathF.Min(at.Y, Highest(size.Y)), Screen.Height, size.Y));

    static float Inside(float at, float screen, float size)
    {
        float most = MathF.Max((screen - size) / 2 - Edge, 0);
        return MathJix.Clamp(at, -most, most);
    }
}
