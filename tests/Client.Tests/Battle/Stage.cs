using System;
using System.IO;
using System.Numerics;
using TableTool;

/// <summary>A battle with the game's own bodies and templates: a hero, monsters, and four walls around 11 x 15 cells.</summary>
sealed class Stage
{
    static readonly Lazy<string> content = new(Build);
    /// <summary>The folder with the game's content, compiled on first use.</summary>
    public static string Content => content.Value;
    readonly LockStepLogic clock = new();
    public readonly EntityHero Hero;

    static string Build()
    {
        Assert.Empty(Compiler.Build.Run(Compiler.Program.Steps, Project.Source, Project.Content).Mistakes);
        return Project.Content;
    }

    public Stage(bool walls = true, string? data = null)
    {
        // rooms are drawn from the clock, so it must not depend on the machine
        ClientNet.Common.Base.TimeAPI.Source = static () => Time.Frame * 1000L / 60;
        Host.Start(typeof(GameLogic).Assembly, content.Value, data ?? Path.Combine(Path.GetTempPath(), "vodra-stage" + Environment.ProcessId));
        ClientNet.Common.Base.TimeAPI.Reset(1000, 0);
        LocalSave.Instance.CustomData[(int)ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE.NewPlayerGuideBattle] = 1;     // nobody to be taught
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<ReleaseManager>();
        GameLogic.ResetPause();
        GameLogic.SetPauseDmg(false);
        GameLogic.SetInGame(true);
        GameLogic.nRandom.setSeed(1);
        GameLogic.Hold.BattleData.Challenge_DeInit();
        GameLogic.SelfAttribute.ClearBattle();
        if (walls)
        {
            Wall(0, 8, 13, 1);
            Wall(0, -8, 13, 1);
            Wall(6, 0, 1, 17);
            Wall(-6, 0, 1, 17);
        }

        for (int id = 100013; id <= 100017; id++) Add(LocalModelManager.Instance.Curve_curve, id, new() { ID = id, Values = ["0,1,0,0"] });
        Add(LocalModelManager.Instance.Weapon_weapon, 1000, new() { WeaponID = 1000, BulletID = 1000, ModelID = "arrow", ModelScale = 1, Speed = 16, Distance = 20, AttackSpeed = 1, DamageType = -1 });
        Row(1001, EntityType.Hero, "ranger", 500, 3600, 600);
        GameLogic.SelfAttribute.Init(false);
        Hero = Place("Game/Player/PlayerNode", Vector3.Zero).GetComponent<EntityHero>()!;
        Hero.Init(1001, 1);
        Resources.Load<GameObject>("Game/UI/MoveJoy")!.Instantiate(GameNode.m_Joy);
        GameNode.m_Camera.Size = 20;        // the whole room is in sight
        GameLogic.Release.Game.SetRoomState(RoomState.Runing);
    }

    static void Wall(float x, float z, float width, float depth, string layer = "MapOutWall") =>
        new GameObject("wall") { Layer = Physics.Layer(layer), Transform = { Position = new(x, 0, z) } }.AddComponent<BoxCollider>().Size = new(width, 4, depth);

    /// <summary>Stops shots.</summary>
    public static void Block(float x, float z) => Wall(x, z, 0.5f, 0.5f, "Bullet2Map");
    public static void Stone(float x, float z) => Wall(x, z, 1, 1, "Stone");

    static GameObject Place(string template, Vector3 at)
    {
        var o = Resources.Load<GameObject>(template)!.Instantiate(GameNode.m_Battle.Transform);
        o.Transform.Position = at;
        return o;
    }

    static void Add<T>(LocalModel<T, int> table, int id, T row) where T : LocalBean, new()
    {
        if (table.GetBeanDic().TryAdd(id, row)) table.GetAllBeans().Add(row);
    }

    static void Row(int id, EntityType type, string model, int speed, int turn, int hp)
    {
        Add(LocalModelManager.Instance.Character_Char, id, new()
        {
            CharID = id, TypeID = (int)type, ModelID = model, Speed = speed, RotateSpeed = turn, HP = hp, BodyScale = 1, BackRatio = 1, BodyAttack = 70, Skills = [], ActionSpeed = []
        });
        Add(LocalModelManager.Instance.Soldier_soldier, id, new() { CharID = id });
    }

    public EntityMonsterBase Monster(float x, float z, int hp = 300, int id = 3003, string model = "sprout")
    {
        Row(id, EntityType.Soldier, model, 200, 1000, hp);
        var monster = Place("Game/Soldier/SoldierNode" + id, new(x, 0, z)).GetComponent<EntityMonsterBase>()!;
        monster.Init(id, 1);
        return monster;
    }

    public void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            Host.Step();
            clock.updateLogic();
        }
    }
}
