using System;
using System.Collections.Generic;
using System.Linq;

namespace Server;

/// <summary>Slows down who tries again and again: after some free tries there is one more every so many seconds.</summary>
sealed class Tries(World world, string what, int free, int seconds)
{
    const int Most = 10_000, Longest = 20;

    /// <summary>When all tries of somebody are free again.</summary>
    readonly Dictionary<string, long> until = new();

    bool Has(string who) => until.GetValueOrDefault(who) > world.Clock.Now;
    public bool Allows(string who) => until.GetValueOrDefault(who) <= world.Clock.Now + (free - 1) * (long)seconds;

    /// <summary>Notes a try, and in the log that they have become too many.</summary>
    public void Count(string who)
    {
        if (until.Count >= Most)
            foreach (string old in until.Keys.Where(key => !Has(key)).ToArray()) until.Remove(old);
        until[who] = Math.Max(world.Clock.Now, until.GetValueOrDefault(who)) + seconds;
        if (!Allows(who)) world.Journal.Write($"{(who.Length > Longest ? who[..Longest] : who)} tries too many {what}");
    }

    /// <summary>It was no guess after all.</summary>
    public void Forgive(string who) => until[who] = until.GetValueOrDefault(who) - seconds;
}
