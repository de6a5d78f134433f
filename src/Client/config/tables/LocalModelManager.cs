using System.Collections.Generic;

namespace TableTool;

public partial class Language_lauguage { public string? TID, CN_s, CN_t, EN, FR, DE, ID_ID, JP, KR, PT_BR, RU, ES_ES; }
public partial class Sound_sound { public int ID; public float Volumn, LoopTime; public bool Stereo, Loop; public string GetPath() => Later<string>(""); }
public partial class Skill_skill { public int SkillIcon; }
public class LocalModel<TRow, TKey> where TKey : notnull where TRow : class
{
    public Dictionary<TKey, TRow> GetBeanDic() => Later(new Dictionary<TKey, TRow>());
    public TRow? GetBeanById(TKey key) => Later<TRow?>(null);
}

public partial class LocalModelManager : CInstance<LocalModelManager>
{
    public readonly LocalModel<Language_lauguage, string> Language_lauguage = new();
    public readonly LocalModel<Sound_sound, int> Sound_sound = new();
    public readonly LocalModel<Skill_skill, int> Skill_skill = new();
}
