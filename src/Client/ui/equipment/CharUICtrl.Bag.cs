using System;
using System.Collections.Generic;

// What the player owns, and the way from the bag onto the hero.
public sealed partial class CharUICtrl
{
    /// <summary>The places of brooch and whistle are there from the first jewel on.</summary>
    const int FirstJewel = 6, LastPlace = 8;
    const int WearSound = 1000007, WearEffect = 10008009;
    const float FlyTime = .3f, FlyScale = 1.1f;

    static readonly string[] sectionTitles = ["EquipUI_MyCollections", "EquipUI_Materials", "宝石", "宠物蛋", "宝箱"];
    static readonly EquipType[] sectionKinds = [EquipType.eEquip, EquipType.eMaterial, EquipType.eGem, EquipType.eBaby, EquipType.eRewardBox];

    public MainUIScrollRectInsideCtrl mInsideCtrl;
    public List<CharBagSectionCtrl> mSections;
    public CharSortCtrl mSortCtrl;
    public Text Text_Empty;
    /// <summary>Where a piece that is taken off flies to.</summary>
    public Transform wearctrlpos;
    /// <summary>The piece on its way.</summary>
    public EquipOneCtrl mWearCtrl;

    LocalQuorvObjctPool mCachePool;
    LocalSave.EquipOne? chosen;
    Vector3 chosenPlace;
    /// <summary>What happens when the flying piece arrives, or the player leaves before.</summary>
    Action? change;
    bool isWearing => change != null;

    void InitBag()
    {
        mCachePool = LocalQuorvObjctPool.Create(Transform);
        mCachePool.CreateCache<EquipOneCtrl>(ResourceManager.Load<GameObject>("UIPanel/CharUI/EquipOne")!);
        mSortCtrl.OnButtonClick = Refresh;
        mWearCtrl.GameObject.Active = false;
    }

    void ForgetBag()
    {
        mCachePool.Collect<EquipOneCtrl>();
        mWearCtrl.KillTweens();
        mWearCtrl.Transform.KillTweens();
        mWearCtrl.GameObject.Active = false;
        Change();
    }

    void Change()
    {
        var now = change;
        change = null;
        now?.Invoke();
    }

    void BagTexts()
    {
        for (int i = 0; i < mSections.Count; i++) mSections[i].mLineCtrl.SetText(Tell(sectionTitles[i]));
        mSortCtrl.OnLanguageChange();
    }

    /// <summary>Draws the worn pieces and the bag anew. Materials also show where places grow.</summary>
    void UpdateEquipsList()
    {
        Save.Equip_SetRefresh();
        bool jewels = Save.GetHaveEquips(true).Exists(one => one.Position is >= FirstJewel and < LastPlace);
        foreach (var place in mEquipBGList)
        {
            place.Init(Save.GetEquipByUniqueID(Save.mEquip.wears[place.index]));
            place.UpdateRed(mPageIndex);
            place.GameObject.Active = place.index < FirstJewel || jewels;
        }
        mCachePool.Collect<EquipOneCtrl>();
        bool first = true;
        for (int i = 0; i < mSections.Count; i++)
        {
            bool materials = sectionKinds[i] == EquipType.eMaterial;
            var things = mPageIndex == Role || mPageIndex == Level && materials ? CharSortCtrl.GetList(sectionKinds[i]) : [];
            if (mPageIndex == Role && materials) things.AddRange(CharSortCtrl.GetList(EquipType.eForgeMat));
            mSections[i].GameObject.Active = things.Count > 0;
            foreach (var thing in things)
            {
                var cell = mCachePool.DeQueue<EquipOneCtrl>();
                GameTools.SetParentNormal(cell.Transform, mSections[i].Cells);
                cell.Init(thing);
                cell.UpdateRedShow();
                cell.UpdateUpShow(mPageIndex);
                cell.OnClickEvent = one => Choose(one.equipdata!, one.Transform.Position);
                if (first && !thing.Overlying) GameLogic.Hold.Guide.mEquip.GoNext(1, cell.Transform, () => cell.OnClickEvent(cell), WindowID.WindowID_Main, WindowID.WindowID_Main);
                first = false;
            }
        }
        Text_Empty.GameObject.Active = mPageIndex == Role && !mSections[0].GameObject.Active;
    }

    // ---- a touch tells more, and lets wear it

    void Choose(LocalSave.EquipOne one, Vector3 place)
    {
        if (isWearing || mInsideCtrl.Velocity != Vector2.Zero) return;
        GameLogic.Hold.Guide.mEquip.CurrentOver(1);
        (chosen, chosenPlace) = (one, place);
        WindowUI.ShowWindow(WindowID.WindowID_EquipInfo, new EquipInfoModuleProxy(new()
        {
            one = one, ditem = Save.item_lg.GetItemByGUID(one.IsWear ? ItemBox.Worn : ItemBox.Bag, one.ItemGUID), wearcallback = WearCallBack, updatecallback = UpdateAttribute,
        }));
    }

    void WearCallBack()
    {
        if (chosen == null || isWearing) return;
        if (chosen.IsWear) TakeOff(chosen);
        else if (Save.Equip_GetCanWearIndex(chosen, out int place)) Wear(chosen, place);
    }

    /// <summary>The worn piece flies off, the chosen one flies in.</summary>
    void Wear(LocalSave.EquipOne one, int index)
    {
        if (index >= mEquipBGList.Count) return;
        var place = mEquipBGList[index];
        change = () => Save.EquipWear(one, index);
        SoundManager.PlayUI(WearSound);
        place.Unwear(wearctrlpos.Position, null);
        mWearCtrl.GameObject.Active = true;
        mWearCtrl.Init(one);
        mWearCtrl.SetButtonEnable(false);
        mWearCtrl.Transform.Position = chosenPlace;
        mWearCtrl.Transform.LocalScale = Vector3.One;
        mWearCtrl.Transform.MoveTo(place.Transform.Position, FlyTime).With(mWearCtrl.Transform.ScaleTo(new(FlyScale), FlyTime)).Call(() =>
        {
            mWearCtrl.GameObject.Active = false;
            Change();
            WornChanged(index);
            GameLogic.PlayUIEffect(WearEffect, place.Transform, null);
        }).Real();
    }

    void TakeOff(LocalSave.EquipOne one)
    {
        int index = one.WearIndex;
        SoundManager.PlayUI(WearSound);
        change = () => Save.EquipUnwear(one.UniqueID);
        mEquipBGList[index].Unwear(wearctrlpos.Position, () =>
        {
            if (!isWearing) return;     // the player has left
            Change();
            WornChanged(index);
        });
    }

    void WornChanged(int index)
    {
        if (mPageIndex < 0) return;
        Refresh();
        RereshPanelRed();
        if (index is WeaponPlace or ClothPlace) UpdateHero();
    }
}

/// <summary>Things of one kind in the bag.</summary>
public sealed class CharBagSectionCtrl : Component
{
    public UILineCtrl mLineCtrl;
    public Transform Cells;
}
