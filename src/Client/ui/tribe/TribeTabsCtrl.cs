using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Shows one building through tabs: what only it can do, how it stands, and how it grows.</summary>
public abstract class TribeTabsCtrl : MediatorCtrlBase
{
    protected const string Folder = "UIPanel/MainUI/Tribe/";
    const float WidestTab = 150, TabHeight = 64, TabEdges = 22;

    public const int AnvilLevel = 2;
    public static bool HasAnvil => LocalSave.Instance.GetBuildData(Building.Forge).Level >= AnvilLevel;

    /// <summary>What only this building can do.</summary>
    public Toggle? Battle_Btn;
    public Toggle All_Btn, Build_Btn;
    public Text? BattleBtn_Text;
    public Text? Text_Title;
    /// <summary>Where the panels stand.</summary>
    public Transform parentGroup;

    readonly Dictionary<string, TribeBaseCtrl> panels = new();
    TribeBaseCtrl? shown;

    protected int mBuildType { get; set; }

    /// <summary>What only this building can do: the word on its tab, and the panel behind it.</summary>
    static (string Word, string Panel) Own(int building) => building switch
    {
        Building.HuntingGround => ("狩猎", Folder + "TribeBattlepanel"),
        Building.PetHouse => ("宠物", Folder + "TribeBabypanel"),
        Building.Tree => ("天赋", Folder + "TribeCardpanel"),
        Building.Forge => ("锻造炉", "UIPanel/MainUI/SoltParentNew"),
        Building.SeasonFire => ("赛季", Folder + "AdventureSeason"),
        _ => ("", ""),
    };

    public static bool HasOwn(int building) => Own(building).Panel != "";

    /// <summary>The panels behind the three tabs, and the word on the first.</summary>
    protected virtual string OwnPanel => Own(mBuildType).Panel;
    protected virtual string ViewPanel => Folder + (mBuildType == Building.HuntingGround ? "TribeViewpanel2" : "TribeViewpanel");
    protected virtual string BuildPanel => Folder + "TribeBuildpanel";
    protected virtual string OwnWord => Own(mBuildType).Word;

    protected override void OnInit()
    {
        if (Battle_Btn) OnChosen(Battle_Btn!, () => OwnPanel);
        OnChosen(All_Btn, () => ViewPanel);
        OnChosen(Build_Btn, () => BuildPanel);
    }

    /// <summary>The forge's other two crafts, wherever its tabs stand.</summary>
    protected void OnForge(Toggle anvil, Toggle gems)
    {
        OnChosen(anvil, () => "UIPanel/MainUI/forgepanel");
        OnChosen(gems, () =>
        {
            Mvc.Register(new GemUIModuleProxy(new GemUIModuleProxy.Transfer { type = GemUIModuleProxy.OpenType.eCompose }));
            return "UIPanel/gemcomuipanel";
        });
    }

    protected void OnChosen(Toggle tab, Func<string> panel) => tab.Changed = on =>
    {
        if (on && mBuildType >= 0) ShowPanel(panel());
    };

    /// <summary>Lays the tabs that are there side by side, narrower where there are many.</summary>
    protected static void FitTabs(Toggle[] tabs, float room)
    {
        var shown = Array.FindAll(tabs, tab => tab.GameObject.Active);
        // where it is narrow, long words have the wider tabs
        float words = shown.Sum(Word);
        for (int i = 0; i < shown.Length; i++)
        {
            shown[i].Transform.SiblingIndex = i;
            ((RectTransform)shown[i].Transform).SizeDelta = new(room / shown.Length > WidestTab ? WidestTab : room * Word(shown[i]) / words, TabHeight);
        }

        static float Word(Toggle tab) => tab.GetComponentsInChildren<Text>().Max(text => text.PreferredWidth) + TabEdges;
    }

    /// <summary>A cross closes first what lies over the panel.</summary>
    protected bool Back() => shown && shown.Back();

    /// <summary>Opens on a tab, also when it was the last one before.</summary>
    protected void Choose(Toggle tab)
    {
        tab.IsOn = false;
        tab.IsOn = true;
    }

    void ShowPanel(string path)
    {
        HidePanel();
        if (!panels.TryGetValue(path, out var panel))
        {
            panel = CInstance<UIResourceCreator>.Instance.get_gameobject(path, parentGroup).GetComponentInChildren<TribeBaseCtrl>()!;
            panels.Add(path, panel);
            panel.Init();
            OnMade(panel);
        }
        shown = panel;
        panel.mBuildType = mBuildType;
        panel.GameObject.Active = true;
        panel.Open();
        panel.LanguageChange();
        OnShown();
    }

    protected virtual void OnMade(TribeBaseCtrl panel) { }
    protected virtual void OnShown() { }

    void HidePanel()
    {
        if (!shown) return;
        shown!.Close();
        shown.GameObject.Active = false;
        shown = null;
    }

    protected override void OnClose()
    {
        HidePanel();
        foreach (var panel in panels.Values) panel.GameObject.Destroy();
        panels.Clear();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (!shown) return;
        shown!.OnHandleNotification(notification);
        // what the hero finds flies to where it is kept
        if (shown is TribeBattleCtrl && notification is { Name: OnLine_RanPlayGet, Body: Vector3 found })
            CurrencyFlyCtrl.PlayRanGet(shown!.Transform, new(GameNode.m_Camera.WorldToScreen(found), 0), All_Btn.Transform.Position);
    }

    protected override void OnLanguageChange()
    {
        if (Text_Title) Text_Title.Value = Tell("Tribe_" + mBuildType);
        if (BattleBtn_Text && OwnWord != "") BattleBtn_Text!.Value = Tell(OwnWord);
        if (shown) shown.LanguageChange();
    }
}
