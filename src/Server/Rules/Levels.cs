using System;
using TableTool;

namespace Server;

sealed partial class Player
{
    /// <summary>All experience comes here: new levels pay their rewards, and stop short of a level that no table knows.</summary>
    public void Gain(long experience)
    {
        if (experience <= 0) return;
        hasExperience = true;
        experience += Character.Exp;
        while (Tables.Character_Level.GetBeanById(Character.Level) is { Exp: > 0 } row && experience >= row.Exp)
        {
            if (Tables.Character_Level.GetBeanById(Character.Level + 1) is not { } next)
            {
                experience = row.Exp - 1;
                break;
            }
            experience -= row.Exp;
            Character.Level++;
            foreach (string text in next.Rewards) Reward(Drop_DropModel.GetDropData(text));
        }
        Character.Exp = (int)Math.Min(experience, int.MaxValue);
    }

    public void SetLevel(int level) => (Character.Level, Character.Exp, hasExperience) = (level, 0, true);
}
