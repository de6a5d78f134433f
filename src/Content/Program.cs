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
        try
        {
            switch (args)
            {
                case ["seal", var package, .. var address]: Updates.Seal(package, string.Concat(address)); return 0;
                case ["split", var package, var updates]: Console.WriteLine(Updates.Split(package, updates)); return 0;
                case ["pack", var built, var package, var updates]: Console.WriteLine(Updates.Pack(built, package, updates)); return 0;
                case ["program", var offer]: Console.WriteLine(Updates.Program(offer)); return 0;
                case ["monsters", var content, var word]: Monsters.Print(content, word); return 0;
                case ["listen", var content, var built]: return Listen(content, built);
                case ["unused", var content]: PrintUnused(content); return 0;
                case [var content, var target]: return Compile(content, target);
            }
        }
        catch (Mistake mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            return 1;
        }
        Console.Error.WriteLine("""
            Content content build/content               compiles what has changed
            Content pack build/content PACKAGE/content UPDATES    packs what players of a package lack, for the server to offer
            Content split PACKAGE/content UPDATES                 makes a package small: later music comes while it is played
            Content seal PACKAGE/content http://HOST:PORT         tells a package where its updates come from, and whose they are; only HOST: its players meet there, too
            Content program "1.1.0|https://WHERE|WHAT IS NEW"     signs what leads players to a new program
            Content listen content build/content        measures all sounds and music against what a good mix needs
            Content monsters content chapter1           prints a chapter's monsters side by side, or those with a word, a body, a part of a name
            Content unused content                      tells which scripts no row names, and which columns no row fills
            """);
        return 2;
    }

    static int Compile(string content, string target)
    {
        var clock = Stopwatch.StartNew();
        var (ran, mistakes) = Build.Run(Steps, content, target);
        if (mistakes.Count == 0) Manifests.Write(target);
        foreach (string mistake in mistakes) Console.Error.WriteLine(mistake);
        if (ran > 0) Console.WriteLine($"content: {ran} steps in {clock.Elapsed.TotalSeconds:F1} s{(mistakes.Count > 0 ? $", {mistakes.Count} mistakes" : "")}");
        return mistakes.Count > 0 ? 1 : 0;
    }

    static int Listen(string content, string built)
    {
        var rules = Synth.Critic.Listen(content, built);
        foreach (var (_, rule, broken) in rules) Console.WriteLine($"{(broken.Count == 0 ? "ok  " : "    ")}{rule}{(broken.Count == 0 ? "" : ": ")}{string.Join("; ", broken)}");
        return rules.Exists(r => r.Broken.Count > 0) ? 1 : 0;
    }

    static void PrintUnused(string content)
    {
        foreach (var (kind, names) in TableCheck.Unused(content)) Console.WriteLine($"{kind} ({names.Count()}): {string.Join(' ', names)}\n");
    }

    /// <summary>What there is to build, kind by kind; music, which takes longest, at the end.</summary>
    public static readonly Func<string, IEnumerable<Job>>[] Steps =
        [Atlases.Jobs, Atlases.Icons, BattleSprites.Jobs, WorldJobs.Bodies, WorldJobs.Clips, TemplateJobs.Jobs, Monsters.Templates, TableJobs.Jobs, TableSprites.Jobs, SpriteList.Jobs, ScriptJobs.Jobs, Copies.Jobs, Sounds.Jobs];
}
