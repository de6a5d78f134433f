using System.Collections.Generic;
using TableTool;

/// <summary>A building stands, or has grown. The lessons go on from here.</summary>
[Window(Layer.eFrontEvent, Template = "MainUI/Tribe/BuildSuccessPanel")]
public sealed class BuildSuccessUICtrl : MediatorCtrlBase
{
    const int Effect = 10008023;
    const float Look = .5f, Pause = .5f;

    public Text Text_Name, Text_Level, Text_Gives, Text_Info;
    public Image BuildIcon;
    public Transform EffectParent;
    public ButtonCtrl Close_Btn;

    int mBuildType = -1;
    /// <summary>The button comes when one has had a look, so that no tap is lost on it.</summary>
    bool bClick { get => Close_Btn.GameObject.Active; set => Close_Btn.GameObject.Active = value; }
    GameObject? effect;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit() => Close_Btn.onClick = CloseWindow;

    protected override void OnOpen()
    {
        bClick = false;
        new Tween().Wait(Look).Call(() => bClick = true).Real();
        if (Argument<BuildSuccessProxy.Transfer>() is not { } told) return;
        mBuildType = told.mBuildType;
        int level = Save.GetBuildData(mBuildType).Level;
        BuildIcon.Sprite = SpriteManager.GetTribeIcon(mBuildType);
        Text_Level.Transform.Parent!.GameObject.Active = mBuildType != Building.SeasonFire;
        Text_Level.Value = level.ToString();
        if (level == 1 && mBuildType != Building.SeasonFire) Save.SetTribeGuideIdx(mBuildType);
        effect = GameLogic.PlayUIEffect(Effect, EffectParent, effect);
    }

    void CloseWindow()
    {
        if (!bClick) return;
        var (building, news) = (mBuildType, Update_Guide_Tribe);
        if (building is >= Building.PetHouse and <= Building.Forge && Save.GetBuildData(building).Level == 1)
        {
            Save.SetShowNewCurrency(true);
            news = Update_Guide_Tribe_NewCurrency;
        }
        WindowUI.ShowMask(true);
        new Tween().Wait(Pause).Call(() =>
        {
            WindowUI.ShowMask(false);
            Mvc.Send(news, building);
        });
        if (building == Building.HuntingGround) Mvc.Send(MainUI_UpdatePage);
        Leave();
    }

    protected override void OnLanguageChange()
    {
        Text_Name.Value = Tell("Tribe_" + mBuildType);
        int level = Save.GetBuildData(mBuildType).Level;
        Text_Info.Value = level < 2 ? Tell($"部落{mBuildType}_总览") : "";       // whoever has it for the first time hears what it is for
        Text_Gives.Value = string.Join("   ", Gives(mBuildType, level));
    }

    /// <summary>What is new with a level: for the hero, and in the store.</summary>
    static IEnumerable<string> Gives(int building, int level)
    {
        var rows = LocalModelManager.Instance.BuildList;
        foreach (var (name, value, before) in rows.GetGains(building, level)) if (value > before) yield return $"{name} +{value - before}";
        if (rows.GetBuildDictByType(building).GetValueOrDefault(level) is { ValueNum: > 0 } row)
            yield return Tell("竣工_容量", building == Building.HuntingGround ? row.ValueNum2 : row.ValueNum, Tell("Currency_" + BuildListModel.GetCurrency(building)));
    }
}
