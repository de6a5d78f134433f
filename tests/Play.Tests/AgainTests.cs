/*
 * Restarts the running game in various states and checks that the player comes back to a clean and
 * unchanged one. A Visitor plays the part of the user: he enters, waits for windows, taps and lets
 * time run. Ask boils what is open and shown down to a string, so that rounds can be compared,
 * while LogInElsewhere speaks to the local server over a socket of its own. The tests share the
 * game's static state, so what they hook into it is taken out again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using ClientLogic.NetPacket;
using ClientNet.Common;
using ClientNet.Network;
using Com.Core;

/// <summary>The running program starts anew, with other content or for somebody else: nothing of what was open is left.</summary>
[Collection(VisitsLast.Visits)]
public sealed class AgainTests
{
    /// <summary>
    /// Filled by Ask and read by its caller afterwards, so it holds the windows of the latest
    /// question.
    /// </summary>
    static List<WindowID> counted = [];

    /// <summary>What counts as open once a question is asked, and whether that can be seen.</summary>
    static string Ask()
    {
        // The list is copied, so later openings and closings do not change what was counted.
        void Note(WindowID id, List<WindowID> open) => counted = [.. open];
        WindowUI.OnInGameWindowOpen += Note;
        WindowUI.ShowPopWindowUI("?", "Is it there?", null);
        // Taken off before time runs on, so windows that open later do not overwrite the count.
        WindowUI.OnInGameWindowOpen -= Note;
        Visitor.Run(1);
        string seen = $"{string.Join(' ', counted)} {Visitor.Sees("Is it there?")}";
        WindowUI.CloseWindow(WindowID.WindowID_PopWindow);
        Visitor.Run(1);
        return seen + string.Concat(Host.Visible.OfType<Text>().Where(t => t.Name.StartsWith("Text_Gold") || t.Name.StartsWith("Text_Diamond")).Select(t => " " + t.Value));
    }

    /// <summary>Another game logs in with the same name.</summary>
    static void LogInElsewhere(string name, string password)
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        socket.Connect(IPAddress.Loopback, LocalServer.Own!.Ports["game"]);
        var (parser, bytes) = (new PacketParseBuffer(), new byte[1 << 16]);
        void Send<T>(GAME_PACKET_LIST id, Action<T>? fill = null) where T : IPacket
        {
            var packet = PacketPool.GetSingleton().NewPacket((ushort)id)!;
            fill?.Invoke((T)packet.Data);
            socket.Send(bytes, PacketPacker.GetSingleton().Pack(bytes, packet), SocketFlags.None);
        }
        // Reads from the socket until a packet of the wanted type turns up; packets of other types
        // before it are dropped.
        T Hear<T>() where T : class, IPacket
        {
            while (true)
            {
                for (Packet? packet; (packet = parser.Next()) != null;) if (packet.Data is T found) return found;
                parser.Write(bytes.AsSpan(0, socket.Receive(bytes)));
            }
        }
        Send<PDClientRegister>(GAME_PACKET_LIST.PE_REGISTER_CG);
        // Registering has to come first: its answer carries a number whose checksum, over its four
        // bytes, the login must send back.
        int challenge = Hear<PDClientRegisterResult>().RandValid;
        Send<PDAccountReLogin>(GAME_PACKET_LIST.PE_ACCOUNT_RE_LOGIN_CS, b =>
        {
            b.Account.SetString(name);
            b.EncPwd.CopyFrom(EncryptAPI.EncPassword(password));
            b.PacketCRC = PacketPool.GetSingleton().GetClientPacketCRC();
            b.RandValid = (int)EncryptAPI.CRC(BitConverter.GetBytes(challenge), 4);
        });
        Assert.Equal(0, Hear<PDAccountLoginResult>().Result);
    }

    [Fact]
    public void WhoPlaysElsewhereLearnsIt()
    {
        // Declared before the visitor and so disposed after him, which keeps it in place while he
        // leaves.
        using var errors = new Errors();
        using var visitor = new Visitor();
        Visitor.Enter("ann", "secret");
        Visitor.Arrive();
        GameLogic.Hold.Guide.ShowGuideChat(15, true, 4, 5);      // somebody is about to ask for his name
        LogInElsewhere("ann", "secret");
        Visitor.Until(WindowID.WindowID_Account);
        Assert.True(Visitor.Sees("somewhere else"));
        Visitor.Run(10);
        Assert.Equal([WindowID.WindowID_Account], Enum.GetValues<WindowID>().Where(WindowUI.IsWindowOpened));        // it does not fight for the account
        Facade.PanelMgr.UpdateTips.UpdateBtn.Clicked!();
        Visitor.Enter("ann", "secret");
        Visitor.Arrive();
    }

    /// <summary>One file after the other breaks in twenty places: he reads what there is to know, and has what he had.</summary>
    [Fact, Trait("Speed", "slow")]
    public void AnyFileMayBreak()
    {
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        visitor.Gift("3:777");
        string data = Application.DataFolder;
        // Read after the gift and before the first restart; this is the amount that has to survive
        // the damage to the files.
        long gold = LocalSave.Instance.GetGold();
        visitor.Return();
        // A fixed seed gives the same sequence of random numbers in each run.
        var random = new Random(1);
        var told = new HashSet<string>();
        // Confirms a notice whenever one is showing, so that the restart can go on, and keeps its
        // text for the check at the end.
        Visitor.Watch = () =>
        {
            if (!Facade.PanelMgr || !Facade.PanelMgr.UpdateTips.isRender) return;
            told.Add(Facade.PanelMgr.UpdateTips.ContentText.Value);
            Facade.PanelMgr.UpdateTips.UpdateBtn.Clicked!();
        };
        try
        {
            foreach (string file in Directory.GetFiles(data, "*", SearchOption.AllDirectories))
            {
                // The damage is done during the return, between the program's end and its new
                // start. The list of files was made beforehand, so one may have vanished by its
                // turn.
                visitor.Return(meanwhile: () =>
                {
                    if (!File.Exists(file) || Path.GetFileName(file) == "lock") return;      // that one this program holds itself
                    byte[] bytes = File.ReadAllBytes(file);
                    // Flips one random bit up to twenty times; hits may coincide, and an empty
                    // file stays as it is.
                    for (int i = 0; i < 20 && bytes.Length > 0; i++) bytes[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
                    File.WriteAllBytes(file, bytes);
                });
                visitor.Settle();
                // The file's name is on both sides, so a failure tells which file cost him his
                // gold.
                Assert.Equal((file, gold), (file, LocalSave.Instance.GetGold()));
            }
        }
        finally { Visitor.Watch = null; }
        // At least one notice must have spoken of damage, or the loop would have proved little.
        Assert.Contains(told, text => text.Contains("was damaged"));
    }

    [Fact]
    public void NothingIsLeftOpen()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(level: 6);
        string? fresh = null;
        // The first two rounds open nothing beforehand: one sets the measure and the other shows
        // that a plain restart repeats it.
        foreach (string where in (string[])["the camp", "the camp again", "a question", "a shelf of the shop", "waiting", "a run"])
        {
            if (where == "a question") WindowUI.ShowPopWindowUI("?", "Leave?", null);
            if (where == "a shelf of the shop") WindowUI.ShowShopSingle(ShopSingleProxy.SingleType.eGold, null);
            if (where == "waiting") WindowUI.ShowNetDoing(true, NetDoingType.netdoing_http);
            if (where == "a run") Visitor.Play();
            Visitor.Run(1);
            Facade.GameMgr.ReStart();
            Visitor.Run(.1f);
            Visitor.Until(WindowID.WindowID_Account);
            Visitor.Run(1);
            Visitor.Enter();
            if (where == "a run")
            {
                Visitor.Until(WindowID.WindowID_CheckBattleIn);     // it can go on
                WindowUI.CloseWindow(WindowID.WindowID_CheckBattleIn);
                // The unfinished run is dropped, so that this round ends in the camp like the
                // others.
                LocalSave.Instance.BattleIn_DeInit();
            }
            Visitor.Arrive();
            string now = Ask();
            // No window may be counted twice, as would happen if one from before the restart were
            // still listed.
            Assert.Equal(counted.Distinct(), counted);
            // The first round stores its own result in fresh and so equals itself; later rounds
            // are held against it. The round's name is there for the message.
            Assert.Equal((where, fresh ??= now), (where, now));
        }
    }
}
