using System;
using ClientLogic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using Engine;

/// <summary>Somebody in the middle of the game, so that windows have something to show.</summary>
static class SamplePlayer
{
    /// <summary>From this level on there are jewels.</summary>
    const int Anvil = 10;
    /// <summary>A name takes no more letters.</summary>
    static readonly string longest = "W" + new string('w', 23);

    static int players;

    /// <param name="large">Every number is as long as it can get.</param>
    /// <param name="poor">Next to nothing in the purse.</param>
    /// <param name="away">For how many hours.</param>
    /// <param name="mask">What the server shows: 1 codes, 2 paid offers, 16 refunds.</param>
    public static void Enter(int level, bool large, bool poor = false, float away = 7, int mask = 1)
    {
        if (!GameLogic.Hold)
        {
            var holder = new GameObject("Player");
            holder.AddComponent<HoldManager>();
            holder.AddComponent<SoundManager>();
            holder.AddComponent<ReleaseManager>();
            AdsRequestHelper.Init(holder);
        }
        var (player, save, tables) = (LogicClient.GetSingleton().GetMainPlayer(), LocalSave.Instance, TableTool.LocalModelManager.Instance);
        // nothing of who was here before
        LogicClient.GetSingleton().OnLeaveScene(1);
        player.GetGameRunData().CleanUp();
        save.BelongTo(++players);
        var run = player.GetGameRunData();
        run.AddWeeksInfo(false, 0);
        (run.GetCurWeeksInfo(false).CurStage, run.GetCurWeeksInfo(false).StageNum) = (Math.Clamp(level - 1, 1, 3), 4);

        run.AddWeeksInfo(false, 1);
        run.SetMaxWeeks(false, level > 8 ? 1 : 0);
        save.ClickZhouMuNum = 1;

        var custom = player.GetSetting().CustomData;
        foreach (int slot in new[] { 0, 4, 315, 316, 337, 338 }) custom[slot] = 1;
        foreach (int slot in new[] { 303, 304, 305, 306, 321 }) custom[slot] = 3;
        custom[320] = 4;
        custom[334] = custom[339] = 2;
        custom[325] = 1;
        custom[(int)CUSTOM_DATA_LIST_DEFINE.News_Told] = -1;
        save.InitCustomData(custom);
        tables.Stage_Level_chapter1.Init(false);
        tables.Stage_Level_stagechapter.Init();
        custom[333] = tables.Stage_Level_stagechapter.GetCurrentMaxLevel(0);

        int now = 1_800_000_000;
        ClientNet.Common.Base.TimeAPI.Reset((uint)now, 0);
        foreach (int type in new[] { 0, 3, 4, 5, 6, 7, 8, 9, 13 })
        {
            int opens = tables.BuildList.GetBuildDictByType(type)[0].PlayerLevel;
            var building = new BuildListInfo { BuildType = type, Level = level > opens || opens == 1 ? large ? 99 : 1 + (level - opens) / 5 : 0, UpdateTime = (uint)now };
            if (level > opens) building.ValueList.Set(0, large ? 99999 : 18);
            if (level == opens + 1 && type != 3) building.LevelUpTime = (uint)now + (large ? 863_999u : 95);
            run.BuildList.Update(type, building);
        }
        save.InitBuildData(run.BuildList);

        run.BabyList.CleanUp();
        run.BabyCombatList.SetSize(5);
        foreach (var pet in tables.Character_Baby.GetCharBabyList().FindAll(pet => pet.UnlockLv < level - 1))
        {
            int place = run.BabyList.GetSize();
            run.BabyList.Add(new DPlayerBabyInfo { BabyID = pet.BabyID, Level = large ? pet.UpLevelMax : Math.Max(1, 11 - 4 * place), Star = large ? 3 : Math.Max(0, 2 - place) });
            if (place < 2) run.BabyCombatList[place] = pet.BabyID;
        }
        save.InitBabyList(run.BabyList);
        save.InitCombatBabyList(run.BabyCombatList);

        foreach (var (card, points) in new[] { (108, level > 3 ? large ? 3 : 1 : 0), (109, large ? 10 : 3), (110, large ? 10 : 0), (112, 10), (201, level >= Anvil ? 1 : 0), (206, level >= Anvil ? 1 : 0) })
            run.TalentData.Add(new DPlayerTalentInfo { TalentID = card, GroupID = card, Point = Math.Min(points, tables.Skill_slotout.GetBeanById(card)!.LevelLimit) });
        save.InitTalentData(run);
        Forge(run.ProcessBox, level, now, large);
        save.InitForgeInfo(run.ProcessBox.ProcessList);
        save.InitCard();
        save.base_lg.SetFirstOpenTime(now - 9 * 86400);
        custom[5] = RankSeason.Now.Number;
        save.base_lg.SetOfflineTime((int)(away * 3600), (uint)now);
        save.mHarvest.init_last_time(now - (long)(away * 3600));
        for (int chest = 0; chest < 2; chest++) ChestKeeper.Came(chest, now - (long)(away * 3600));

        for (int slot = 1; slot < 20; slot++) player.GetCurrencyBox().SetAmount(slot, poor ? 3 : large ? 1_234_567_890 : slot == 1 ? 24 : 1240);
        save.InitCharName(large ? longest : "Little Fern");
        save.InitCurrencyData(player.GetCurrencyBox().Amount, -1);
        save.ShowCurrencyType = Slot.Diamonds;
        save.SetLevel(large ? 9999 : level, false, false);
        save.SetExp(20);
        save.UserInfo_SetAdKeyCount(3);
        save.BattleAd_Set(3);
        Own(save.item_lg, large ? 9999 : 7, level >= Anvil, poor);
        save.Init_equiplist();
        var other = save.item_lg.OtherPlayer;
        other.CharName.SetString("Red Wolf");
        other.EquipBox.CopyFrom(save.item_lg.GetPlayerEquipBox());
        other.RunData.BabyList.CopyFrom(run.BabyList);
        other.RunData.BuildList.CopyFrom(run.BuildList);
        other.RunData.TalentData.CopyFrom(run.TalentData);
        save.view_control_mask = mask;
        if ((mask & 2) != 0) save.StageDiscount_Init(102, now + 80_000);
        foreach (var game in tables.Stage_Level_activity.GetDifficults()) save.SetActiveCount(game.type, level % 5 == 0 ? 0 : game.GetCount(0));
        foreach (var feat in tables.Achieve_Achieve.GetAllBeans()) (save.Achieve_Get(feat.ID).currentcount, save.Achieve_Get(feat.ID).isgot) = (feat.Index % 4, feat.Index == 1);
        var gifts = save.base_lg.GetVipBox();
        gifts.CleanUp();
        (gifts.MonthCardList[0].ActiveTime, gifts.FirstCharge.FirstChargeTime) = ((uint)now, (uint)now);
        for (int day = 0; day < level; day++) gifts.MonthCardList[0].DayFlag[day % 7] = true;
        Learn(run.MusicData, Math.Clamp(level - 1, 1, 5), large ? 7 : level - 2);
        for (int i = 1; i <= (large ? 40 : 4); i++) save.GetMailList()[i] = Letter(i, now, large);
        Offer(save.item_lg.GetPlayerDBShopBox(), now);
        foreach (var ranking in new[] { RANK_TYPE.RANK_PLAYER_RACE, RANK_TYPE.RANK_PLAYER_TIME, RANK_TYPE.RANK_PLAYER_ELITE_TIME }) save.Rank_lg.PlayerRank_OnResult(Ranked(ranking, large));
    }

    static PDPlayerRankResult Ranked(RANK_TYPE ranking, bool large)
    {
        var result = new PDPlayerRankResult { RankType = (byte)ranking };
        string[] names = ["Red Wolf", "Hazel", "Bramble", "Ivyfinch", "Mossy", "Little Fern", "Thistle", "Clover", "Juniper", "Sorrel"];
        for (int i = 0; i < names.Length; i++)
        {
            var one = new PlayerRankClientDataBase { Level = (ushort)(24 - i) };
            one.CharName.SetString(large ? longest : names[i]);
            one.RankData.CopyFrom(new InputRankValue(i + 1, (byte)ranking, (ushort)(i + 1), 0, 12 - i, large ? 359_999 : 300 + 40 * i, 0));
            result.RankData.Add(one);
        }
        return result;
    }

    /// <summary>Who has come further has one jewel on the anvil, another that is done, and some plans.</summary>
    static void Forge(SmithProcessBox box, int level, int now, bool large)
    {
        for (int furnace = 0; furnace < 10; furnace++) box.ProcessList.Update(furnace, new SmithProcessData { IsLock = furnace is 0 or 3 || level >= Anvil && furnace < 3 });
        if (level < Anvil) return;
        (box.ProcessList[0].UID, box.ProcessList[0].CreateTime, box.ProcessList[0].Duration) = (1, now - 1200, large ? 43200 : 3600);
        (box.ProcessList[1].UID, box.ProcessList[1].CreateTime) = (2, now - 700);
        var plans = new ClientNet.Common.Collection.CustomArray<SmithInfo>(5);
        foreach (var (id, jewel, maker) in new[] { (3, 1070102, "Red Wolf"), (4, 1080205, "Little Fern"), (5, 1070206, "Hazel"), (6, 1080101, "Bramble") })
        {
            var plan = new SmithInfo { UID = id, ItemID = jewel, ItemNum = 1, CreateTime = now - 4000 * id };
            plan.CharName.SetString(large ? longest : maker);
            for (byte i = 0; i < 3; i++) plan.MatList.Set(i, large ? 999 : 60 * id - 20 * i);
            plans.Add(plan);
        }
        LocalSave.Instance.InitAllFormulaList(plans);
    }

    /// <summary>Some of the trader's goods; one is bought.</summary>
    static void Offer(PlayerDBShopBox shop, int now)
    {
        var offers = new RandShopInfo { ShopType = 1, FlushCount = 1, LastRandShopTime = (uint)now - 3000 };
        foreach (ushort row in (ushort[])[42, 5, 9, 14, 18, 22, 27, 32, 36]) offers.RandItemList.Add(new RandShopItemInfo { ShopID = row, ShopRandKey = offers.RandItemList.GetSize() });
        shop.RandShopList.Update(0, offers);
        shop.ItemList.Add(new ShopItemInfo { ShopID = 9, ShopRandKey = 2, ItemNum = 1 });
    }

    static void Learn(DGodMusic music, int song, int steps)
    {
        music.ProcessID = music.CurMusicID = song;
        foreach (var row in TableTool.LocalModelManager.Instance.God_Music.GetAllBeans())
        {
            music.MusicList[row.ID] = row.ID < song;
            for (int i = 0; i < row.SignRewardList.Count; i++)
            {
                int flag = TableTool.LocalModelManager.Instance.God_MusicStories.GetBeanById(row.SignRewardList[i].StoryID)!.Flag;
                music.StoriesList[flag] = row.ID < song || row.ID == song && i < steps;
                music.StoriesRewardList[flag] = row.ID < song || i > 0;
            }
        }
    }

    static DMailInfo Letter(int id, int now, bool large)
    {
        var mail = new DMailInfo { MailID = id, ReceiverID = 1, SendTime = (uint)(now - 8000 * Math.Abs(5 - id)) };
        mail.Title.SetString(id % 2 == 1 ? "邮件_欢迎" : "邮件_背包已满");
        mail.MailMsg.SetString(id % 2 == 1 ? "邮件_欢迎_正文" : "邮件_背包已满_正文");
        mail.MailFlag[(int)MAIL_FLAG_TYPE.MFT_READ] = id < 3;
        for (int i = 0; i < (large ? 10 : id - 2); i++) (mail.MoneyType[i], mail.MoneyValue[i]) = ((byte)(i + 1), large ? 123456 : 20);
        if (large) mail.Exp = 123456;
        for (int i = 0; i < (large ? 5 : id % 2); i++)
        {
            var gift = new MailItemInfo();
            (gift.Item.ItemGUID, gift.Item.ItemID, gift.Item.StackCount) = ((ulong)i + 1, 1030201, 1);
            mail.MailItemList.Add(gift);
        }
        return mail;
    }

    /// <summary>Wears a little of everything, and has better and worse in the bag.</summary>
    static void Own(ClientLogic.Logic.ItemLogic items, int threads, bool jewels, bool poor)
    {
        var (worn, bag) = (items.GetPlayerEquipBox().EquipBoxInfo, items.GetItemBox(2)!);
        for (int place = 0; place < 8; place++) worn.SetLevel(place, 1 + place % 3);
        worn.SetStar(0, 2);
        Put(worn, 0, 1010102);
        Put(worn, 1, 1020101);
        Put(worn, 2, 1030201);
        Put(worn, 5, 1060305);
        if (jewels) Put(worn, 6, 1070103);
        if (jewels) Put(bag, 60, 1080202);
        if (jewels) Put(bag, 61, ForgeUICtrl.Coal, threads);
        worn.GetRef(5).ItemSlots.OpenSlotNum = 3;
        worn.GetRef(5).ItemSlots.ItemIDList[0] = 5000202;
        int[] spare = [1010103, 1010101, 1010301, 1010202, 1020202, 1020101, 1030104, 1040102, 1050203, 1060101, 1060202, 1010101, 1010101];
        for (int i = 0; i < spare.Length; i++) Put(bag, i, spare[i]);
        Put(bag, spare.Length, 2000001, threads);
        for (int egg = 0; egg < 4; egg++) Put(bag, spare.Length + 1 + egg, 3002001 + egg, threads - egg);
        Put(bag, spare.Length + 12, 40002, threads);
        if (!poor) Put(bag, spare.Length + 13, 7000001, threads);
        int[] gems = [5000101, 5000102, 5000103, 5000201, 5000301, 5000305];
        for (int i = 0; i < gems.Length; i++) Put(bag, spare.Length + 5 + i, gems[i], Math.Max(1, threads - 2 * i));
        for (int i = 0; i < 6; i++) Put(items.GetItemBox(3)!, i, spare[i]);

        static void Put(DItemBox box, int place, int id, int count = 1) => box.Update(place, new DItem { ItemGUID = (ulong)(id * 100L + place + count), ItemID = (uint)id, StackCount = count });
    }
}
