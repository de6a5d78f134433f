using System.IO;
using System.Numerics;
using BenchmarkDotNet.Attributes;
using TableTool;

/// <summary>A tenth of a second of a battle with 60 monsters: four frames, one of them with a logic step. Less than 6.6 ms is the aim.</summary>
[MemoryDiagnoser]
public class BattleBenchmark
{
    const int Monsters = 60, Shot = 1;
    readonly LockStepLogic clock = new();
    internal IWindow? Window;

    [Params(0, 125, 250, 500, 1000)] public int Bullets;

    [GlobalSetup]
    public void Fill()
    {
        Host.Start(typeof(GameLogic).Assembly, Project.Content, Directory.CreateTempSubdirectory("benchmark").FullName, Window);
        GameTable.Instance.CacheConfig(null);
        var holder = new GameObject("holder");
        holder.AddComponent<HoldManager>();
        holder.AddComponent<ReleaseManager>();
        GameLogic.SetInGame(true);
        GameLogic.SetPauseDmg(true);
        GameLogic.SelfAttribute.Init(false);
        // as in a room, where cells are longer than wide
        var room = new GameObject("room").Transform;
        room.LocalScale = new(1, 1, GameLogic.RoomScaleZ);
        foreach (var (x, z, width, depth) in new[] { (0, 9, 25, 1), (0, -9, 25, 1), (12, 0, 1, 19), (-12, 0, 1, 19) })
        {
            var wall = new GameObject("wall", room) { Layer = LayerManager.MapOutWall };
            wall.Transform.LocalPosition = new(x, 0, z);
            wall.Transform.LocalScale = Vector3.One;
            wall.AddComponent<BoxCollider>().Size = new(width, 4, depth);
        }

        var hero = Place("Game/Player/PlayerNode", default).GetComponent<EntityHero>()!;
        hero.Init(1001, 1);
        hero.m_AttackCtrl.SetCanAttack(false);
        hero.m_EntityData.Modify_Invincible(true);
        EntityBase monster = hero;
        for (int i = 0; i < Monsters; i++)
        {
            monster = Place("Game/Soldier/SoldierNode3011", new(i % 10 * 2 - 9, 0, i / 10 * 3 - 8)).GetComponent<EntityMonsterBase>()!;
            monster.Init(3011, 1);
        }

        // they rebound for ever and go through the hero, so their number stays
        var shots = LocalModelManager.Instance.Weapon_weapon;
        shots.GetBeanDic()[Shot] = new()
        {
            WeaponID = Shot, BulletID = Shot, ModelID = "shot", ModelScale = 1, Speed = 6, Distance = float.MaxValue, AttackSpeed = 1, DamageType = -1,
            bThroughEntity = true, Attributes = ["ReboundWall + 1", "ReboundWallMin + 1000000000", "ReboundWallMax + 1000000000"],
        };
        GameLogic.Release.Game.SetRoomState(RoomState.Runing);
        for (int i = 0; i < Bullets; i++) GameLogic.Release.Bullet.CreateBullet(monster, Shot, new(i % 20 - 9.5f, .5f, i / 20 % 18 - 8.5f), i * 77.3f);
        for (int i = 0; i < 100; i++) Frames();
    }

    static GameObject Place(string template, Vector3 at)
    {
        var o = Resources.Load<GameObject>(template)!.Instantiate(GameNode.m_Battle.Transform);
        o.Transform.Position = at;
        return o;
    }

    [Benchmark]
    public void Frames()
    {
        for (int i = 0; i < 4; i++) Frame();
    }

    internal void Frame()
    {
        Host.Step();
        clock.updateLogic();
    }
}
