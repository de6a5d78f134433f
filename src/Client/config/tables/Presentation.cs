using System.Collections.Generic;
using System.Globalization;

namespace TableTool;

#nullable disable

/// <summary>Every visible text, by its id, one column a language.</summary>
public class Language_lauguage : LocalBean
{
    public int ID;
    public string TID, CN_s, EN;
    /// <summary>Languages that are not offered yet.</summary>
    [Column(Unread = true)] public string CN_t, FR, DE, ID_ID, JP, KR, PT_BR, RU, ES_ES;
}

public class Fx_fx : LocalBean
{
    public int FxID;
    [Column(Of = typeof(Sound_sound))] public int SoundID;
    [Column(Template = "{0}")] public string Path;
    /// <summary>7: the effect lies in the user interface.</summary>
    public int Node;
}

public class Name_NickName : LocalBean
{
    public int ID;
    public string LastName, FirstName;
}

public class Sound_sound : LocalBean
{
    public int ID;
    public string IDS;
    [Column("Path")] string path;
    public bool Loop;
    [Column(Unread = true)] public bool AutoDestroy;
    public float LoopTime;
    public bool Stereo;
    public float Volumn;

    string[] variants;
    /// <summary>The clips below "Sound/" that it may be.</summary>
    public string[] Paths => variants ??= string.IsNullOrEmpty(IDS) ? [path] : System.Array.ConvertAll(IDS.Split(';'), end => path + end);
    /// <summary>One of them, another each time.</summary>
    public string Path => Paths[Paths.Length > 1 ? Rng.Int(0, Paths.Length) : 0];
}

/// <summary>The sound of a model's animation event.</summary>
public class RoleAnimation : LocalBean
{
    public int ID;
    public string ModelID, AniName;
    [Column(Of = typeof(Sound_sound))] public int SoundID;
}

/// <summary>A motion curve, each key written "time,value,in-tangent,out-tangent".</summary>
public class Curve_curve : LocalBean
{
    public int ID;
    public string Notes;
    public string[] Values;

    Curve curve;

    public Curve GetCurve()
    {
        if (curve == null) InitCurve();
        return curve;
    }

    public void InitCurve()
    {
        var keys = new List<CurveKey>();
        foreach (string value in Values ?? [])
        {
            var p = System.Array.ConvertAll(value.Split(','), s => float.Parse(s, CultureInfo.InvariantCulture));
            keys.Add(new CurveKey(p[0], p[1], p[2], p[3]));
        }
        curve = new Curve(keys.ToArray());
    }
}

public class Currency_Info : LocalBean
{
    public int ID;
    public string Name, Icon;
}

public class Language_lauguageModel : LocalModel<Language_lauguage, string>
{
    protected override string GetBeanKey(Language_lauguage row) => row.TID;
}

public class Fx_fxModel : LocalModel<Fx_fx, int>
{
    /// <summary>Shows an effect in the middle of a parent, with its sound.</summary>
    public void CreateEffect(int FxId, Transform effectParent) => GameLogic.HangEffect(FxId, effectParent);
}

public class Name_NickNameModel : LocalModel<Name_NickName, int>
{
    public string GetFirstName(int index) => GetBeanById(index)?.FirstName ?? "";
    public string GetLastName(int index) => GetBeanById(index)?.LastName ?? "";
}

public class Sound_soundModel : LocalModel<Sound_sound, int>
{
    public string GetSoundPath(int id) => GetBeanById(id)?.Path ?? id.ToString();
}

public class RoleAnimationModel : LocalModel<RoleAnimation, int>
{
    Dictionary<(string, string), int> sounds;

    protected override void Forget() => sounds = null;

    /// <summary>The sound of a model's pose, else of everybody's; 0 for none.</summary>
    public int GetSoundID(string ModelID, string AniName)
    {
        if (sounds == null)
        {
            sounds = new();
            foreach (var row in GetAllBeans()) sounds.TryAdd((row.ModelID ?? "", row.AniName), row.SoundID);
        }
        return sounds.TryGetValue((ModelID, AniName), out int own) ? own : sounds.GetValueOrDefault(("", AniName));
    }
}

public class Curve_curveModel : LocalModel<Curve_curve, int>
{
    public Curve GetCurve(int id)
    {
        var row = GetBeanById(id);
        if (row == null) Debug.LogError("curve is missing:" + id);
        return row?.GetCurve() ?? new Curve();
    }

    public Curve GetSin() => GetCurve(200002);
}

public class Currency_InfoModel : LocalModel<Currency_Info, int> { }
