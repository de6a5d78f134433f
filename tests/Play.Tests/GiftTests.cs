using ClientLogic.Data;

/// <summary>Everything that is given to players beside the battles: seen, taken, and still theirs after a restart.</summary>
[Collection(VisitsLast.Visits)]
public sealed class GiftTests
{
    static LocalSave Save => LocalSave.Instance;

    static void OpenFromMenu(string button)
    {
        Visitor.Tap("FunctionBtn");
        Visitor.Run(.4f);       // it pops up
        Visitor.Tap(button);
    }

    [Fact]
    public void ANewPlayerFindsALetterAGiftAndLaterAFreePack()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        long diamonds = Save.GetDiamond(), gold = Save.GetGold();
        OpenFromMenu("Mail_Button");
        Visitor.Tap(WindowID.WindowID_Mail, "Button_Open");
        Visitor.Tap(WindowID.WindowID_MailInfo, "Button_Get");
        Visitor.Until("the diamonds", () => Save.GetDiamond() == diamonds + 20);
        Visitor.Tap(WindowID.WindowID_MailInfo, "Button_Close");
        Visitor.Tap(WindowID.WindowID_Mail, "Button_Close");
        Visitor.Run(.4f);

        // the letter has told a word
        Visitor.Tap("GiftsBtn");
        Visitor.Until(WindowID.WindowID_WelfareCard);
        Visitor.Run(.4f);
        Visitor.Write("Name_InputField", "bell");
        Visitor.Tap("SendButton");
        Visitor.Until("the gold", () => Save.GetGold() == gold + 100);
        Visitor.Until(WindowID.WindowID_RewardSimple);      // a feast
        WindowUI.CloseWindow(WindowID.WindowID_RewardSimple);
        Visitor.Run(.4f);
        Visitor.Write("Name_InputField", "bell");
        Visitor.Tap("SendButton");
        Visitor.Until("the refusal", () => Visitor.Sees(Texts.Tell("礼品码提示_3101")));

        visitor.Return(level: 3);
        visitor.Settle();
        Assert.Equal((diamonds + 20, gold + 100), (Save.GetDiamond(), Save.GetGold()));
        Assert.True(Save.GetMailList()[1].MailFlag[(int)MAIL_FLAG_TYPE.MFT_RECEIVE_ITEM]);
        Visitor.Tap("GiftsBtn");
        Visitor.Run(.4f);
        Visitor.Tap("DiscountBtn");
        int threads = Save.GetPropByID(2000001)!.Count;
        Visitor.Tap(WindowID.WindowID_DiscountGift, "mRewardBtn");
        Visitor.Tap(WindowID.WindowID_DiscountGift, "BuyGiftBtn");
        Visitor.Until("the free pack", () => Save.GetPropByID(2000001)!.Count == threads + 5 && !Save.HaveDiscountRed(-1));
    }

    [Fact]
    public void WhatOneWearsComesOutOfALetterOneByOne()
    {
        const int bow = 1010103, owlet = 3002022;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        visitor.Return(meanwhile: () => visitor.Change<Server.MailsRecord>("Mail", mail =>
        {
            foreach (int id in new[] { bow, owlet })
            {
                var gift = new MailItemInfo();
                gift.Item.CopyFrom(new DItem { ItemGUID = (ulong)id, ItemID = (uint)id, StackCount = 1 });
                mail.All[0].MailItemList.Add(gift);
            }
        }));
        visitor.Settle();
        OpenFromMenu("Mail_Button");
        Visitor.Tap(WindowID.WindowID_Mail, "Button_Open");
        Visitor.Tap(WindowID.WindowID_MailInfo, "Button_Get");
        Visitor.Until("the bow", () => Visitor.Sees(Texts.Tell("装备名称1010101")));
        Visitor.Run(1.5f);
        Visitor.Tap(WindowID.WindowID_BoxOpenOne, "Button_Close");
        Visitor.Until("the owlet", () => Visitor.Sees(Texts.Tell("装备名称3002022")));
        Visitor.Run(1.5f);
        Visitor.Tap(WindowID.WindowID_BoxOpenOne, "Button_Close");
        Visitor.Run(3);
        Visitor.Tap(WindowID.WindowID_RewardShow, "mButtonClose");
        Visitor.Until("the letter", () => !WindowUI.IsWindowOpened(WindowID.WindowID_RewardShow) && WindowUI.IsWindowOpened(WindowID.WindowID_MailInfo));
        Assert.Contains(Save.GetHaveEquips(false), one => one.EquipID == bow);
    }

    /// <summary>Letters with gifts stay, and all of them come in one piece at every login.</summary>
    [Fact]
    public void ManyLettersDoNotEndTheConnection()
    {
        using var visitor = new Visitor();
        visitor.Settle();
        visitor.Return(meanwhile: () => visitor.Change<Server.MailsRecord>("Mail", mail =>
        {
            while (mail.Last < 1000)
            {
                var letter = new DMailInfo { MailID = ++mail.Last, ReceiverID = mail.All[0].ReceiverID, SendTime = (uint)visitor.Now };
                letter.Title.SetString("邮件_赛季奖励");
                for (int i = 0; i < 5; i++)
                {
                    var gift = new MailItemInfo();
                    gift.Item.CopyFrom(new DItem { ItemGUID = (ulong)(mail.Last * 5 + i), ItemID = 1010103, StackCount = 1 });
                    letter.MailItemList.Add(gift);
                }
                mail.All.Add(letter);
            }
        }));
        visitor.Settle();
        Visitor.Until("all letters", () => Save.GetMailList().Count == 1000);
    }

    [Fact]
    public void AWeekOfGiftsCostsNothingAndBeginsToday()
    {
        using var errors = new Errors();
        using var visitor = new Visitor(1, "paidOffers=1");
        visitor.Settle();
        Visitor.Tap("GiftsBtn");
        Visitor.Run(.4f);
        Visitor.Tap("BuyCardBtn");
        Visitor.Tap(WindowID.WindowID_PurchaseOK, "Button_OK");
        long diamonds = Save.GetDiamond();
        Visitor.Run(.6f);
        Visitor.Tap("BuyCardBtn");
        Visitor.Until("the first day's gift", () => Save.GetDiamond() == diamonds + 10);
    }

    [Fact]
    public void AFeatIsARunOfItsOwnAndPaysOnce()
    {
        const int Feat = 4101;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(chapter: 1, room: 5);      // the server has seen the way to it
        int keys = Save.GetKey();
        OpenFromMenu("Achieve_Button");
        Visitor.Tap(WindowID.WindowID_Achieve, "Button_Go");
        Visitor.Agree();
        Visitor.Until(WindowID.WindowID_Battle);
        Assert.True(GameLogic.Hold.BattleData.Challenge_ismainchallenge());
        Visitor.Until("the feat to be shown", () => Visitor.Sees("/04:00"));
        new Gamer(Talent.Good, 1).Play(() => GameLogic.Release.Mode.GetCurrentRoomID() == 1);
        Visitor.Run(2);
        Visitor.Leave();
        Visitor.Until(WindowID.WindowID_Main);
        Assert.Equal(keys, Save.GetKey());
        Visitor.Until(WindowID.WindowID_Achieve);       // where he came from
        WindowUI.CloseWindow(WindowID.WindowID_Achieve);

        Save.Achieve_AddProgress(Feat, 1);
        long diamonds = Save.GetDiamond();
        Visitor.Run(2);
        OpenFromMenu("Achieve_Button");
        Visitor.Tap(WindowID.WindowID_Achieve, "Button_Get");
        Visitor.Until("the reward", () => Save.GetDiamond() >= diamonds + 10 && Save.Achieve_Isgot(Feat));
        Visitor.Run(1);         // with it comes all that waits
        long paid = Save.GetDiamond();
        Save.base_lg.Achieve_GetReward(Feat);
        Visitor.Run(1);
        Assert.Equal(paid, Save.GetDiamond());
    }
}
