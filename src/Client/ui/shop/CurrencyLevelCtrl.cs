/// <summary>The player's level and name beside the currencies.</summary>
public sealed class CurrencyLevelCtrl : Component
{
    const int LevelUpEffect = 10008083, NameGiven = 4;

    public Text Text_Level, Text_Name;
    public ButtonCtrl Button_Name, mPlayerBtn;
    public ProgressCtrl mProgressCtrl;

    GameObject? mEffectObj;

    protected override void Awake()
    {
        Button_Name.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_RoleInfo2);
        mPlayerBtn.onClick = () => Mvc.Send(MainUI_TouchPage, 1);
    }

    public void UpdateUI()
    {
        var save = LocalSave.Instance;
        int level = save.GetLevel();
        Text_Level.Value = Tell("%s1级", level);
        mProgressCtrl.Value = (float)save.GetExp() / save.GetExpByLevel(level);
        Text_Name.Plain = save.CustomData[NameGiven] != 0 ? save.CharName : "";
    }

    public void playlevelUpEffect() => mEffectObj = GameLogic.PlayUIEffect(LevelUpEffect, mProgressCtrl.Transform, mEffectObj);
}
