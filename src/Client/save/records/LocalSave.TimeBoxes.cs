using System;
using System.Collections.Generic;
using ClientLogic.GameCommon;
using ClientNet.Common.Base;
using Jix.Util;
using TableTool;

// Boxes that fill with time, and what a run remembers of its special rooms.
public sealed partial class LocalSave
{
    public enum TimeBoxType { BoxChoose_DiamondLarge = 1023, BoxChoose_DiamondNormal = 1026, BoxChoose_Iron = 1024, BoxChoose_Wooden = 1027 }

    public class TimeBoxOne
    {
        public int maxcount = 1, count = 1;
        /// <summary>When it was last opened for nothing.</summary>
        public long time;
    }

    public class TimeBoxData : LocalSaveBase
    {
        public Dictionary<TimeBoxType, TimeBoxOne> list = new();

        public void Init()
        {
            foreach (var type in Enum.GetValues<TimeBoxType>())
                if (list.TryAdd(type, new TimeBoxOne { count = 0, time = long.MaxValue })) Refresh();
        }

        public long GetTime(TimeBoxType type) => list[type].time;
        public int GetCount(TimeBoxType type) => list[type].count;
        public bool IsMaxCount(TimeBoxType type) => list[type].count >= list[type].maxcount;

        public void SetTime(TimeBoxType type, long time)
        {
            list[type].time = time;
            Refresh();
        }

        public void SetCount(TimeBoxType type, int value)
        {
            list[type].count = value;
            Mvc.Send(MainUI_ShopRedCountUpdate);
            Refresh();
        }

        /// <summary>Adds openings, up to the maximum unless it may be exceeded.</summary>
        public void UpdateCount(TimeBoxType type, int value, bool over)
        {
            int count = list[type].count + value;
            SetCount(type, value > 0 && !over ? Math.Clamp(count, 0, list[type].maxcount) : count);
        }

        /// <summary>Takes the free opening if it is due.</summary>
        public bool IsBoxOpenFree(TimeBoxType type)
        {
            long now = Utils.GetTimeStamp();
            if (list[type].maxcount == 0 || now - GameConfig.GetTimeBoxTime((int)type) < list[type].time) return false;
            SetTime(type, now);
            return true;
        }
    }

    public long GetTimeBoxTime(TimeBoxType type) => mTimeBox.GetTime(type);
    public void SetTimeBoxTime(TimeBoxType type, long time) => mTimeBox.SetTime(type, time == 0 ? Utils.GetTimeStamp() : time);
    public bool GetTimeBoxCount(TimeBoxType type) => IshaveFreeCount(type);
    public void UsserInfo_SetTimeBoxCount(TimeBoxType type, int count) => mTimeBox.SetCount(type, count);
    public bool IsTimeBoxMax(TimeBoxType type) => mTimeBox.IsMaxCount(type);
    public bool IsBoxOpenFree(TimeBoxType type) => mTimeBox.IsBoxOpenFree(type);

    /// <summary>Opening a full box starts the time until it fills again.</summary>
    public void Modify_TimeBoxCount(TimeBoxType type, int count, bool over)
    {
        if (count < 0 && IsTimeBoxMax(type))
        {
            SetTimeBoxTime(type, 0);
            SetCustom(type == TimeBoxType.BoxChoose_DiamondNormal ? CUSTOM_DATA_LIST_DEFINE.NormalEquipBoxTime : CUSTOM_DATA_LIST_DEFINE.LargeEquipBoxTime, (int)TimeAPI.GetTime());
        }
        mTimeBox.UpdateCount(type, count, over);
    }

    public List<Drop_DropModel.DropData> GetDropTimeBoxRandom() => Tables.Drop_Drop.GetDropList(Tables.Box_TimeBox.GetBeanById(Stage_GetStage())?.DropId ?? 0);
}
