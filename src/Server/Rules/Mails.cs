using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;

namespace Server;

sealed class MailsRecord : Record
{
    public int Last;
    public readonly Several<DMailInfo> All = new();

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref Last); f.Part(All);
    }
}

sealed partial class Player
{
    public readonly MailsRecord Mail = new();
}

/// <summary>Letters with gifts.</summary>
static class Mails
{
    const int Most = 300, AtOnce = 20;
    const string FullBag = "邮件_背包已满";

    /// <summary>Writes a mail with at most five items, or with currencies by slot. Title and text are read in the player's language when they are the id of a text.</summary>
    public static void Send(Player player, string title, string text, IEnumerable<DItem> items, params (int Slot, int Amount)[] money)
    {
        var mail = new DMailInfo { MailID = ++player.Mail.Last, SenderID = 0, ReceiverID = player.Character.CharGUID, MailType = (byte)MAIL_TYPE.MAIL_SYSTEM, SendTime = player.Now };
        mail.SenderName.SetString("Vodra");
        mail.Title.SetString(title);
        mail.MailMsg.SetString(text);
        foreach (var item in items)
        {
            var gift = new MailItemInfo();
            gift.Item.CopyFrom(item);
            mail.MailItemList.Add(gift);
        }
        for (int i = 0; i < money.Length; i++) (mail.MoneyType[i], mail.MoneyValue[i]) = ((byte)money[i].Slot, money[i].Amount);
        player.Mail.All.Add(mail);
        // the oldest one goes, but never with its gift
        if (player.Mail.All.Count > Most && player.Mail.All.Find(old => !old.HasGift) is { } read)
        {
            player.Mail.All.Remove(read);
            Changed(player, PDMailList.OPT_LIST.OPT_DEL_MAIL, read.MailID);
        }
        TellNew(player, mail);
    }

    /// <summary>Prizes that were won and not taken; none, no letter. The text's id is the title's with "_正文".</summary>
    public static void SendPrizes(Player player, string title, IEnumerable<LocalSave.RewardData> prizes)
    {
        var kinds = prizes.ToLookup(one => one.type == (int)PropType.eEquip);
        if (kinds.Count == 0) return;
        Send(player, title, title + "_正文", kinds[true].Select(one => player.NewItem(one.id, one.count)),
            [.. kinds[false].GroupBy(one => one.id).Select(same => (same.Key, same.Sum(one => one.count)))]);
    }

    static void TellNew(Player player, DMailInfo mail) => player.Tell<PDMailList>(PacketId.PE_MAIL_LIST_SC, b =>
    {
        (b.Opt, b.MailID) = ((byte)PDMailList.OPT_LIST.OPT_NEW_MAIL, mail.MailID);
        b.MailList.Add(mail);
    });

    /// <summary>What a full bag has let go is paid in one letter, whose sum grows until it is taken.</summary>
    public static void PayForPlain(Player player, long gold)
    {
        if (player.Mail.All.Find(letter => letter.GetTitle() == FullBag) is { } old)
        {
            if (old.HasGift) gold += old.MoneyValue[0];
            player.Mail.All.Remove(old);
            Changed(player, PDMailList.OPT_LIST.OPT_DEL_MAIL, old.MailID);
        }
        Send(player, FullBag, FullBag + "_正文", [], (Slot.Gold, (int)Math.Min(int.MaxValue, gold)));
    }

    /// <summary>Such letters once held the things themselves, and became more and more.</summary>
    [On(Moment.Login)]
    static void Unpack(Player player, Request _)
    {
        var old = player.Mail.All.FindAll(mail => mail.GetTitle() == FullBag && mail.MailItemList.GetSize() > 0);
        foreach (var letter in old) player.Mail.All.Remove(letter);
        foreach (var letter in old) if (letter.HasGift) PutAll(player, letter, mustFit: false);
    }

    static void PutAll(Player player, DMailInfo mail, bool mustFit)
    {
        for (int i = 0; i < mail.MailItemList.GetSize(); i++)
        {
            var item = mail.MailItemList[i].Item;
            if (Player.Kind((int)item.ItemID).Overlying != 0) player.Give((int)item.ItemID, item.StackCount, mustFit);
            else player.Put(item, mustFit);
        }
    }

    [On(Moment.Created)]
    static void Welcome(Player player, Request _) =>
        Send(player, "邮件_欢迎", "邮件_欢迎_正文", [], (Slot.Diamonds, 20));

    [On(PacketId.PE_MAIL_QUERY_CS)]
    static void List(Player player, Request _)
    {
        Part(player, PDMailList.OPT_LIST.INS_START, []);
        var parts = player.Mail.All.AsEnumerable().Reverse().Chunk(AtOnce).ToArray();
        for (int i = 0; i < parts.Length - 1; i++) Part(player, PDMailList.OPT_LIST.INS_RECEIVE, parts[i]);
        Part(player, PDMailList.OPT_LIST.INS_COMPLETE, parts.Length > 0 ? parts[^1] : []);
    }

    static void Part(Player player, PDMailList.OPT_LIST what, DMailInfo[] mails) => player.Tell<PDMailList>(PacketId.PE_MAIL_LIST_SC, b =>
    {
        b.Opt = (byte)what;
        foreach (var mail in mails) b.MailList.Add(mail);
    });

    [On(PacketId.PE_MAIL_OPERATE_CS)]
    static void Operate(Player player, Request request)
    {
        var (id, what) = (request.Body<PDMailOperate>().MailID, request.Body<PDMailOperate>().OperateType);
        var mail = player.Mail.All.Find(m => m.MailID == id);
        var read = (int)MAIL_FLAG_TYPE.MFT_READ;
        var received = (int)MAIL_FLAG_TYPE.MFT_RECEIVE_ITEM;
        switch (what)
        {
            case 1 when mail != null:
                mail.MailFlag[read] = true;
                Changed(player, PDMailList.OPT_LIST.OPT_UPDATE_MAIL_FLAG, id);
                break;
            case 2:
                Player.Check(mail is not { HasGift: true });
                if (mail != null) player.Mail.All.Remove(mail);
                Changed(player, PDMailList.OPT_LIST.OPT_DEL_MAIL, id);
                break;
            case 3 when mail != null:
                Take(player, request, mail, pays: !mail.MailFlag[received]);
                mail.MailFlag[read] = mail.MailFlag[received] = true;
                Changed(player, PDMailList.OPT_LIST.OPT_RECV_ATTACHMENT, id);
                break;
            default: throw new Refusal();
        }
    }

    static void Take(Player player, Request request, DMailInfo mail, bool pays)
    {
        for (int i = 0; i < mail.MoneyType.GetSize(); i++)
            if (mail.MoneyValue[i] > 0) request.Flies(mail.MoneyType[i]);
        try
        {
            if (pays) PutAll(player, mail, mustFit: true);
        }
        catch (Refusal refusal) when (refusal.Reason == GameError.ERR_ITEM_BOX_IS_FULL)
        {
            throw new Refusal(GameError.ERR_MAIL_BAG_EMPTY_BOX_LACK);
        }
        for (int i = 0; i < mail.MoneyType.GetSize(); i++)
            if (mail.MoneyValue[i] > 0) player.Earn(mail.MoneyType[i], pays ? mail.MoneyValue[i] : 0);
        if (pays) player.Gain(mail.Exp);
    }

    static void Changed(Player player, PDMailList.OPT_LIST what, long mail) =>
        player.Tell<PDMailList>(PacketId.PE_MAIL_LIST_SC, b => (b.Opt, b.MailID) = ((byte)what, mail));
}
