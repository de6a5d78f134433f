using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Everybody there is, one after the other, under every buff and effect: no fault, no locked room, and nothing stays behind.</summary>
public sealed class SoakTests : InARoom
{
    static readonly bool thorough = Environment.GetEnvironmentVariable("VODRA_TEST") == "long";

    /// <summary>What can be seen or touched beside the room and the hero.</summary>
    IEnumerable<string> Left() => GameObject.FindComponents<Component>()
        .Where(c => c is Renderer or Collider && c.Enabled && c.GameObject.ActiveInHierarchy && !Below(c, shown!) && !Below(c, stage.Hero.GameObject)).Select(c => c.Name).Distinct();

    static bool Below(Component c, GameObject top)
    {
        for (Transform? t = c.Transform; t != null; t = t.Parent) if (t == top.Transform) return true;
        return false;
    }

    [Fact]
    public void EverybodyComesAndGoes()
    {
        int[] buffs = [.. Tables.Buff_alone.GetAllBeans().Select(b => b.BuffID)], effects = [.. Tables.Fx_fx.GetAllBeans().Select(f => f.FxID)];
        int buff = 0, effect = 0;
        var faults = new List<string>();
        var played = new List<GameObject?>();
        foreach (var row in Tables.Character_Char.GetAllBeans().Where(r => r.TypeID is > 1 and < 40).ToArray())
            foreach (bool elite in new[] { false, true })
            {
                var monster = Alone(row.CharID, 1005, elite);
                for (int i = 0; i < (thorough ? 60 : 10) && monster; i++)
                {
                    if (i is 4 or 6) monster.m_EntityData.UpdateDizzy(i == 4 ? 1 : -1);
                    GameLogic.SendBuff(i % 2 == 0 ? monster : stage.Hero, monster, buffs[buff++ % buffs.Length], 1, 0);
                    for (int n = 0; n < 3; n++)
                    {
                        var shown = GameLogic.PlayEffect(effects[effect++ % effects.Length], stage.Hero.position);
                        // areas hurt in somebody's name
                        if (shown != null && shown.GetComponentInChildren<SkillAloneAttrGoodBase>() != null) GameLogic.EffectCache(shown);
                        else played.Add(shown);
                    }
                    stage.Run(1);
                }
                for (int i = 0; i < 20 && (i == 0 || Monsters.Any(m => !m.GetIsDead())); i++)
                {
                    foreach (var one in Monsters.ToArray()) if (!one.GetIsDead()) Kill(one);
                    stage.Run(1);
                }
                string name = $"{row.CharID}{(elite ? " elite" : "")}";
                if (!Map.gotonextdoor_canopen() && GameLogic.Release.Entity.GetActiveEntityCount() > 0) faults.Add($"{name} locks the room");
                foreach (string error in errors.Take()) faults.Add($"{name}: {error}");
                foreach (var shown in played) if (shown) GameLogic.EffectCache(shown);
                played.Clear();
                stage.Run(10);
                faults.AddRange(Left().Select(what => $"{name} leaves {what}"));
            }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }
}
