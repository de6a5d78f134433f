using System.Collections.Generic;
using System.Text.RegularExpressions;
using TableTool;

/// <summary>Every text that a player reads.</summary>
public sealed class LanguageManager
{
    const int Unset = -1, English = 10, SimplifiedChinese = 40;

    /// <summary>The languages that a player can choose: column and own name.</summary>
    public static readonly (string Column, string Name)[] languagedic = { ("EN", "English"), ("CN_s", "简体中文") };

    // Language codes to columns. Choosing a column takes its first code.
    static readonly (int Code, string Column)[] m_LanguageIDMap =
    {
        (6, "CN_s"), (SimplifiedChinese, "CN_s"), (41, "CN_t"), (English, "EN"), (13, "EN"), (3, "RU"), (14, "FR"), (15, "DE"),
        (20, "ID_ID"), (22, "JP"), (23, "KR"), (28, "PT_BR"), (30, "RU"), (34, "ES_ES"),
    };

    static readonly string[] romans = { "", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X", "XI", "XII" };

    static LanguageManager? instance;
    public static LanguageManager Instance => instance ??= new();

    static Dictionary<string, Language_lauguage> m_LanguageList => LocalModelManager.Instance.Language_lauguage.GetBeanDic();
    int CurrentLanguage;

    LanguageManager() => CurrentLanguage = Chosen;

    static int Chosen => PlayerPrefsEncrypt.GetInt("LocalLanguage", Unset) is >= 0 and var chosen ? chosen
        : GameConfig.PLATFORM_ID != "3" && Device.Language == "zh" ? SimplifiedChinese : English;

    /// <summary>For texts that must be there before the tables are.</summary>
    public static string Choose(string chinese, string english) => Column(Chosen) == "CN_s" ? chinese : english;

    /// <summary>The text of an id in the current language, %s1 and so on replaced; an id without a text shows itself.</summary>
    public static string GetLanguageByTID(string tid, params object?[] args) => Instance.Get(tid, args);

    string Get(string tid, object?[] args)
    {
        if (!m_LanguageList.TryGetValue(tid, out var row))
        {
            SdkManager.Bugly_Report("GetLanguageByTID", $"TID:[{tid}] is not invalid.");
            return tid;
        }
        var text = GetString(row);
        if (string.IsNullOrEmpty(text)) return tid;
        // From the last, so that %s1 does not eat the start of %s10.
        for (int i = args.Length; i > 0; i--) text = text.Replace("%s" + i, args[i - 1]?.ToString() ?? "");
        if (text.Contains("%s" + (args.Length + 1)))
            SdkManager.Bugly_Report("LanguageManager.GetLanguageByTID", " tid:" + tid + " need more args!!!!");
        return Plural(text).Replace("\\n", "\n");
    }

    /// <summary>"1 hour(s)" is one hour, "2 hour(s)" are two: the number before it decides.</summary>
    static string Plural(string text) => !text.Contains("(s)") ? text
        : Regex.Replace(text, @"(\d+)(\D*?)\(s\)", m => m.Groups[1].Value + m.Groups[2].Value + (m.Groups[1].Value == "1" ? "" : "s"));

    public string? GetString(Language_lauguage row) => GetLanguageString() switch
    {
        "CN_s" => row.CN_s,
        "CN_t" => row.CN_t,
        "FR" => row.FR,
        "DE" => row.DE,
        "ID_ID" => row.ID_ID,
        "JP" => row.JP,
        "KR" => row.KR,
        "PT_BR" => row.PT_BR,
        "RU" => row.RU,
        "ES_ES" => row.ES_ES,
        _ => row.EN,
    };

    public bool ContainsTID(string tid) => m_LanguageList.ContainsKey(tid);
    public bool IshaveStrByID(string tid) => m_LanguageList.TryGetValue(tid, out var row) && !string.IsNullOrEmpty(GetString(row));
    public string GetLanguageText(string tid) => ContainsTID(tid) ? Get(tid, []) : tid;

    public static string Level => GetLanguageByTID("EquipUI_Level");
    public static string Count => GetLanguageByTID("EquipUI_Count");

    public string GetEquipSpecialInfo(int equipid) =>
        m_LanguageList.TryGetValue("装备特性描述" + equipid, out var row) ? GetString(row) ?? "" : "";

    public static string GetSkillName(int skillId) => GetLanguageByTID("技能名称" + SkillIcon(skillId));
    public static string GetSkillContent(int skillId) => GetLanguageByTID("技能描述" + SkillIcon(skillId));
    public static string GetSkillDesc(int skillId, params object?[] args) => Instance.SkillText("技能描述", skillId, args);
    public static string GetSkillComText(int skillId, params object?[] args) => Instance.SkillText("技能详细", skillId, args);
    public static string GetSkillTipsText(int skillId, params object?[] args) => Instance.SkillText("tips", skillId, args);

    string SkillText(string prefix, int skillId, object?[] args) =>
        Get(prefix + SkillIcon(skillId), System.Array.ConvertAll(args, a => (object?)GetLanguageText(a?.ToString() ?? "")));

    static int SkillIcon(int skillId) => LocalModelManager.Instance.Skill_skill.GetBeanById(skillId)?.SkillIcon ?? skillId;

    public static string GetSecond(int second) => GetLanguageByTID("倒计时_s", second);
    public static string GetStageLayer(int MaxLevel) => GetLanguageByTID("stagelist_stage_layer", MaxLevel / 100, MaxLevel % 100);
    public static string GetRomanNumber(int value) => value is > 0 and <= 12 ? romans[value] : "";

    public int GetLanguage() => CurrentLanguage;

    public string GetLanguageString() => Column(CurrentLanguage);

    static string Column(int language)
    {
        foreach (var (code, column) in m_LanguageIDMap) if (code == language) return column;
        return "EN";
    }

    /// <summary>Switches to a column of languagedic; every open window refreshes its texts.</summary>
    public void ChangeLanguage(string language)
    {
        foreach (var (code, column) in m_LanguageIDMap)
        {
            if (column != language) continue;
            CurrentLanguage = code;
            Debug.Log("change language -> " + language);
            PlayerPrefsEncrypt.SetInt("LocalLanguage", code);
            Texts.Open();
            Mvc.Send(PUB_LANGUAGE_UPDATE);
            return;
        }
    }
}
