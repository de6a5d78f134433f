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
        mGateCtrl = Transform.Find("WallUp/gate")?.GetComponent<RoomGateCtrl>();
        if (!mGateCtrl) Debug.LogWarningFormat("RoomGateCtrl gate is null:{0}", Name);
        mLeftGateCtrl = SideGate("gateleft", 270);
        mRightGateCtrl = SideGate("gateright", 90);
        if (GetComponent<Ground>() is { } ground) Arrange(ground.Cells);
    }

    /// <summary>A room that has none there gets a copy of its front gate.</summary>
    RoomGateCtrl? SideGate(string name, float turn)
    {
        if (Transform.Find("WallUp/" + name)?.GetComponent<RoomGateCtrl>() is { } own) return own;
        if (!mGateCtrl) return null;
        var copy = mGateCtrl.GameObject.Instantiate(mGateCtrl.Transform.Parent);
        (copy.Name, copy.Transform.LocalEulerAngles) = (name, new(0, turn, 0));
        return copy.GetComponent<RoomGateCtrl>();
    }

    /// <summary>Puts walls, doors and gates around the floor, so that one template serves every size.</summary>
    void Arrange(Vector2 cells)
    {
        // half a gate's passage, and how deep the gates stand in the walls; both in cells
        const float wide = 1.1f, deep = 0.9f, wall = 0.3f;
        float x = cells.X / 2, z = cells.Y / 2;
        Box("up", 0, z + 0.5f, x + 1, 0.5f);
        Box("down", 0, -z - 0.5f, x + 1, 0.5f);
        Box("left", -x - 0.5f, 0, 0.5f, z + 1);
        Box("right", x + 0.5f, 0, 0.5f, z + 1);
        // whoever stands on the threshold has left
        Box("door", 0, z + 0.35f, wide, 0.55f);
        Box("leftdoor", -x - 0.35f, 0, 0.55f, deep);
        Box("rightdoor", x + 0.35f, 0, 0.55f, deep);
        foreach (int side in new[] { -1, 1 })
        {
            string part = side < 0 ? "/1" : "/2";
            Box("upside" + part, side * (x + 1 + wide) / 2, z + 0.5f, (x + 1 - wide) / 2, 0.5f);
            Box("leftside" + part, -x - 0.5f, side * (z + 1 + deep) / 2, 0.5f, (z + 1 - deep) / 2);
            Box("rightside" + part, x + 0.5f, side * (z + 1 + deep) / 2, 0.5f, (z + 1 - deep) / 2);
        }
        Place("WallUp/gate", 0, z + wall / GameLogic.RoomScaleZ);
        Place("WallUp/gateleft", -x - wall, 0);
        Place("WallUp/gateright", x + wall, 0);
        Place("WallUp/Layer", 0, z + 1);
        Place("WallUp/nowater", 0, z + .5f);
    }
    void Box(string name, float x, float z, float halfx, float halfz)
    {
        if (Transform.Find("Collider/" + name)?.GetComponent<BoxCollider>() is { } box)
            (box.Center, box.Size) = (new(x, 1, z), new(halfx * 2, 4, halfz * 2));
    }
    void Place(string name, float x, float z)
    {
        if (Transform.Find(name) is { } node) node.LocalPosition = new(x, node.LocalPosition.Y, z);
    }

    protected override void OnInit(object? data)
    {
        if (data is Mode_LevelData level) (room, nextRoom) = (level.room, level.nextroom);
        OpenDoor(false);
        if (room != null) GameLogic.Hold.Guide.GuideBattleNext(room.RoomID);
        OnInitStage();
        CreateSaiJiObj();
    }

    /// <summary>On the shut gate: whether a boss waits behind it.</summary>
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
        if (mGateCtrl) mGateCtrl.OpenDoor(value);
        if (value) OnLayerShow(false);      // an open gate has a sign of its own
        else ShowSigns();
    }
    protected override void OnOpenLeftDoor(bool value)
    {
        if (mLeftGateCtrl) mLeftGateCtrl.OpenDoor(value);
    }
    protected override void OnOpenRightDoor(bool value)
    {
        if (mRightGateCtrl) mRightGateCtrl.OpenDoor(value);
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
