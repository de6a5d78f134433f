using System;
using Jix.Util;

// Colours over the body: the flash of a hit, fire and ice, shields, warnings. Several lie over each other.
public partial class BodyMask
{
    [Flags] enum Coats { Fire = 1, Ice = 2, Frozen = 4, Gold = 8, Holy = 16, Warning = 32, Red = 64, Strong = 128, Shield = 256 }

    static readonly Color White = Color.Hex("#FFF8E9"), Honey = Color.Hex("#F5B942"), Crimson = Color.Hex("#C8324A"), Ice = Color.Hex("#CFF2FF");

    // strength is the alpha
    static readonly (Coats Kind, Color Color)[] Palette =
    {
        (Coats.Fire, Color.Hex("#F0624D") with { A = 0.35f }),
        (Coats.Ice, Color.Hex("#7CC4F4") with { A = 0.6f }),
        (Coats.Frozen, Color.Hex("#7CC4F4") with { A = 0.95f }),
        (Coats.Gold, Honey with { A = 0.75f }),
        (Coats.Shield, Ice with { A = 0.1f }),
        (Coats.Holy, White with { A = 0.15f }),
        (Coats.Warning, White with { A = 0.45f }),
        (Coats.Red, Crimson with { A = 0.8f }),
        (Coats.Strong, Color.Hex("#2A1E38") with { A = 0.3f }),
    };

    readonly int[] elements = new int[6];
    Coats coats;
    float mHittedTime = -1, flashed = -1, warningStart, warningEnd, redStart, redEnd;
    string skin = "";

    void InitLook()
    {
        var entity = m_Entity!;
        skin = renderer.Skin ?? "";
        if (entity.m_Data.TextureID is { Length: > 0 } own) SetTexture(own);
        if (entity.IsElite) renderer.Outline = renderer.Ring = Honey;
        if (entity == GameLogic.Self) (renderer.Ring, renderer.Found) = (Ice, true);
        if (!entity.IsSelf && GameLogic.Hold.BattleData.GetMode() == GameMode.eGold1)
        {
            Set(Coats.Gold, true);
            entity.PlayEffect(3300001, true);
        }
    }

    void Set(Coats kind, bool on)
    {
        coats = on ? coats | kind : coats & ~kind;
        Paint();
    }

    /// <summary>Mixes what lies over the body; the strongest says how much of it shows.</summary>
    void Paint()
    {
        var sum = Vector3.Zero;
        float weight = 0, alpha = 0;
        foreach (var (kind, color) in Palette)
        {
            if ((coats & kind) == 0) continue;
            float a = color.A * Pulse(kind);
            sum += new Vector3(color.R, color.G, color.B) * a;
            weight += a;
            alpha = MathF.Max(alpha, a);
        }
        if (weight > 0) sum /= weight;
        var coat = new Color(sum.X, sum.Y, sum.Z, alpha);
        renderer.Coat = coat;
        if (Body_Extra != null) foreach (var extra in Body_Extra) extra.Coat = coat;
    }

    float Pulse(Coats kind)
    {
        float now = Updater.AliveTime;
        if (kind == Coats.Warning) return MathJix.Clamp01((now - warningStart) / MathF.Max((warningEnd - warningStart) / 2, 0.01f));
        // ever faster towards the end
        if (kind == Coats.Red) return 0.5f + 0.5f * MathF.Sin(20 * (now - redStart) * (1 + (now - redStart) / MathF.Max(redEnd - redStart, 0.01f)));
        return 1;
    }

    /// <summary>One frame of what changes by itself.</summary>
    void OnHittedColor()
    {
        if ((coats & (Coats.Warning | Coats.Red)) != 0)
        {
            if (Updater.AliveTime >= warningEnd) coats &= ~Coats.Warning;
            if (Updater.AliveTime >= redEnd) coats &= ~Coats.Red;
            Paint();
        }
        if (mHittedTime < 0 || !m_Entity || !m_Entity.m_HitEdit) return;
        float t = Updater.AliveTime - mHittedTime;
        var edit = m_Entity.m_HitEdit;
        if (edit.IsHittedWhiteEnd(t)) mHittedTime = -1;
        SetFlash(mHittedTime < 0 ? 0 : edit.GetHittedWhiteByTime(t));
    }

    void SetFlash(float strength)
    {
        var flash = White with { A = 0.2f * strength };     // a face stays a face
        renderer.Flash = flash;
        if (Body_Extra != null) foreach (var extra in Body_Extra) extra.Flash = flash;
    }

    /// <summary>The white flash of a hit, four times a second at most.</summary>
    public virtual void Hitted(Vector3 HittedDirection, HitType type)
    {
        if (mHittedTime >= 0 || Updater.AliveTime < flashed + 0.25f) return;
        flashed = Updater.AliveTime;
        mHittedTime = Updater.AliveTime;
        SetFlash(1);
    }

    // ---- fire and ice, counted by their causes

    public void AddElement(EElementType type)
    {
        elements[(int)type]++;
        ShowElements();
    }

    public void RemoveElement(EElementType type)
    {
        if (elements[(int)type] > 0) elements[(int)type]--;
        ShowElements();
    }

    /// <summary>Fire is seen before everything else.</summary>
    void ShowElements()
    {
        bool fire = elements[(int)EElementType.eFire] > 0;
        coats &= ~(Coats.Fire | Coats.Ice);
        Set(fire ? Coats.Fire : Coats.Ice, fire || Array.Exists(elements, count => count > 0));
    }

    void ClearElements()
    {
        Array.Clear(elements);
        mHittedTime = -1;
        SetFlash(0);
        coats &= ~Coats.Fire;
        Set(Coats.Ice, false);
    }

    // ---- looks that others switch

    public void ShowShieldShader(bool show) => Set(Coats.Shield, show);
    public void SetIceMaterial(bool show) => Set(Coats.Frozen, show);
    public void SetShengDunHuTiMaterial(bool show) => Set(Coats.Holy, show);
    /// <summary>The hero stands on gold while a double click would do something.</summary>
    public void ShowReady(bool ready) => renderer.Ring = ready ? Honey : Ice;
    public void SetStrengh() => Set(Coats.Strong, true);
    public void ShowTransparentShader() => SetAlpha(0.5f);
    void SetAlpha(float alpha)
    {
        renderer.Color = renderer.Color with { A = alpha };
        if (Body_Extra != null) foreach (var extra in Body_Extra) extra.Color = extra.Color with { A = alpha };
    }

    /// <summary>Lights up for the time before an attack.</summary>
    public void SetWarning(float duration)
    {
        (warningStart, warningEnd) = (Updater.AliveTime, Updater.AliveTime + duration);
        Set(Coats.Warning, true);
    }

    public void SetRedFade(float duration)
    {
        (redStart, redEnd) = (Updater.AliveTime, Updater.AliveTime + duration);
        Set(Coats.Red, true);
    }

    /// <summary>Another set of colours; an empty cell of the table has none.</summary>
    public void SetTexture(string? textureid) => renderer.Skin = textureid ?? "";
    public void SetTextureWithoutInit(string? value) => SetTexture(value);

    public void ReturnToDefaultTexture() => ReturnToDefault();

    /// <summary>What others switch off themselves.</summary>
    const Coats Switched = Coats.Shield | Coats.Holy | Coats.Frozen | Coats.Fire | Coats.Ice;

    void ReturnToDefault()
    {
        coats = coats & Switched | (m_Entity && !m_Entity.IsSelf && GameLogic.Hold.BattleData.GetMode() == GameMode.eGold1 ? Coats.Gold : 0);
        Paint();
        SetAlpha(1);
        if (m_Entity && m_Entity.IsSelf && m_Entity.Type != EntityType.PartBody) renderer.Skin = skin;
    }

    public void SetTarget(bool target) { }
}

public sealed class BodyMask5001 : BodyMask;
public sealed class BodyMaskPartBody : BodyMask;
