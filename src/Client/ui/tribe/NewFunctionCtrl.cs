using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Announces what the camp can do now, everything at once, or lets the player look ahead at a building.</summary>
[Window(Layer.eFrontEvent, Template = "MainUI/Tribe/NewFunctionPanel")]
public sealed class NewFunctionCtrl : MediatorCtrlBase
{
    const int Opened = 10008029, Ahead = 10008036, Season = 0;

    public Text Title_Name, Build_Name, Build_Des;
    public Image Build_Icon;
    public Transform EffectParent;
    public ButtonCtrl Button_Click;
    /// <summary>Where there is more than one piece of news.</summary>
    public List<NewsRowCtrl> Rows;

    int unlockID;
    bool bShowTips;
    NewFunction? newFunData;
    List<NewFunction> news = [];
    GameObject? effect;

    static LocalSave Save => LocalSave.Instance;
    static bool IsBuilt(NewFunction row) => row.BuildType >= 0;

    protected override void OnInit() => Button_Click.onClick = Confirm;

    protected override void OnOpen()
    {
        if (Argument<NewFunctionProxy.Transfer>() is not { } told) return;
        foreach (var id in new[] { WindowID.WindowID_BuildSuccess, WindowID.WindowID_TribeInfo, WindowID.WindowID_TribeBuildInfo }) WindowUI.CloseWindow(id);
        (unlockID, bShowTips) = (told.unlockID == -1 ? Save.GetNewFunIdx() : told.unlockID, told.bShowTips);
        newFunData = Save.GetNewFunItem(unlockID);
        if (newFunData == null) return;
        news = bShowTips ? [newFunData, .. Save.GetNews().Where(row => row.ID != unlockID).Take(Rows.Count - 1)] : [newFunData];
        Build_Icon.Sprite = Picture(newFunData);
        foreach (var part in new Component[] { Build_Icon, Build_Name, Build_Des }) part.GameObject.Active = news.Count == 1;
        effect = GameLogic.PlayUIEffect(bShowTips ? Opened : Ahead, EffectParent, effect);
        effect!.Active = news.Count == 1;
    }

    static Sprite? Picture(NewFunction row) => IsBuilt(row) ? SpriteManager.GetMain($"tribe_{row.BuildType}_1") : ResourceManager.GetSprite("icons", row.Icon);
    static string Title(NewFunction row) => Tell(IsBuilt(row) ? "Tribe_" + row.BuildType : row.Tips);

    void Confirm()
    {
        Leave();
        if (!bShowTips || newFunData == null) return;
        foreach (var row in news.Where(row => !IsBuilt(row))) Save.SetNewsTold(row.ID);
        if (!IsBuilt(newFunData)) return;
        if (unlockID == Season) Save.SetHeroModeIdx(1);
        else Save.SetNewFunIdx(unlockID);
        if (Save.GetLevel() >= newFunData.Level) GameLogic.Hold.Guide.ShowGuideTips(newFunData.BuildType);
    }

    protected override void OnLanguageChange()
    {
        Title_Name.Value = Tell(bShowTips ? "新功能开启" : "新功能预览");
        if (newFunData == null) return;
        Build_Name.Value = Title(newFunData);
        Build_Des.Value = Tell(newFunData.Des) + (bShowTips ? "" : "\n" + TribeItemCtrl.GetMissing(newFunData.BuildType));
        for (int i = 0; i < Rows.Count; i++)
        {
            Rows[i].GameObject.Active = news.Count > 1 && i < news.Count;
            if (Rows[i].GameObject.Active) Rows[i].Show(Picture(news[i]), Title(news[i]), Tell(news[i].Des));
        }
    }
}

/// <summary>One of several pieces of news.</summary>
public sealed class NewsRowCtrl : Component
{
    const float Size = 84;

    public Image Icon;
    public Text Text_Name, Text_Info;

    public void Show(Sprite? icon, string name, string info)
    {
        Icon.Sprite = icon;
        Icon.SetNativeSize();
        if (icon) Icon.Transform.LocalScale = new(Size / Math.Max(icon.Size.X, icon.Size.Y));
        (Text_Name.Value, Text_Info.Value) = (name, info);
    }
}
