using System;
using ClientLogic.Data;
using ClientLogic.NetPacket;
using ClientNet.Common;

/// <summary>The list of a ranking by rounds.</summary>
public sealed class RankItemNewInfinity : InfinityBase<RankItemNew>;

/// <summary>A row of a ranking by rounds: how far somebody has come, and how fast. A touch shows more of them.</summary>
public sealed class RankItemNew : Component
{
    /// <summary>The ranking of the hero mode.</summary>
    const int Elite = (int)RANK_TYPE.RANK_PLAYER_ELITE_TIME, Normal = (int)RANK_TYPE.RANK_PLAYER_TIME;
    const float PlaceSize = 35, NoPlaceSize = 25;

    public Image ImageBg;
    public Text RankNumText, RoleNameText, ProgressText, RankTimeText;
    public ButtonCtrl RoleBtn;

    int mIndex = -1;
    long mCharGuid = -1;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake() => RoleBtn.onClick = () =>
    {
        if (mIndex >= 0 && mCharGuid > 0) Save.base_lg.FindOtherCharInfo(mCharGuid);
    };

    public void Init(int Index, PlayerRankClientDataBase data, int RankType)
    {
        (mIndex, mCharGuid) = (Index, data.RankData.UniqueID);
        ImageBg.Sprite = SpriteManager.GetUICommon("Beasthouse11");
        Show(data, RankType);
    }

    /// <summary>The player's own row: their place, or without one what they have reached.</summary>
    public void InitMyRank(PlayerRankClientDataBase data, int RankType)
    {
        ImageBg.Sprite = SpriteManager.GetUICommon("Beasthouse09");
        bool ranked = ValueHelper.IS_VALID(data.GetRanking());
        RankNumText.Size = ranked ? PlaceSize : NoPlaceSize;
        if (ranked) Show(data, RankType);
        else
        {
            RankNumText.Value = Tell("未上榜");
            if (!string.IsNullOrEmpty(Save.CharName)) RoleNameText.Plain = Save.CharName;
            if (RankType is Normal or Elite) ShowOwn(RankType == Elite);
        }
    }

    void Show(PlayerRankClientDataBase data, int RankType)
    {
        RankNumText.Value = data.GetRanking().ToString();
        RoleNameText.Plain = data.CharName.GetString();
        ShowProgress(RankType == Elite, (int)data.RankData.SortData + 1, (int)data.RankData.SubSortData);
        ShowTime(data.RankData.ExtendData);
    }

    void ShowOwn(bool elite)
    {
        var run = Save.GetGameRunData();
        int cycle = run.GetMaxWeeks(elite);
        var record = run.GetWeeksInfo(elite, cycle);
        int stages = record.CurStage - 1;
        if (cycle > 0 && record.CurStage == 1)
        {
            // nothing won in the new round yet: the one before counts
            stages = TableTool.LocalModelManager.Instance.CarnivalWeeks.GetBeanById(--cycle)?.MaxStage ?? 0;
            record = run.GetWeeksInfo(elite, cycle);
        }
        ShowProgress(elite, elite ? Math.Max(cycle, 1) : cycle + 1, stages);
        ShowTime(stages >= 1 && stages < record.TimeList.GetSize() ? record.TimeList[stages] : 0);
    }

    void ShowProgress(bool elite, int cycle, int stages) =>
        ProgressText.Value = elite ? Tell("英雄模式排行榜进度", Tell("周目_" + cycle), stages) : Tell("排行榜进度", cycle, stages);

    void ShowTime(long seconds) => RankTimeText.Value = seconds is > 0 and < int.MaxValue ? LocalSave.UpdateTimeText(seconds) : Tell("未通关");

    public void onClose() => GameObject.Destroy();
}
