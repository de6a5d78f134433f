using TableTool;

/// <summary>Sprites by what they show.</summary>
public static partial class SpriteManager
{
    public static Sprite? GetUICommon(string name) => ResourceManager.GetSprite("uicommon", name);
    public static Sprite? GetMain(string name) => ResourceManager.GetSprite("mainui", name);
    /// <summary>A building as it stands now: its place, or itself.</summary>
    public static Sprite? GetTribeIcon(int type) => GetMain($"tribe_{type}_{(LocalSave.Instance.GetBuildData(type).Level > 0 ? 1 : 0)}");
    public static Sprite? GetBattle(string name) => ResourceManager.GetSprite("battleuis", name);
    public static Sprite? GetSkillIcon(int id) => ResourceManager.GetSprite("skillicon", id.ToString());
    public static Sprite? GetSkillIconByID(int skillid) =>
        LocalModelManager.Instance.Skill_skill.GetBeanById(skillid) is { } row ? GetSkillIcon(row.SkillIcon) : null;
    public static Sprite? GetCard(int id) => GetCard(id.ToString());
    public static Sprite? GetCard(string value) => ResourceManager.GetSprite("cardui", value);
    public static Sprite? GetCharUI(string value) => ResourceManager.GetSprite("charui", value);
    public static Sprite? GetEquip(int equipid) => GetEquip(equipid.ToString());
    public static Sprite? GetEquip(string value) => ResourceManager.GetSprite("equips", value);
    public static Sprite? GetHeroIcon(int id) => GetHeroIcon(id.ToString());
    public static Sprite? GetHeroIcon(string value) => ResourceManager.GetSprite("heroicon", value);
    public static Sprite? GetSuperIcon(int id) => ResourceManager.GetSprite("supericon", id.ToString());
    public static Sprite? GetMap(string spriteName) => ResourceManager.GetSprite("map" + GetStylePrefix(), spriteName);

    /// <summary>At least two digits.</summary>
    public static string getIDString(int id) => id.ToString("00");

    /// <summary>How the chapter begins to look that the player has reached.</summary>
    public static string GetStyleString() => LocalModelManager.Instance.Stage_Level_stagechapter.GetStyleString();

    const string Tutorial = "0001", Wizard = "0701", First = "0101";

    /// <summary>The four digits of the look that the current room has.</summary>
    public static string GetStylePrefix()
    {
        if (!GameLogic.Release || !GameLogic.Hold || GameLogic.Release.Mode.RoomGenerate is not { } rooms) return First;
        if (rooms.IsEnterWizard) return Wizard;
        bool tutorial = GameLogic.Release.MapCreatorCtrl.StagetID == GameLogic.Hold.Guide.FirstStageID || GameLogic.Hold.BattleData.Level_CurrentStage == 0;
        return tutorial ? Tutorial : LocalModelManager.Instance.Stage_Level_stagechapter.GetStyleString(rooms.GetCurrentRoomID());
    }
}
