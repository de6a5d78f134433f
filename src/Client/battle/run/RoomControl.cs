using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Every room of a run.</summary>
public sealed class RoomControl : RoomControlBase
{
    RoomGenerateBase.Room? room, nextRoom;
    RoomGateCtrl? mGateCtrl, mLeftGateCtrl, mRightGateCtrl;
    Transform? layerObj, bossObj;
    readonly Dictionary<int, GameObject> SaiJiObjDict = new();

    protected override void OnAwake()
    {
        layerObj = Transform.Find("WallUp/Layer/Map_LayerIcon");
        bossObj = Transform.Find("WallUp/Layer/BossParent");
        Transform? gate = Transform.Find("WallUp/gate");
        if (!gate)
        {
            Debug.LogWarningFormat("RoomGateCtrl gate is null:{0}", Name);
            return;
        }
        mGateCtrl = gate!.GetComponent<RoomGateCtrl>();
        mLeftGateCtrl = SideGate(gate, "gateleft", LeftDoor);
        mRightGateCtrl = SideGate(gate, "gateright", RightDoor);
    }

    /// <summary>A room without side gates of its own gets copies of the front one.</summary>
    static RoomGateCtrl? SideGate(Transform gate, string name, Transform? door)
    {
        Transform? side = gate.Parent!.Find(name);
        if (!side)
        {
            side = gate.GameObject.Instantiate(gate.Parent).Transform;
            side.GameObject.Name = name;
        }
        RoomGateCtrl? ctrl = side!.GetComponent<RoomGateCtrl>();
        if (ctrl && ctrl!.gata1 && door)
        {
            ctrl.gata1!.Transform.Position = new(door!.Position.X, 1, door.Position.Z);
            ctrl.gata1.Transform.EulerAngles = new(60, 0, 0);
        }
        return ctrl;
    }

    protected override void OnInit(object? data)
    {
        OpenDoor(false);
        if (data is Mode_LevelData level) (room, nextRoom) = (level.room, level.nextroom);
        if (room != null) GameLogic.Hold.Guide.GuideBattleNext(room.RoomID);
        ShowSigns();
        OnInitStage();
        CreateSaiJiObj();
    }

    /// <summary>Above the door: what comes behind it.</summary>
    void ShowSigns()
    {
        bool boss = nextRoom is { IsBossRoom: true };
        Show(layerObj, !boss && (nextRoom != null ? room == null || room.RoomID != 0 : room == null || room.RoomID > 0));
        Show(bossObj, boss);
    }

    void OnInitStage()
    {
        if (room != null && LocalModelManager.Instance.Stage_Level_stagechapter.GetStyleID() == 3)
            Show(Transform.Find("WallUp/nowater"), !GameLogic.Release.MapCreatorCtrl.GetStage3MiddleWater());
    }

    /// <summary>The elite chapters are decorated.</summary>
    void CreateSaiJiObj()
    {
        foreach (GameObject made in SaiJiObjDict.Values) made.Active = false;
        if (room == null || !GameLogic.Hold.BattleData.IsHeroMode()) return;
        if (!SaiJiObjDict.TryGetValue(room.ResourcesID, out GameObject? decoration))
        {
            string path = Utils.FormatString("Game/Map/Map10{0}/Saiji010{1}", room.ResourcesID, room.ResourcesID);
            if (Resources.Load<GameObject>(path) is not { } template)
            {
                Debug.LogWarning(path + " is null");
                return;
            }
            SaiJiObjDict[room.ResourcesID] = decoration = template.Instantiate(Transform);
            GameTools.SetParentNormal(decoration, Transform);
        }
        decoration.Active = true;
    }

    protected override void OnOpenDoor(bool value)
    {
        m_bOpenDoor = value;
        if (mGateCtrl) mGateCtrl!.OpenDoor(value, true, false, false);
    }
    protected override void OnOpenLeftDoor(bool value)
    {
        if (mLeftGateCtrl) mLeftGateCtrl!.OpenDoor(value, false, true, false);
    }
    protected override void OnOpenRightDoor(bool value)
    {
        if (mRightGateCtrl) mRightGateCtrl!.OpenDoor(value, false, false, true);
    }

    protected override void OnLayerShow(bool value)
    {
        Show(layerObj, value);
        Show(bossObj, false);
    }

    protected override void OnClearGoods() => GameTools.DestroyChildren(GoodsParent);
    protected override void OnClearGoodsDrop() => GameTools.DestroyChildren(GoodsDropParent);
    protected override Transform? OnGetGoodsDropParent() => GoodsDropParent;
}
