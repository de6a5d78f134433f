using System;
using System.Collections.Generic;
using ClientLogic.NetPacket;
using ClientNet.Network;

namespace Server;

/// <summary>Ends a request: everything stands as before it, and the client hears the reason.</summary>
sealed class Refusal(GameError reason = GameError.ERR_INVALID_ARG, int about = 0) : Exception
{
    public readonly GameError Reason = reason;
    /// <summary>What the reason speaks of: the slot of a currency.</summary>
    public readonly int About = about;
}

/// <summary>What a client asks for. Nothing in it is to be trusted.</summary>
sealed class Request(IPacket body)
{
    /// <summary>Nobody has asked.</summary>
    public static readonly Request None = new(null!);

    readonly PDWorldCommand? command = body as PDWorldCommand;
    List<Action>? always, refused;
    List<int>? flights;

    public override string ToString() => command == null ? body.GetType().Name : $"command {command.Cmd}/{command.Args[0]}";
    public T Body<T>() => (T)body;
    public int Command => command!.Cmd;
    public string Text => command!.StrArg.GetString();

    /// <summary>A number of the command; -1 when it was not sent. More than 32 bits are refused.</summary>
    public int this[int slot] => Long(slot) is >= int.MinValue and <= int.MaxValue and var number ? (int)number : throw new Refusal();
    public long Long(int slot) => command!.Args[slot];

    /// <summary>Told after a refusal too: the client has changed something on its side, or waits.</summary>
    public void Always(Action tell) => (always ??= new()).Add(tell);

    /// <summary>Told after a refusal only.</summary>
    public void IfRefused(Action tell) => (refused ??= new()).Add(tell);

    /// <summary>The client has queued coins for these currencies; a refusal tells their amounts, or all later coins would wait.</summary>
    public void Flies(int slot) => (flights ??= new()).Add(slot);

    public void TellAlways() => always?.ForEach(tell => tell());
    public void TellRefused() => refused?.ForEach(tell => tell());
    public IReadOnlyList<int> Flights => flights ?? [];
}
