using System.Collections.Generic;
using Jix.Util;

/// <summary>The one thing that came out of a chest.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true, Template = "rewardboxopenpanel")]
public sealed class RewardBoxOpenUICtrl : MediatorCtrlBase
{
    const int Effect = 10008070, Sound = 1060058;

    public Text RewardName;
    public Image RewardBg, RewardIcon;
    public ButtonCtrl SureBtn;
    public Transform RewardParent;

    GameObject? mEffectObj;

    protected override void OnInit() => SureBtn.onClick = Leave;

    protected override void OnOpen()
    {
        if (LocalSave.Instance.OpenBoxGetRewardID is not (> 0 and var id)) return;
        var one = LocalSave.GetNewEquipByID(id, 1);
        RewardBg.Sprite = SpriteManager.GetCharUI(Utils.FormatString("CharUI_Quality{0}", one.Quality));
        RewardIcon.Sprite = one.Icon;
        RewardName.Value = one.NameString;
        mEffectObj = GameLogic.PlayUIEffect(Effect, RewardParent, mEffectObj);
        SoundManager.PlayUI(Sound);
        Mvc.Send("Use_ItemBox_OnCall");
    }

    protected override void OnClose()
    {
        LocalSave.Instance.OpenBoxGetRewardID = -1;
        GameTools.Drop(ref mEffectObj);
    }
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
