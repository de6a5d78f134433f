using System;
using System.Collections.Generic;
using TableTool;

/// <summary>The boxes on the way through the chapters, one at a time. They are taken in order, each once its room is reached.</summary>
[Window(Layer.eFront, Purse = Purse.Shown)]
[Hears(MainUI_LayerUpdate)]
public sealed class LayerBoxUICtrl : MediatorCtrlBase
{
    const int Pitch = 160, Claimed = 1060012;

    public RectTransform window;
    public Text Text_Condition, Text_Target, Text_Got, Text_Get;
    public ButtonCtrl Button_Close, Button_Get, LeftBtn, RightBtn;
    public RedNodeCtrl LeftRedNode, RightRedNode;
    public ScrollIntLayerBoxCtrl mScrollInt;
    public Transform GoodsParent;
    public GameObject copyReward;

    /// <summary>What the box shown holds, each in its cell.</summary>
    readonly List<(LocalSave.RewardData Reward, PropOneEquip Cell)> goods = new();
    List<Box_ChapterBox> mDataList = new();
    LocalQuorvObjctPool mRewardPool;
    /// <summary>The place of the box shown, from 1; with DataMinValue it makes the box's id.</summary>
    int currentid;
    int WeekID = -1, DataMinValue;
    bool bFirst;
    Tween? seq;

    static LocalSave Save => LocalSave.Instance;
    static Box_ChapterBoxModel Boxes => LocalModelManager.Instance.Box_ChapterBox;
    static int Next => Save.Stage_GetNextID(true);
    static bool Reached(int id) => Save.mStage.CurrentStage * 100 + Save.mStage.StageLayerNum >= Boxes.GetNextLevel(id);

    protected override void OnInit()
    {
        window.AnchoredPosition = new(0, PlatformHelper.GetFringeHeight());
        Button_Close.onClick = Leave;
        mRewardPool = LocalQuorvObjctPool.Create(Transform);
        mRewardPool.CreateCache<PropOneEquip>(copyReward);
        mScrollInt.OnUpdateOne = (index, one) => one.Init(mDataList[index]);
        mScrollInt.DragDisableForce = true;
        copyReward.Active = false;
        Button_Get.onClick = Claim;
        LeftBtn.onClick = () => Turn(-1);
        RightBtn.onClick = () => Turn(1);
    }

    protected override void OnOpen()
    {
        int week = Save.GetGameRunData().GetCurWeeks(false);
        if (week != WeekID)
        {
            (WeekID, mDataList) = (week, Boxes.GetCurrentList(week));
            if (mDataList.Count > 0) DataMinValue = mDataList[0].ID - 1;
        }
        bFirst = true;
        mScrollInt.Init(mDataList.Count);
        LeftRedNode.SetType(RedNodeType.eWarning);
        RightRedNode.SetType(RedNodeType.eWarning);
        currentid = Math.Min(Next - DataMinValue, mDataList.Count);
        UpdateReward();
    }

    void Turn(int by)
    {
        if (currentid + by < 1 || currentid + by > mDataList.Count) return;
        currentid += by;
        UpdateReward();
    }

    void UpdateReward()
    {
        bool allTaken = currentid > mDataList.Count;
        currentid = Math.Clamp(currentid, 1, Math.Max(1, mDataList.Count));
        LeftBtn.GameObject.Active = currentid > 1;
        RightBtn.GameObject.Active = currentid < mDataList.Count;

        int id = currentid + DataMinValue, next = Next, level = Boxes.GetNextLevel(id);
        string place = level is > 0 and < int.MaxValue ? LanguageManager.GetStageLayer(level) : "";
        Text_Condition.Value = place == "" ? "" : Tell("Main_StageCount", level % 100);
        ShowRewards(allTaken ? [] : Boxes.GetDrops(id, WeekID));

        bool reached = Reached(id), canTake = id == next && reached, taken = id < next;
        Text_Got.GameObject.Active = allTaken;
        Button_Get.GameObject.Active = !allTaken && (canTake || taken);
        Button_Get.SetEnable(canTake, Tell("已领取"));
        Text_Get.Value = Tell(taken ? "已领取" : "LayerBox_Get");
        Text_Target.GameObject.Active = !allTaken && !canTake && !taken;
        Text_Target.Value = reached ? Tell("请先领取上一个奖励") : Tell(LocalModelManager.Instance.Stage_Level_stagechapter.IsMaxLevel(level / 100, level % 100) ? "LayerBox_Boss" : "LayerBox_Target", place);
        int waits = Reached(Math.Max(next, DataMinValue + 1)) && next <= DataMinValue + mDataList.Count ? 1 : 0;
        LeftRedNode.Value = id > next ? waits : 0;
        RightRedNode.Value = taken ? waits : 0;

        mScrollInt.GotoInt(currentid - 1, !bFirst && !allTaken);
        bFirst = false;
    }

    void ShowRewards(List<Drop_DropModel.DropData> rewards)
    {
        mRewardPool.Collect<PropOneEquip>();
        goods.Clear();
        foreach (var one in rewards)
        {
            var cell = mRewardPool.DeQueue<PropOneEquip>();
            GameTools.SetParentNormal(cell.Transform, GoodsParent);
            cell.RectTransform.AnchoredPosition = new(Pitch * goods.Count - Pitch / 2 * (rewards.Count - 1), 0);
            goods.Add((new() { type = (int)one.type, id = one.id, count = one.count }, cell));
            cell.Init(goods[^1].Reward);
        }
    }

    void Claim()
    {
        if (currentid != Next - DataMinValue) return;
        Save.PrepareFlights(goods.ConvertAll(one => one.Reward), i => goods[i].Cell.GetMiddlePosition());
        Save.base_lg.HallGreat_GetSectionReward(currentid + DataMinValue, WeekID);
        SoundManager.PlayUI(Claimed);
    }

    /// <summary>A box was taken: the next one comes when its coins have flown.</summary>
    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name != MainUI_LayerUpdate) return;
        seq?.Kill();
        seq = new Tween().Wait(1).Call(() =>
        {
            currentid = Next - DataMinValue;
            UpdateReward();
        });
    }

    protected override void OnClose()
    {
        seq?.Kill();
        Save.ClearFly();
        mScrollInt.DeInit();
    }

    protected override void OnLanguageChange() => Text_Got.Value = Tell("LayerBox_Got");
}

public sealed class ScrollIntLayerBoxCtrl : ScrollIntCtrl<LayerBoxOneCtrl>;

/// <summary>A box in the row: its chapter and room.</summary>
public sealed class LayerBoxOneCtrl : Component
{
    public Text Text_Stage, Text_Count;
    public Box_ChapterBox? m_Data { get; private set; }

    public void Init(Box_ChapterBox data)
    {
        m_Data = data;
        Text_Stage.Value = Tell("ChapterIndex_x", data.Chapter / 100);
        Text_Count.Value = (data.Chapter % 100).ToString();
    }
}
