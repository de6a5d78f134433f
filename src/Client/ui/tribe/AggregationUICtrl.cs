using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>The horn at the hearth: one call gathers what all houses have made.</summary>
[Window(Layer.eFrontEvent, Pop = true, Template = "MainUI/Tribe/Aggregation")]
[Hears(Build_GetReward_OnCall)]
public sealed class AggregationUICtrl : MediatorCtrlBase
{
    const int HearthLevel = 3, LeastStores = 3, Sound = 1060049;
    const float Patience = 3;
    static readonly int[] houses = [Building.Hearth, Building.WoodHut, Building.Quarry, Building.PetHouse, Building.Tree, Building.Forge];

    public ButtonCtrl Close_Btn, Button_Gather;
    public List<HornRowCtrl> Rows;

    readonly Queue<int> waiting = new();
    Gain? came;
    int asked = -1;
    Tween? patience;

    static LocalSave Save => LocalSave.Instance;
    static int Stored(int house) => Save.GetBuildData(house) is { LevelUpTime: < 1 } data && data.BuildType == house ? data.ValueList[0] : 0;
    static int Room(int house) => TableTool.LocalModelManager.Instance.BuildList.GetBuildDictByType(house).GetValueOrDefault(Save.GetBuildData(house).Level)?.ValueNum ?? 0;

    /// <summary>It hangs there while several stores have something to tell.</summary>
    public static bool Hangs => Save.GetBuildData(Building.Hearth).Level >= HearthLevel && houses.Count(house => Stored(house) * 3 > Room(house)) >= LeastStores;

    protected override void OnInit()
    {
        Close_Btn.onClick = Leave;
        Button_Gather.onClick = Gather;
    }

    protected override void OnOpen()
    {
        Save.SetNewsTold(LocalSave.HornNews);
        asked = -1;
        Button_Gather.SetEnable(true);
        for (int i = 0; i < Rows.Count; i++) Rows[i].Show(houses[i], Stored(houses[i]));
    }

    protected override void OnClose() => patience?.Kill();

    void Gather()
    {
        SoundManager.PlayUI(Sound);
        Button_Gather.SetEnable(false);
        waiting.Clear();
        came = new();
        foreach (int house in houses.Where(house => Stored(house) > 0)) waiting.Enqueue(house);
        Next();
    }

    /// <summary>House after house; one that does not answer is left out.</summary>
    void Next()
    {
        patience?.Kill();
        if (!waiting.TryDequeue(out asked))
        {
            asked = -1;
            Finish();
            return;
        }
        Save.base_lg.Player_BuildListGetReward(asked);
        patience = new Tween().Wait(Patience).Call(Next).Real();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Body is int house && house == asked) Next();
    }

    /// <summary>Tells what has really come in.</summary>
    void Finish()
    {
        Leave();
        came?.Celebrate();
    }
}

/// <summary>What waits in a house.</summary>
public sealed class HornRowCtrl : Component
{
    public Image Icon;
    public Text Text_Name, Text_Count;

    public void Show(int house, int stored)
    {
        GameObject.Active = stored > 0;
        Icon.Sprite = TribeItemCtrl.GetRewardIcon(house);
        Text_Name.Value = Tell("Tribe_" + house);
        Text_Count.Value = stored.ToString();
    }
}
