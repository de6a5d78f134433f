using System;
using Jix.Util;

/// <summary>What a boss says, in a bubble over his head. It stays on the screen wherever he goes, and ends when he falls; only his last words outlive him.</summary>
public sealed class Speech : Component
{
    const float Stays = 1.6f, LastStay = 2.4f, Opens = .12f, Fades = .2f;
    /// <summary>Longer words take two lines.</summary>
    const float Widest = 300;
    /// <summary>Around the words, and from the bubble to his head or his middle.</summary>
    const float Side = 46, Edge = 28, Gap = 24, Beside = 105;
    /// <summary>Where the tip's middle is: so far out, and so far from the corners.</summary>
    const float Out = 10, Corner = 50;
    /// <summary>So much of his head may be covered.</summary>
    const float Hat = 45;

    public RectTransform Bubble, Tip;
    public Text Words;

    /// <summary>One speaks at a time.</summary>
    static Speech? last;
    EntityBase? speaker;
    float began, stays;
    /// <summary>So long somebody's last words still stand there: whoever came now would seem to say them.</summary>
    public static float Echoes => last && last.stays == LastStay ? MathF.Max(last.began + LastStay - Updater.AliveTime, 0) : 0;
    Vector2 top;
    /// <summary>0 over him, else the side of him.</summary>
    int beside;

    /// <summary>Who has a text for that moment says it.</summary>
    public static void Say(EntityBase speaker, string moment)
    {
        string words = moment + speaker.m_Data.CharID;
        if (!LanguageManager.Instance.ContainsTID(words)) return;
        if (last && last.stays > 0) last.End();
        if (GameLogic.EffectGet("Game/UI/Speech") is not { } made) return;
        GameTools.SetParentNormal(made, GameNode.m_HP);
        made.Transform.SiblingIndex = -1;       // over lives and numbers
        (last = made.GetComponent<Speech>()!).Begin(speaker, Tell(words));
    }

    void Begin(EntityBase who, string words)
    {
        (speaker, began, Words.Value) = (who, Updater.AliveTime, words);
        (stays, top) = (who.GetIsDead() ? LastStay : Stays, TopOf(who));
        var text = Words.RectTransform;
        float wide = Words.PreferredWidth;
        text.SizeDelta = new(wide, 0);
        float line = Words.PreferredHeight;
        if (wide > Widest)
            for (text.SizeDelta = new(wide / 2, 0); Words.PreferredHeight > line * 2.5f;) text.SizeDelta += new Vector2(8, 0);
        Bubble.SizeDelta = new(text.SizeDelta.X + Side, Words.PreferredHeight + Edge);
        Place();
    }

    static Vector2 TopOf(EntityBase who) => who.m_Body.GetTopPoint(who.position);

    void End()
    {
        (speaker, stays) = (null, 0);
        GameLogic.EffectCache(GameObject);
    }

    protected override void LateUpdate()
    {
        bool lives = speaker && !speaker.GetIsDead();
        if (lives) top = TopOf(speaker!);
        if ((lives || stays == LastStay) && Updater.AliveTime - began < stays) Place();
        else End();
    }

    void Place()
    {
        float age = Updater.AliveTime - began;
        Transform.LocalScale = new(MathJix.Clamp01(.5f + age / Opens / 2));
        GetComponent<CanvasGroup>()!.Alpha = MathJix.Clamp01((stays - age) / Fades);
        var half = Bubble.SizeDelta / 2;
        var over = top + new Vector2(0, half.Y + Gap);
        var at = HPChanger.Inside(over, Bubble.SizeDelta);
        if (age == 0) beside = Choose(hasRoom: at.Y > over.Y - Hat);
        if (beside != 0) at = HPChanger.Inside(Aside(beside), Bubble.SizeDelta);
        RectTransform.AnchoredPosition = at;
        Tip.AnchoredPosition = beside == 0 ? new(MathJix.Clamp(top.X - at.X, Corner - half.X, half.X - Corner), -half.Y - Out) : new(-beside * (half.X + Out), 0);
        Tip.LocalEulerAngles = new(0, 0, -90 * beside);
    }

    Vector2 Aside(int side) => top + new Vector2(side * (Bubble.SizeDelta.X / 2 + Beside), -Bubble.SizeDelta.Y / 2);

    /// <summary>Over his head, unless the upper wall is there, or the hero at whom he aims: then beside him, away from the hero if there is room.</summary>
    int Choose(bool hasRoom)
    {
        var hero = GameLogic.Self ? Utils.WorldToUIPoint(GameLogic.Self.position) : default;
        if (hasRoom && (!GameLogic.Self || hero.Y < top.Y)) return 0;
        int away = hero.X > top.X ? -1 : 1;
        return HPChanger.Inside(Aside(away), Bubble.SizeDelta).X == Aside(away).X ? away : -away;
    }
}
