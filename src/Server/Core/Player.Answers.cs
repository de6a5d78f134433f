using System;
using System.Collections.Generic;
using ClientLogic.NetPacket;
using ClientNet.Network;

namespace Server;

// What a request is answered with. The client needs it in this order: items taken and given, the notice of a prize, currencies, experience,
// last the answer that redraws its window.
sealed partial class Player
{
    readonly Frames items = new(), notices = new(), last = new();
    readonly List<int> prices = new(), rewards = new();
    bool hasExperience;

    public bool HasAnswers => hasExperience || prices.Count + rewards.Count > 0 || !(items.IsEmpty && notices.IsEmpty && last.IsEmpty);

    public void Answer(Reply reply, params ReadOnlySpan<long> slots) => last.Answer(reply, slots);
    public void Answer(Reply reply, string text) => last.Answer(reply, [], text);
    public void Tell<T>(PacketId id, Action<T>? fill = null) where T : IPacket => last.Add(id, fill);
    public void Notice(Action<PDItemRewardNoticeResult> fill) => notices.Add(PacketId.PE_ITEM_REWARD_NOTICE_RESULT_SC, fill);

    /// <summary>What has just been won, for a window that shows it.</summary>
    public void Notice(List<ItemRewardNotice> won)
    {
        const int begins = 0, more = 1, last = 2, most = 10;
        Notice(b => b.NoticeState = begins);
        for (int at = 0; at < Math.Max(1, won.Count); at += most)
        {
            var part = won.GetRange(at, Math.Min(most, won.Count - at));
            Notice(b =>
            {
                b.NoticeState = (byte)(at + most < won.Count ? more : last);
                foreach (var one in part) b.ItemList.Add(one);
            });
        }
    }

    public static ItemRewardNotice Won(ClientLogic.Data.DItem item, int count = 1) => new() { ItemID = item.ItemID, ItemNum = count, DataType = 0, Param = (long)item.ItemGUID };

    void Amount(Frames to, int slot) => to.Answer(Reply.CMD_UPDATE_MONEY, [slot, Money.GetAmount(slot)]);

    /// <summary>Sends everything in its order. Each reward gets an answer of its own, since coins fly for it; a price only when nothing of it was won.</summary>
    public void SendAnswers(Frames to)
    {
        to.Add(items.Written);
        to.Add(notices.Written);
        foreach (int slot in prices)
            if (!rewards.Contains(slot)) Amount(to, slot);
        foreach (int slot in rewards) Amount(to, slot);
        if (hasExperience) to.Answer(Reply.CMD_UPDATE_PLAEYR_EXP, [Character.Exp, Character.Level, 0]);
        to.Add(last.Written);
        DropAnswers();
    }

    public void DropAnswers()
    {
        items.Clear();
        notices.Clear();
        last.Clear();
        prices.Clear();
        rewards.Clear();
        hasExperience = false;
    }

    /// <summary>After a refusal: the reason, and the true values of what the client has changed or waits for.</summary>
    public void Refuse(Frames to, Refusal why, Request request)
    {
        DropAnswers();
        to.Add<PDError>(PacketId.PE_ERROR_SC, body => (body.Error, body.Arg1) = ((int)why.Reason, (ulong)why.About));
        foreach (int slot in request.Flights) Amount(to, slot);
        request.TellAlways();
        request.TellRefused();
        SendAnswers(to);
    }
}
