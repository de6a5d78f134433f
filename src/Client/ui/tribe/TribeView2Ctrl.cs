/// <summary>The overview of the hunting ground, which brings experience, gold and equipment.</summary>
public sealed class TribeView2Ctrl : TribeViewCtrl
{
    public ProgressTextCtrl mReward2Progress;
    public GameObject equipitem, Found;
    public Transform equipContent;

    LocalQuorvObjctPool mEquipPool;

    protected override void OnInit()
    {
        base.OnInit();
        mEquipPool = LocalQuorvObjctPool.Create(Transform);
        mEquipPool.CreateCache<PropOneEquip>(equipitem);
        equipitem.Active = false;
    }

    protected override bool HasRoom => base.HasRoom || mBuildData.ValueList[1] < mBuildInfo!.ValueNum2 || Save.mEquip.BuildProduce_box.GetIdleNum() != 0;

    protected override void ShowOutput()
    {
        base.ShowOutput();
        mReward2Progress.max = mBuildInfo!.ValueNum2;
        mReward2Progress.current = mBuildData.ValueList[1];
        KeyIcon.Sprite = SpriteManager.GetUICommonCurrency(CurrencyType.Exp);
        mEquipPool.Collect<PropOneEquip>();
        var found = Save.mEquip.GetProduceEquipList();
        Found.Active = found.Count > 0;
        foreach (var one in found)
        {
            var cell = mEquipPool.DeQueue<PropOneEquip>();
            GameTools.SetParentNormal(cell.Transform, equipContent);
            cell.Transform.LocalScale = new(.75f);
            cell.InitEquip(one.EquipID, one.Count);
        }
    }
}
