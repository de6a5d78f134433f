using System.Collections.Generic;
using System.Linq;
using TableTool;

// The numbers of the settings table that battles read.
public static partial class GameConfig
{
    /// <summary>Draws whether the hero survives a deadly hit.</summary>
    public static bool GetFirstDeadRecover() => GameLogic.Random(0, 100) < GetValue<int>(20);
    public static int GetDemonMin() => GetValue<int>(60);
    public static int GetDemonPerHit() => GetValue<int>(61);
    /// <summary>For so many seconds a card with a gift a day gives each run something, as "type,currency,count".</summary>
    public const int CardTime = 604800;
    public static List<string> CardPrivileges => [..
        from row in ClientLogic.LogicClientConfig.Instance.GetTable("CardPrivilege")?.AllData ?? []
        from entry in row.GetDBCList("Attributes") ?? []
        where entry.StrValue.Length > 0
        select Jix.Util.Utils.RemoveStringBracket(entry.StrValue)];
    public static int CardRevives => CardPrivileges.ConvertAll(one => TableTool.Drop_DropModel.GetDropData(one)).Where(one => one.id == 5).Sum(one => one.count);

    /// <summary>The revives that a run allows.</summary>
    public static int GetRebornCount() => GetValue<int>(91) + GameLogic.Hold.BattleData.Memory.FixMaxRelornCount;
    /// <summary>The price of the next revive; it rises with each one paid for, not with those for a token.</summary>
    public static int GetRebornDiamond(int later = 0) => GetValue<int>(92 + later + GameLogic.Hold.BattleData.Memory.revives);
    public static int GetModeLevelKey() => GetValue<int>(1003);
    public static int GetTrapHitBase() => GetValue<int>(2001);

    static MapGoodData? mapGood;
    public static MapGoodData MapGood => mapGood ??= new();

    /// <summary>How strong the traps of the current room are, and what it adds to healing.</summary>
    public sealed class MapGoodData
    {
        readonly EntityAttributeBase.ValueFloatBase HPAddPercent = new();
        readonly EntityAttributeBase.ValueBase TrapHit = new();
        string[] attributes = [];
        long StandardDefence;

        /// <summary>For the room that the run has come to. Healing bonuses of its rooms add up.</summary>
        public void Init()
        {
            TrapHit.InitValueCount(GetTrapHitBase());
            bool inRoom = GameLogic.Release.Mode.GetCurrentRoomID() > 0;
            attributes = inRoom ? GameLogic.Hold.BattleData.mModeData.GetMapAttributes() : [];
            StandardDefence = inRoom ? GameLogic.Hold.BattleData.mModeData.GetMapStandardDefence() : 0;
            AddAttributes();
        }

        void AddAttributes()
        {
            foreach (string text in attributes)
            {
                Goods_goods.GoodData data = Goods_goods.GetGoodData(text);
                if (data.goodType == "HPAdd%") HPAddPercent.UpdateValuePercent((long)data.value);
                else if (data.goodType == "TrapHit%") TrapHit.UpdateValuePercent((long)data.value);
            }
        }

        /// <summary>A new run begins without the bonuses of the last one.</summary>
        public void Clear()
        {
            HPAddPercent.InitValuePercent(0);
            StandardDefence = 0;
        }

        public float GetHPAddPercent() => HPAddPercent.Value;
        public long GetTrapHit() => TrapHit.Value;
        public long GetStandardDefence() => StandardDefence;
    }
}
