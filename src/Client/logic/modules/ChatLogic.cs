using System.Collections.Generic;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Base;
using ClientNet.Common.Collection;

namespace ClientLogic.Logic;

public enum CHAT_TYPE : byte
{
    CHAT_AREA, CHAT_TEAM, CHAT_WORLD, CHAT_SYSTEM, CHAT_HORN, CHAT_GUILD, CHAT_GROUP, CHAT_CAMP, CHAT_TEAM2, CHAT_ONE_TO_ONE, CHAT_VOICE_LIVE, CHAT_NUM,
}

/// <summary>Messages by channel, and the items that they link to for a while. This game has nobody to talk to: no message arrives.</summary>
public sealed class ChatLogic(LogicClient client) : ClientLogicBase(client)
{
    const int MostMessages = 40;
    const uint ItemsLast = 600000;

    // made when first asked for; the last one holds all channels' messages
    readonly CustomArray<PDChat>?[] lists = new CustomArray<PDChat>?[(int)CHAT_TYPE.CHAT_NUM + 1];
    readonly Dictionary<ulong, DItem> m_ChatItemList = new();
    readonly List<DItem> m_ChatItemBox = new();
    readonly TickTimer m_ChatItemTimeout = new();

    public static int GetLogicType() => 1;

    public CustomArray<PDChat>? GetChatList(byte chat_type) => chat_type < (byte)CHAT_TYPE.CHAT_NUM ? List(chat_type) : null;
    public CustomArray<PDChat> GetChatList() => List((int)CHAT_TYPE.CHAT_NUM);
    CustomArray<PDChat> List(int index) => lists[index] ??= new(MostMessages);

    /// <summary>The message of that number, or the list's empty one.</summary>
    public PDChat? GetChat(int index) => index == -1 ? null : GetChatList().FindItem(new PDChat { Index = index });

    public List<DItem> GetChatItemBox() => m_ChatItemBox;
    public DItem? GetChatItemByIndex(uint box_idx) => box_idx < m_ChatItemBox.Count ? m_ChatItemBox[(int)box_idx] : null;

    /// <summary>Takes out every message that contains the text.</summary>
    public void RemoveMsg(string msg)
    {
        foreach (var list in lists)
        {
            for (var i = list?.GetSize() - 1; i >= 0; i--)
                if (list![i.Value].GetMsg() is { Length: > 0 } text && text.Contains(msg)) list.Remove(i.Value);
            list?.Shrink();
        }
    }

    /// <summary>Without a name the player speaks under the own one.</summary>
    public void OnChat_Request(byte chat_type, string chat_msg, long target_guid, string char_name, string target_name)
    {
        var player = GetMainPlayer();
        Send<PDChat2>(GAME_PACKET_LIST.PE_CHAT2_CS, body =>
        {
            body.ChatType = chat_type;
            body.CharName.SetString(char_name == "" ? player.GetName() : char_name);
            body.TargetCharName.SetString(target_name);
            body.SetMsg(chat_msg);
            (body.TargetCharGUID, body.OwnerCharGUID) = (target_guid, player.GetCharGUID());
            (body.CharLevel, body.WorldID) = (player.GetLevel(), player.GetLocalWorldID());
        });
    }

    public override void HeartBeat(uint tick)
    {
        if (!m_ChatItemTimeout.IsTimeout(tick, ItemsLast, true)) return;
        m_ChatItemBox.Clear();
        m_ChatItemList.Clear();
    }

    public override void CleanUp() { foreach (var list in lists) list?.CleanUp(); }
    public override void OnLeaveScene(int flag) { if (flag == 1) CleanUp(); }
}
