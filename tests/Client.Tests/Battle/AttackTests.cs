using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Jix.Util;

/// <summary>What a monster does to somebody who stands where it aims.</summary>
public sealed class AttackTests : InARoom
{
    /// <summary>Who has each attack of content/monsters; those above all monsters belong to nobody in particular.</summary>
    static Dictionary<int, int> Owners()
    {
        var owners = new Dictionary<int, int>();
        foreach (string file in Directory.GetFiles(Path.Combine(Project.Source, "monsters")).Where(file => !file.EndsWith("pets.txt")))
        {
            int owner = 3007, own = 0;
            foreach (string line in File.ReadLines(file))
                if (Regex.Match(line, @"^\d+ ") is { Success: true } monster) (owner, own) = (int.Parse(monster.Value), 0);
                else if (Regex.Match(line, @"^ *(attack|extra) +(\d*)") is { Success: true } attack)
                {
                    owners.TryAdd(attack.Groups[2].Value != "" ? int.Parse(attack.Groups[2].Value) : owner * 10 + own, owner);
                    if (attack.Groups[1].Value == "attack") own++;
                }
        }
        return owners;
    }

    /// <summary>How far away he stands; some scatter their shots, and need more than one try.</summary>
    static readonly float[] places = [3.5f, 1.5f, 5, 2.5f, 7, .8f];
    const int Tries = 30;

    /// <summary>From the hand and near or far, as a script lets a shot go, and out of the sky; what strikes a place, on his.</summary>
    [Fact]
    public void EveryAttackCanHurt()
    {
        Draw(Drawn, Lines(11, 15));
        EntityBase monster = null!;
        var hero = stage.Hero;
        bool hurt = false;
        hero.OnHitted += (_, change, hit) => hurt |= change < 0 && (hit.sourcetype != HitSourceType.eBody || monster.SprintWeaponID != 0);
        var harmless = new List<string>();

        bool Hurts(float far, Action attack)
        {
            GameLogic.Release.Bullet.CacheAll();
            monster.SetPosition(new(0, 0, far / 2));
            hero.SetPosition(new(0, 0, -far / 2));
            monster.m_AttackCtrl.SetRotate(180);
            hurt = false;
            attack();
            for (int i = 0; i < 30 && !hurt; i++) stage.Run(.1f);
            return hurt;
        }

        foreach (var his in Owners().GroupBy(attack => attack.Value, attack => attack.Key))
        {
            monster = Alone(his.Key, Drawn);
            if (monster is not EntityCallBase scripted) continue;
            scripted.GetAI()?.DeInit();
            hero.m_EntityData.UpdateDizzy(1);        // he would shoot it
            foreach (int weapon in his)
            {
                var row = Tables.Weapon_weapon.GetBeanById(weapon)!;
                bool calls = row.Attack <= 1, strikes = row.Speed <= 1;
                if (!calls && !Enumerable.Range(0, Tries).Any(i => Hurts(places[i % places.Length], () => new EntityAttack().Init(monster, weapon, true))
                    || i == 1 && (Hurts(3, () => monster.Shoot(weapon, strikes ? hero.position : monster.position + Vector3.UnitY * .5f, 180))
                        || Hurts(3, () => GameLogic.Release.Bullet.CreateSlopeBullet(monster, weapon, hero.position + Vector3.UnitY * 20, hero.position)))))
                    harmless.Add($"{weapon} of {his.Key}");
            }
            hero.m_EntityData.UpdateDizzy(-1);
        }
        Assert.True(harmless.Count == 0, "these never hurt anybody: " + string.Join(", ", harmless));
    }

    /// <summary>Also when he stands neither in its row nor in its column, and the shot flies in waves, in a circle or ever slower.</summary>
    [Theory]
    [InlineData(3034), InlineData(3068), InlineData(3047), InlineData(3082)]
    public void ItHitsWhoStandsAside(int shooter)
    {
        Draw(Drawn, Lines(11, 15));
        var monster = (EntityCallBase)Alone(shooter, Drawn);
        monster.GetAI()?.DeInit();
        stage.Hero.m_EntityData.UpdateDizzy(1);
        bool hurt = false;
        stage.Hero.OnHitted += (_, change, _) => hurt |= change < 0;
        monster.SetPosition(new(-4, 0, 5));
        stage.Hero.SetPosition(new(4, 0, -5));
        monster.m_AttackCtrl.SetRotate(Utils.getAngle(stage.Hero.position - monster.position));
        new EntityAttack().Init(monster, monster.m_Data.WeaponID, true);
        stage.Run(4);
        Assert.True(hurt);
    }

    /// <summary>Where its marks lie the shots fly: no blow moves it off them, and a stun takes them away.</summary>
    [Fact]
    public void ItStandsByItsMarks()
    {
        Draw(Drawn, Lines(11, 15));
        var puffcap = (EntityCallBase)Alone(3012, Drawn);
        puffcap.GetAI()?.DeInit();
        stage.Run(1.5f);
        int Marks() => puffcap.GetComponentsInChildren<BulletRedLineCtrl>().Count();
        float Pushed()
        {
            var from = puffcap.position;
            puffcap.SetHitted(new() { backtatio = 1 });
            stage.Run(.2f);
            return Vector3.Distance(from, puffcap.position);
        }
        Assert.InRange(Pushed(), .1f, 3);
        new EntityAttack().Init(puffcap, puffcap.m_Data.WeaponID, true);
        stage.Run(.1f);
        Assert.Equal(6, Marks());
        Assert.Equal(0, Pushed());
        puffcap.m_EntityData.UpdateDizzy(1);
        stage.Run(.1f);
        Assert.Equal(0, Marks());
        puffcap.m_EntityData.UpdateDizzy(-1);
        Assert.InRange(Pushed(), .1f, 3);
    }

    /// <summary>From when it holds still there is time to see that, and to step aside. A dash is one blow, whatever it throws as it lands.</summary>
    [Theory]
    [InlineData(52060, .5f, 0), InlineData(5090, 0, 1), InlineData(8076, 0, 1)]
    public void OneStepsOutOfALane(int weapon, float still, int blows)
    {
        const float Sees = .4f;
        Draw(Drawn, Lines(11, 15));
        var monster = (EntityCallBase)Alone(5206, Drawn);
        while (monster.IsComing) stage.Run(.1f);
        monster.GetAI()?.DeInit();
        stage.Hero.m_EntityData.UpdateDizzy(1);
        int hurt = 0;
        stage.Hero.OnHitted += (_, change, _) => hurt += change < 0 ? 1 : 0;

        int Stands(bool steps)
        {
            GameLogic.Release.Bullet.CacheAll();
            monster.SetPosition(new(0, 0, 3));
            stage.Hero.SetPosition(new(0, 0, -1));
            monster.m_AttackCtrl.SetRotate(180);
            stage.Run(1.5f);        // it has touched nobody lately
            hurt = 0;
            new EntityAttack().Init(monster, weapon, true);
            stage.Run(still + Sees);
            if (steps) stage.Hero.SetPosition(new(2.5f, 0, -1));
            stage.Run(.8f);
            return hurt;
        }

        Assert.Equal(0, Stands(true));
        int stays = Stands(false);
        Assert.True(blows == 0 ? stays > 0 : stays == blows, $"{stays} blows");
    }
}
