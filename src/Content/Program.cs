using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;

namespace Compiler;

/// <summary>Compiles everything that designers edit into the folder that the game loads.</summary>
public static class Program
{
    static int Main(string[] args)
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        if (args is ["seal", var sealedPackage, .. var address])
        {
            Updates.Seal(sealedPackage, string.Concat(address));
            return 0;
        }
        if (args is ["split", var small, var offered])
        {
            Console.WriteLine(Updates.Split(small, offered));
            return 0;
        }
        if (args is ["pack", var newer, var package, var updates])
            try
            {
                Console.WriteLine(Updates.Pack(newer, package, updates));
                return 0;
            }
            catch (Mistake mistake)
            {
                Console.Error.WriteLine(mistake.Message);
                return 1;
            }
        if (args.Length == 3 && args[0] == "monsters")
        {
            Monsters.Print(args[1], args[2]);
            return 0;
        }
        if (args is ["listen", var recipes, var built])
        {
            var rules = Synth.Critic.Listen(recipes, built);
            foreach (var (_, rule, broken) in rules) Console.WriteLine($"{(broken.Count == 0 ? "ok  " : "    ")}{rule}{(broken.Count == 0 ? "" : ": ")}{string.Join("; ", broken)}");
            return rules.Exists(r => r.Broken.Count > 0) ? 1 : 0;
        }
        if (args.Length == 2 && args[0] == "unused")
        {
            foreach (var (kind, names) in TableCheck.Unused(args[1])) Console.WriteLine($"{kind} ({names.Count()}): {string.Join(' ', names)}\n");
            return 0;
        }
        if (args.Length != 2)
        {
            Console.Error.WriteLine("""
                Content content build/content               compiles what has changed
                Content pack build/content PACKAGE/content UPDATES    packs what players of a package lack, for the server to offer
                Content split PACKAGE/content UPDATES                 makes a package small: later music comes while it is played
                Content seal PACKAGE/content http://HOST:PORT         tells a package where its updates come from, and whose they are
                Content listen content build/content        measures all sounds and music against what a good mix needs
                Content monsters content chapter1           prints a chapter's monsters side by side, or those with a word, a body, a part of a name
                Content unused content                      tells which scripts no row names, and which columns no row fills
                """);
            return 2;
        }
        var clock = Stopwatch.StartNew();
        var (ran, mistakes) = Build.Run(Steps, args[0], args[1]);
        if (mistakes.Count == 0) Manifests.Write(args[1]);
        foreach (string mistake in mistakes) Console.Error.WriteLine(mistake);
        if (ran > 0) Console.WriteLine($"content: {ran} steps in {clock.Elapsed.TotalSeconds:F1} s{(mistakes.Count > 0 ? $", {mistakes.Count} mistakes" : "")}");
        return mistakes.Count > 0 ? 1 : 0;
    }

    /// <summary>What there is to build, kind by kind.</summary>
    public static readonly Func<string, IEnumerable<Job>>[] Steps =
        [Atlases.Jobs, Sounds.Jobs, BattleSprites.Jobs, WorldJobs.Bodies, WorldJobs.Clips, TemplateJobs.Jobs, Monsters.Templates, TableJobs.Jobs, TableSprites.Jobs, SpriteList.Jobs, ScriptJobs.Jobs, Copies.Jobs];
}
