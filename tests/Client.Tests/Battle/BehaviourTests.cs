using System;
using System.Linq;
using System.Numerics;
using TableTool;

/// <summary>What monsters do by themselves, in a room with stones and a pond.</summary>
public sealed class BehaviourTests : InARoom
{
    static readonly string[] room =
    [
        "...........", "...........", "...#...#...", "...........", "....~~~....", "....~~~....", "...........", "...........",
        "..#.....#..", "...........", "...........", "...........", "...........", "...........", "..........."
    ];

    /// <summary>What a monster did in a minute.</summary>
    sealed class Minute { public int Attacks, Touches; public float Walked, Far, Near = 99; }

    Minute Watch(int id, bool heroMoves, bool elite = false)
    {
        Draw(Drawn, room);
        Build(Drawn);
        EntityBase monster = null!;
        Vector3 start = Map.GetWorldPosition(5, 1);
        Map.CreateEntity(new() { entityid = id, x = start.X, y = start.Z, m_bElite = elite }, e => monster = e);
        Assert.True(monster, $"{id} has not come");
        monster.m_EntityData.CurrentHP = monster.m_EntityData.MaxHP = stage.Hero.m_EntityData.CurrentHP = stage.Hero.m_EntityData.MaxHP = 1_000_000_000;
        var seen = new Minute();
        monster.Event_OnAttack += () => seen.Attacks++;
        stage.Hero.OnHitted += (_, _, _) => seen.Touches++;
        Vector3 last = monster.position;
        for (int i = 0; i < 1200 && monster && !monster.GetIsDead(); i++)
        {
            // around the pond in twelve seconds
            if (heroMoves) stage.Hero.SetPosition(new(4.3f * MathF.Sin(i * MathF.Tau / 240), 0, 1 + 6.5f * MathF.Cos(i * MathF.Tau / 240)));
            stage.Run(0.05f);
            if (!monster) break;
            Vector3 at = monster.position;
            seen.Walked += Vector3.Distance(last, at);
            seen.Far = Math.Max(seen.Far, Vector3.Distance(start, at));
            seen.Near = Math.Min(seen.Near, Vector3.Distance(stage.Hero.position, at));
            last = at;
            Vector2Int cell = Map.GetRoomXY(at);
            if (at.Y == 0 && !monster.bFlyStone) Assert.True(Map.IsEmpty(cell), $"{monster.Name} stands in a wall at {cell.x}, {cell.y}");
            Assert.True(MathF.Abs(at.X) < 5.6f && MathF.Abs(at.Z) < 7.6f * GameLogic.RoomScaleZ, $"{monster.Name} has left the room: {at}");
        }
        return seen;
    }

    [Fact]
    public void EverybodyHasABehaviour()
    {
        foreach (Character_Char row in Tables.Character_Char.GetAllBeans().Where(row => row.TypeID is > 1 and < 40))
            Assert.True(AIBase.Create(string.IsNullOrEmpty(row.ActionAI) ? "AI" + row.CharID : row.ActionAI) != null, $"{row.CharID} has none");
    }

    /// <summary>Standing ones stay, shooters shoot, chasers come, each as its row says; and nobody ends in a wall.</summary>
    [Theory]
    [InlineData(3003, 20, 40, 0, 0)]
    [InlineData(3002, 0, 0, 60, 400)]
    public void TheyDoWhatTheyAreFor(int id, int fewest, int most, float shortest, float longest)
    {
        foreach (bool moves in new[] { false, true })
        {
            Minute seen = Watch(id, moves);
            string what = $"{id}: {seen.Attacks} attacks, {seen.Touches} touches, {seen.Walked} walked, {seen.Far} far, {seen.Near} near";
            Assert.True(seen.Attacks >= fewest && seen.Attacks <= most && seen.Walked >= shortest && seen.Walked <= longest, what);
        }
    }

    [Fact]
    public void Probe()
    {
        foreach (var row in Tables.Character_Char.GetAllBeans().Where(row => row.TypeID is > 1 and < 40).ToArray())
            foreach (bool moves in new[] { false, true })
            {
                string what;
                try { var seen = Watch(row.CharID, moves); what = $"{seen.Attacks} attacks, {seen.Touches} touches, {seen.Walked:0} walked, {seen.Far:0.0} far, {seen.Near:0.0} near"; }
                catch (Exception e) { what = e.Message.Split('\n')[0]; }
                Console.WriteLine($"{row.CharID} {moves}: {what}");
                foreach (var e in errors.Take().Distinct().Take(2)) Console.WriteLine("   " + string.Join("\n      ", e.Split('\n').Take(5)));
            }
    }
}
