using System;
using System.Linq;
using System.Numerics;

/// <summary>Who finds whom. The hero stands in the middle; a to e are monsters, in order of registration.</summary>
public class TargetTests
{
    readonly Stage stage = new();
    static EntityManager All => GameLogic.Release.Entity;

    [Theory]
    [InlineData("a 2,0; b -2,0", "", "a")]                      // of equal distances the first
    [InlineData("a 4,0; b 2,0", "", "b")]
    [InlineData("a 2,0; b 4,0", "a dead", "b")]
    [InlineData("a 2,0; b 4,0", "a hidden", "b")]
    [InlineData("a 2,0; b 4,0", "a below", "b")]
    [InlineData("a 2,0; b 4,0", "a unseen", "b")]
    [InlineData("a 2,0; b 0,4", "a walled", "b")]
    [InlineData("a 2,0", "a walled", "a")]                      // better than nobody
    [InlineData("a 5,6.5", "", "a")]
    [InlineData("a 5,6.5", "a far", "")]
    public void TheHeroAimsAt(string monsters, string change, string expected)
    {
        var all = monsters.Split("; ").Select(m => m.Split(' ', ',')).ToDictionary(m => m[0], m => stage.Monster(float.Parse(m[1]), float.Parse(m[2])));
        foreach (var m in all.Values) m.m_Body.SetIsVislble(true);
        if (change != "")
        {
            var m = all[change[..1]];
            switch (change[2..])
            {
                case "dead": m.m_EntityData.CurrentHP = 0; break;
                case "hidden": m.ShowMesh(false); break;
                case "below": m.SetPosition(m.position with { Y = -2 }); break;
                case "unseen": m.m_Body.SetIsVislble(false); break;
                case "walled": Stage.Block(1, 0); break;
                case "far": m.SetPosition(new(0, 0, 10.1f)); break;
            }
        }
        var found = All.FindTargetInCamera(stage.Hero);
        Assert.Equal(expected, found == null ? "" : all.First(m => m.Value == found).Key);
    }

    /// <summary>Whoever rolls round him is shot at as often as who stands.</summary>
    [Fact]
    public void HeKeepsUpWithWhoIsQuick()
    {
        var monster = stage.Monster(0, 2);
        monster.m_EntityData.UpdateDizzy(1);
        monster.m_EntityData.Modify_Invincible(true);
        int shots = 0;
        stage.Hero.m_Weapon!.OnAttackEndStartAction += () => shots++;

        int In(float seconds, float turns)
        {
            shots = 0;
            for (float t = 0; t < seconds; t += 1 / 60f)
            {
                monster.SetPosition(2 * new Vector3(MathF.Sin(MathF.Tau * turns * t), 0, MathF.Cos(MathF.Tau * turns * t)));
                stage.Run(1 / 60f);
            }
            return shots;
        }

        In(1, 0);       // he turns to it
        int stands = In(6, 0);
        Assert.True(stands > 3);
        Assert.InRange(In(6, .5f), stands - 1, stands + 1);
    }

    /// <summary>Whoever stands idle is shown how far his shots fly, also when those who are left are out of sight.</summary>
    [Theory]
    [InlineData(7, 20, false)]
    [InlineData(11, 20, true)]
    [InlineData(11, 4, true)]
    public void TheFloorTellsThatAllAreTooFar(float away, float picture, bool told)
    {
        GameNode.m_Camera.Size = picture;
        stage.Monster(0, away);
        stage.Run(1);
        Assert.Equal(told, GameObject.FindComponents<Effects.Reach>().Any(line => line.GameObject.ActiveInHierarchy));
    }

    [Fact]
    public void FamiliesAndTeamsCount()
    {
        var (a, b, c) = (stage.Monster(0, 3), stage.Monster(0, 4), stage.Monster(0, -5));
        b.SetParent(a);
        Assert.Equal(stage.Hero, b.m_HatredTarget);
        Assert.Equal(c, All.GetNearEntity(b, 100, true));                // neither itself nor who called it
        Assert.Equal(a, All.GetNearTarget(stage.Hero, false, null));
        Assert.Equal(b, All.GetNearTarget(stage.Hero, false, a));
        Assert.Equal(new EntityBase[] { a, b }, All.GetSectorEntities(stage.Hero, 10, 350, 20, false));
        Assert.Equal(2, All.GetRoundSelfEntities(stage.Hero, 4.5f, false).Count);
        Assert.Null(All.FindCanAttackRandom(b));                         // the hero's body is never in view by itself
        c.SetParent(stage.Hero);
        Assert.True(c.IsSelf);
        Assert.Equal(2, All.GetActiveEntityCount());
        All.KillAllMonster();
        Assert.Equal((true, true, false), (a.GetIsDead(), b.GetIsDead(), c.GetIsDead()));
    }
}
