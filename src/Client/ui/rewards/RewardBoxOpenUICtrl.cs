using System.Collections.Generic;
using System.Linq;

/// <summary>What came out of a chest that was opened in the bag.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true, Template = "rewardboxopenpanel")]
public sealed class RewardBoxOpenUICtrl : MediatorCtrlBase
{
    const int Effect = 10008070, Sound = 1060058;

    public Text RewardName;
    public ButtonCtrl SureBtn;
    public Transform RewardParent, RewardList;

    RewardCells cells;
    GameObject? mEffectObj;

    protected override void OnInit()
    {
        cells = new(Transform);
        SureBtn.onClick = Leave;
    }

    protected override void OnOpen()
    {
        var won = Mvc.Told<RewardShowProxy.Transfer>()?.list ?? [];
        cells.Show(won.ConvertAll(one => new LocalSave.RewardData { type = (int)one.type, id = one.id, count = one.count }), RewardList);
        RewardName.Value = string.Join("\n", won.Select(one => LocalSave.GetNewEquipByID(one.id, one.count)?.NameString));
        mEffectObj = GameLogic.PlayUIEffect(Effect, RewardParent, mEffectObj);
        SoundManager.PlayUI(Sound);
        Mvc.Send(Use_ItemBox_OnCall);
    }

    protected override void OnClose() => GameTools.Drop(ref mEffectObj);
}

public sealed class BoxRewardModuleProxy(BoxRewardModuleProxy.Transfer data) : Proxy(nameof(BoxRewardModuleProxy), data)
{
    public sealed class Transfer { public List<RewardData> RewardDataList = new(); }
    /// <summary>Type: 1 a currency, 3 a thing.</summary>
    public sealed record RewardData(int type, int id, int count);
}

/// <summary>Rewards to look at, such as what a rank pays.</summary>
[Window(Layer.eFront)]
public sealed class BoxRewardUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Sure;
    public Transform mScrollContent;

    RewardCells cells;

    protected override void OnInit()
    {
        cells = new(Transform);
        Button_Sure.onClick = Leave;
    }

    protected override void OnOpen()
    {
        cells.Clear();
        if (Mvc.Told<BoxRewardModuleProxy.Transfer>() is { } told) InitReward(told.RewardDataList);
    }

    void InitReward(List<BoxRewardModuleProxy.RewardData> list)
    {
        foreach (var reward in list)
        {
            var cell = cells.Add(mScrollContent);
            if (reward.type == (int)PropType.eEquip) cell.InitEquip(reward.id, reward.count);
            else if (reward.type == (int)PropType.eCurrency) cell.InitCurrency(reward.id, reward.count);
        }
    }
}
