using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Serialization;
using Jix.Util;
using TableTool;

// Talent cards. The server has the points; the save keeps what it last said, and the ladders of draws and prices.
public sealed partial class LocalSave
{
    const int HarvestCard = Drop_harvest.Card;

    /// <summary>One talent card.</summary>
    public class CardOne
    {
        public int CardID, SortID, level, HaveCount;
        [JsonInclude] public bool IsNeedLevel => level >= data?.LevelNeed;

        public Skill_slotout? data => Tables.Skill_slotout.GetBeanById(CardID);
        public bool Unlock => level > 0;
        public bool IsMaxLevel => level >= data?.LevelLimit;
        /// <summary>The numbers of what it gives.</summary>
        public string[] GetCurrentDesc() => data?.GetContDestByLevel(level) ?? [];
        public string[] GetNextDesc() => data?.GetContDestByLevel(level + 1) ?? [];
        public override string ToString() => "ID:" + CardID;
    }

    public class CardData : LocalSaveBase
    {
        public Dictionary<int, CardOne> mList = new();

        /// <summary>Takes the levels from the server's points; the first time it makes a card for every talent.</summary>
        public void Init(bool isFirst)
        {
            bool isNew = mList.Count == 0;
            foreach (var row in Tables.Skill_slotout.GetAllBeans())
                if (row.GroupID > 100) mList.TryAdd(row.GroupID, new CardOne { CardID = row.GroupID, SortID = row.SortID });
            foreach (var card in mList.Values) card.level = Instance.TalentDataList.TryGetValue(card.CardID, out var talent) ? talent.Point : 0;
            if (isNew) Refresh();
        }

        public bool IsEmpty() => mList.Count == 0;
        public int GetCount() => mList.Count;
        public Dictionary<int, CardOne> GetCards() => mList;
        public CardOne? GetCardByID(int id) => mList.GetValueOrDefault(id);
        public bool HaveCard(int id) => GetCardByID(id) is { level: > 0 };
        /// <summary>Whether the tree has nothing more to teach: what is locked it can't.</summary>
        public bool GetAllMax() => mList.Values.All(card => card.IsMaxLevel || !Instance.TalentDataList.ContainsKey(card.CardID));

        /// <summary>A new card, or one more level of the one that is there.</summary>
        public CardOne AddOne(int cardid, int count)
        {
            if (!mList.TryGetValue(cardid, out var card)) mList[cardid] = card = new CardOne { CardID = cardid, HaveCount = count };
            card.level++;
            Refresh();
            return card;
        }
    }

    /// <summary>Builds the cards, when the player has arrived.</summary>
    public void InitCard() => mCardData.Init(false);
    public void Card_Refresh() => mCardData.Refresh();

    public CardOne AddCard(int cardid, int count) => mCardData.AddOne(cardid, count);
    /// <summary>Shows a level that was asked for; the server's answer decides.</summary>
    public void SetCard(int cardid, int level)
    {
        if (GetCardByID(cardid) is not { } card) return;
        card.level = level;
        Card_Refresh();
    }
    public Dictionary<int, CardOne> GetCards() => mCardData.GetCards();
    public int GetCardsCount() => mCardData.GetCount();
    public CardOne? GetCardByID(int id) => mCardData.GetCardByID(id);
    public bool Card_Have(int id) => mCardData.HaveCard(id);
    public bool Card_GetAllMax() => mCardData.GetAllMax();
    /// <summary>Whether the tree finds something to teach: a talent that is open and can grow.</summary>
    public bool Card_CanBeTaught() => Tables.Drop_Drop.GetThings(Tables.Drop_FakeDrop.GetBeanById(DropCard.First)?.DropID ?? 0).Exists(id => Card_HaveLevel(id) && !GetCardMaxLevel(id));
    public List<CardOne> GetCardsList() => mCardData.mList.Values.OrderBy(card => card.SortID).ToList();
    public int GetCardTotalLevel() => mCardData.mList.Values.Sum(card => card.level);
    public int GetCardHaveLevel() => 1;
    public bool GetNoCard() => !mCardData.mList.Values.Any(card => card.Unlock);
    public bool GetCardMaxLevel(int id) => GetCardByID(id)?.IsMaxLevel ?? true;
    public CardOne? GetCardBySortID(int id) => mCardData.mList.Values.FirstOrDefault(card => card.Unlock && card.SortID == id);

    /// <summary>The cards that make the hero stronger.</summary>
    public List<CardOne> GetWearCards() => mCardData.mList.Values.Where(card => card.Unlock).ToList();

    /// <summary>Whether the server has opened the talent.</summary>
    public bool Card_HaveLevel(int id) => Tables.Skill_slotout.GetBeanById(id) is { } row && TalentDataList.ContainsKey(row.GroupID);

    // the skills of two cards are chosen by the player's machine
    string CardSkillKey(string cid) => $"{CharGUID}_{cid}";
    public int GetCardSkill(string cid) => Preferences.Get(CardSkillKey(cid), 0);
    public void SetCardSkill(string cid, int skillid) => Preferences.Set(CardSkillKey(cid), skillid);

    /// <summary>Whether it can be learned for acorns: one that costs nothing opens with its first lesson.</summary>
    public bool IsTalentOpen(Skill_slotout row) => TalentDataList.ContainsKey(row.GroupID) || row.LockConsumeSet.Count == 0 && GetBuildData(Building.Tree).Level >= row.LockBuildLv;

    /// <summary>Whether a talent can be raised or opened with what the player has.</summary>
    public bool IsTaneltCanUp() => GetCardsList().Exists(card => card.data is { } row && !card.IsMaxLevel && (IsTalentOpen(row)
        ? userInfo.TalentKey >= row.InitialValue + row.NoncombatanDuty * card.level
        : GetBuildData(Building.Tree).Level >= row.LockBuildLv && Covers(row.LockConsumeSet)));

    // ---- the harvest card

    public int Card_GetHarvestID() => HarvestCard;
    public int Card_GetHarvestLevel() => GetCardByID(HarvestCard)?.level ?? 0;
    public bool Card_GetHarvestAvailable() => Card_GetHarvestLevel() > 0;
    /// <summary>Gold a minute.</summary>
    public int Card_GetHarvestGold() => Tables.Drop_harvest.GetBeanById(Card_GetHarvestLevel())?.GoldDrop ?? 0;

    // ---- draws: prices and drops follow ladders

    /// <summary>What the next card costs.</summary>
    public class FakeCardCost : LocalSaveBase
    {
        public int count, fakerid = 1;

        public void InitCount(int count)
        {
            (this.count, fakerid) = (count, Tables.Skill_slotoutcost.GetAllBeans().Find(row => count < row.LowerLimit)?.Id ?? fakerid);
            Refresh();
            Mvc.Send(MainUI_CardRedCountUpdate);
        }

        public void AddCount()
        {
            count++;
            if (Tables.Skill_slotoutcost.GetBeanById(fakerid) is { } row && count >= row.LowerLimit) fakerid++;
            Refresh();
        }

        public int GetCost() => Tables.Skill_slotoutcost.GetBeanById(fakerid)?.CoinCost ?? 0;
        public int[]? GetLevelCost(int level) => Tables.Skill_slotoutcost.GetBeanById(level)?.LevelUpCost;
        public int GetNeedLevel() => Tables.Skill_slotoutcost.GetBeanById(fakerid)?.NeedLevel ?? 0;
    }

    /// <summary>Which drop the next card comes from.</summary>
    public class DropCard : LocalSaveBase
    {
        public const int First = 1001;
        const int Tries = 100;
        public int count, dropid = First;

        /// <summary>Places the ladder as if so many draws had been made.</summary>
        public void InitCount(int allcount)
        {
            (count, dropid) = (0, First);
            while (Tables.Drop_FakeDrop.GetBeanById(dropid) is { RandNum: > 0 } row && allcount >= row.RandNum)
            {
                dropid = row.JumpDrop;
                allcount -= row.RandNum;
            }
            count = allcount;
        }

        /// <summary>Draws a card that can still grow, or nothing when none turns up.</summary>
        public Drop_DropModel.DropData? GetRandom()
        {
            int drop = Tables.Drop_FakeDrop.GetBeanById(dropid)?.DropID ?? 0;
            for (int i = 0; i < Tries; i++)
            {
                if (Tables.Drop_Drop.GetDropList(drop) is not [var first, ..])
                {
                    SdkManager.Bugly_Report("LocalSave_BoxDrop", Utils.FormatString("Drop_Drop[{0}] get null.", drop));
                    return null;
                }
                if (Instance.GetCardByID(first.id) is { IsMaxLevel: false }) return first;
            }
            return null;
        }

        public void GetSucceed()
        {
            if (Tables.Drop_FakeDrop.GetBeanById(dropid) is { } row && ++count >= row.RandNum) (count, dropid) = (0, row.JumpDrop);
        }
    }

    /// <summary>The one piece of equipment in a chapter's silver boxes; it starts anew with the program.</summary>
    public class BoxDropEquip
    {
        public int stage = -1, count, dropid;

        public Drop_DropModel.DropData? GetRandom()
        {
            if (Instance.Stage_GetStage() is var now && now != stage) (stage, count, dropid) = (now, 0, Tables.Box_SilverBox.GetBeanById(now)?.SingleDrop ?? 0);
            if (Tables.Drop_FakeDrop.GetBeanById(dropid) is not { } row) return null;
            if (++count >= row.RandNum) (count, dropid) = (0, row.JumpDrop);
            return Tables.Drop_Drop.GetDropList(row.DropID).FirstOrDefault();
        }
    }

    readonly BoxDropEquip mBoxDropEquip = new();

    /// <summary>The server's word: how often the tree has spoken, and on which day it did last.</summary>
    public void InitTalentDraws(int count, int day)
    {
        mFakeCardCost.InitCount(count);
        talentDrawDay = day;
    }

    int talentDrawDay;
    public bool IsTalentDrawn => talentDrawDay == ClientNet.Common.Base.TimeAPI.GetTime() / 86400;

    public int Card_GetRandomGold() => mFakeCardCost.GetCost();
    public int[]? Card_GetLevelGold(int level) => mFakeCardCost.GetLevelCost(level);
    public int Card_GetNeedLevel() => mFakeCardCost.GetNeedLevel();
    public int Card_GetLevel() => mFakeCardCost.count;
    public int Card_GetRandomCount() => mFakeCardCost.count;
    public Drop_DropModel.DropData? Card_GetRandomOnly() => mBoxDropCard.GetRandom();
    public Drop_DropModel.DropData? Card_GetRandom()
    {
        var drop = Card_GetRandomOnly();
        if (drop != null) Card_ReceiveCard(drop);
        return drop;
    }
    public void Card_ReceiveCard(Drop_DropModel.DropData drop)
    {
        mFakeCardCost.AddCount();
        AddCard(drop.id, drop.count);
    }
    public void DropCard_Init(int allcount) => mBoxDropCard.InitCount(allcount);
    public void GetCardSucceed() => mBoxDropCard.GetSucceed();
    public Drop_DropModel.DropData? GetDropEquipRandom() => mBoxDropEquip.GetRandom();
}
