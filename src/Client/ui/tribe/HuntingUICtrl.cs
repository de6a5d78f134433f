using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>A room in which the hero hunts by himself, seen through an image. While the hunting ground is being improved he rests.</summary>
public sealed class HuntingUICtrl : Component
{
    const int Room = 11001, Hero = 1001, Guard = 4003, Builder = 5072, Birth = 3500023;
    const int MaxCount = 8;
    /// <summary>What is seen beside the room's cells.</summary>
    const float Beside = .8f;
    const float Dark = 1.2f, Dawn = .6f;

    public Image renderTexture;
    /// <summary>Lies over it until the room has its light.</summary>
    public CanvasGroup Night;
    public Text HuntingText;

    readonly List<EntityBase> m_MonsterList = new();
    GameObject? builder;
    Level_monsterMain? ranMonsterData;
    SequencePool seq = new();

    /// <summary>Whether the room stands.</summary>
    public bool bChildShow { get; private set; }

    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    static LocalModelManager Tables => LocalModelManager.Instance;

    public void Show(bool value)
    {
        if (value == bChildShow) return;
        bChildShow = value;
        if (value) Init();
        else DeInit();
    }

    /// <summary>Whoever comes next needs the camera.</summary>
    protected override void OnDisable() => Show(false);

    void Init()
    {
        GameLogic.SetInGame(true);
        Night.Alpha = 1;
        seq.Get().Wait(Dark).Call(() => Night.FadeTo(0, Dawn));
        CreateMap();
        InitCamera();
        CreatePlayer();
        readRanMonsterData();
        AutoCreateMonster();
    }

    void InitCamera()
    {
        var (camera, place) = (GameNode.m_Camera, renderTexture.RectTransform.Rect);
        renderTexture.Camera = camera;
        CameraControlM.Instance.Enabled = false;      // the whole room is in sight
        GameNode.m_CameraParent.Transform.Position = default;
        camera.Size = (Map.width / 2f + Beside) * place.Height / place.Width;
    }

    static void CreateMap()
    {
        GameLogic.Hold.NewRun();        // no two hunts are alike, and a challenge that was read about has no say here
        int size = RoomGenerateBase.Room.GetRoomResourceID(Room);
        string path = Utils.FormatString("Game/Map/Map{0}{1:D2}", SpriteManager.GetStyleString(), size);
        var room = ResourceManager.Load<GameObject>(path)!.Instantiate(GameNode.m_Room.Transform);
        room.Transform.LocalScale = new(1, 1, GameLogic.RoomScaleZ);
        Map.CreateMap(new() { roomctrl = room.GetComponent<RoomControlBase>()!, stageid = -1, tmxid = Room, resourcesid = size });
    }

    static void CreatePlayer()
    {
        GameLogic.SelfAttribute.ClearBattle();
        GameLogic.SelfAttribute.Init(false);
        var hero = ResourceManager.Load<GameObject>("Game/Player/3DPlayerNode")!.Instantiate(GameNode.m_Battle.Transform).GetComponent<EntityUIHero>()!;
        hero.IsOnLineEntity = true;
        hero.Init(Hero, 1);
        hero.SetPosition(default);
        hero.m_EntityData.ExcuteAttributes("FindTargetPercent% - 30");
        GameLogic.SendBuff(hero, Guard, 1, 0);
    }

    /// <summary>Whom he meets are the ones that fill up rooms in the chapter that he has reached.</summary>
    void readRanMonsterData()
    {
        ranMonsterData = null;
        bool rests = LocalSave.Instance.GetBuildData(Building.HuntingGround).LevelUpTime != 0;
        HuntingText.Value = Tell(rests ? "暂停狩猎" : "自动狩猎中...");
        if (rests)
        {
            builder = ResourceManager.Load<GameObject>("Game/Soldier/SoldierNode" + Builder)!.Instantiate(GameNode.m_Monster.Transform);
            builder.Transform.Position = new(-1.9f, 0, .8f);
            return;
        }
        int stage = Math.Min(LocalSave.Instance.GetGameRunData().GetWeeksMaxInfo(false).CurStage, Tables.Stage_Level_stagechapter.GetMaxChapter(false));
        Tables.Level_main.Init();
        if (Tables.Level_main.GetAllBeans().Find(row => row.StageID == stage && row.RanStartID > 0) is { } room)
            ranMonsterData = Tables.Level_monsterMain.GetMonsterData(GameLogic.Random(room.RanStartID, room.RanEndID + 1));
    }

    void AutoCreateMonster()
    {
        if (!bChildShow || ranMonsterData is not { mList.Count: > 0 } row) return;
        var pass = seq.Get();
        if (GameLogic.Release.Entity.GetActiveEntityCount() < MaxCount)
            for (int i = GameLogic.Random(3, 8); i > 0; i--)
            {
                int id = row.mList[GameLogic.Random(0, row.mList.Count)];
                Vector3 at = new(GameLogic.Random(1 - Map.width / 2, Map.width / 2 - 1), 0, GameLogic.Random(1 - Map.height / 2, Map.height / 2 - 1));
                pass.Wait(GameLogic.Random(0f, 1f)).Call(() => GameLogic.PlayEffect(Birth, at)).Wait(.4f).Call(() => CreateEntity(id, at));
            }
        pass.Wait(2).Call(AutoCreateMonster);
    }

    void CreateEntity(int id, Vector3 at)
    {
        var monster = ResourceManager.Load<GameObject>("Game/Soldier/SoldierNode" + id)!.Instantiate(GameNode.m_Monster.Transform).GetComponent<EntityMonsterBase>()!;
        monster.Transform.Position = at;
        monster.IsOnLineEntity = true;
        monster.Init(id, 1);
        monster.bCall = true;       // leaves nothing behind
        monster.SetPosition(at);
        m_MonsterList.Add(monster);
    }

    void DeInit()
    {
        renderTexture.Camera = null;
        CameraControlM.Instance.Enabled = true;
        seq.Clear();
        GameTools.Drop(ref builder);
        m_MonsterList.Clear();
        GameLogic.SetInGame(false);
        GameLogic.Release.Release();
        SoundManager.StopWalk();
        SoundManager.PlayBackgroundMusic(SoundManager.BackgroundMusicType.eMain);
    }
}
