using System.Collections.Generic;
using System.Linq;
using ClientLogic.NetPacket;
using TableTool;
using Jix.Util;

/// <summary>What the pets have found while the player was away.</summary>
[Window(Layer.eFrontMask, Pop = true, Template = "offline")]
public sealed class OffLineUICtrl : MediatorCtrlBase
{
    const int Hour = 3600, Told = 2;

    public Text Info_Time, Text_Finds;
    public ButtonCtrl rewardBtn;
    public PropOneEquip mGold;
    public GameObject mFinds;

    static LocalSave Save => LocalSave.Instance;
    static float Away => Save.base_lg.GetOfflineTime();

    /// <summary>Pets that have been alone for an hour have something to show.</summary>
    public static bool HasReward => Away >= Hour && Save.Equip_get_equip_babies().Count > 0;

    static long GetOffLineGold() => Formula.GetOfflineGold((int)Away, Save.GetBabyTotalLevel(), Save.GetBabyRatio(Character_BabyModel.GoldWhileAway));

    /// <summary>A thing for each hour, as soon as there is a chapter to search.</summary>
    static int GetOffLineEuipNum() => LocalModelManager.Instance.Stage_Level_stagechapter.GetReached(Save.GetGameRunData()) > 1 ? (int)Away / Hour : 0;

    protected override void OnInit() => rewardBtn.onClick = OnRewardClick;

    protected override void OnOpen()
    {
        mGold.InitCurrency((int)CurrencyType.Gold, GetOffLineGold(), Slot.Gold);
        mFinds.Active = GetOffLineEuipNum() > 0;
        Text_Finds.Value = "x" + GetOffLineEuipNum();
    }

    /// <summary>What the pets have really found, the best first: a word is enough, it lies in the bag.</summary>
    public static void Found(List<ItemRewardNotice> things)
    {
        var found = things.Select(one => new Drop_DropModel.DropData(PropType.eEquip, (int)one.ItemID, one.ItemNum))
            .OrderByDescending(one => LocalModelManager.Instance.Equip_equip.GetBeanById(one.id)?.Quality).ThenBy(one => one.id).ToList();
        if (found.Count > 0) CInstance<TipsUIManager>.Instance.Say(Tell("宠物找到", RewardSimpleUICtrl.Names(found, Told)));
    }

    void OnRewardClick()
    {
        Save.Request_OfflineReward();
        Leave();
    }

    protected override void OnLanguageChange() => Info_Time.Value = Utils.GetSecond3String((long)Away);
}
