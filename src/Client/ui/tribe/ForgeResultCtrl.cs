using System;

/// <summary>What has come from the fire, over everything else.</summary>
public sealed class ForgeResultCtrl : Component
{
    const int Made = 10008060;

    public PropOneEquip mReward;
    public Text RewardName;
    public ButtonCtrl RewardBtn, TrueBtn, Collect_Btn;

    /// <summary>After it has been looked at.</summary>
    public Action? onClose { get; set; }

    bool isJewel;

    protected override void Awake() => TrueBtn.onClick = () =>
    {
        GameObject.Active = false;
        onClose?.Invoke();
        if (isJewel) GameLogic.Hold.Guide.FirstJewel();
    };

    /// <param name="box">Where the piece lies.</param>
    /// <param name="collect">Keeps its plan; null when there is none worth it.</param>
    public void Show(int item, int count, int box, int place, Action? collect = null)
    {
        GameObject.Active = true;
        mReward.InitEquip(item, count);
        mReward.SetButtonEnable(false);
        var made = LocalSave.GetNewEquipByID(item, 1);
        (RewardName.Value, isJewel) = (made?.NameString ?? "", made?.Position is 6 or 7);
        RewardBtn.onClick = () => Look(item, box, place);
        Collect_Btn.GameObject.Active = collect != null;
        Collect_Btn.SetEnable(true);
        Collect_Btn.onClick = () =>
        {
            collect?.Invoke();
            Collect_Btn.SetEnable(false);
        };
        GameLogic.PlayUIEffect(Made, mReward.Transform, null);
    }

    /// <summary>The piece itself, with what luck has put into it.</summary>
    static void Look(int item, int box, int place)
    {
        var save = LocalSave.Instance;
        if (save.item_lg.GetItemBox(box)?.Get(place) is not { } made || made.ItemID != item) return;
        WindowUI.ShowWindow(WindowID.WindowID_EquipInfo, new EquipInfoModuleProxy(new()
        {
            one = save.GetEquipByUniqueID(made.ItemGUID.ToString()) ?? LocalSave.GetNewEquipByID(item, 1)!, ditem = made, IsShowWearParent = false,
        }));
    }
}
