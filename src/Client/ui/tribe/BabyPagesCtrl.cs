using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Pets to leaf through, the player's or another one's: a pet stands there, and what it has become is told below.</summary>
public sealed class BabyPagesCtrl : Component
{
    public NewBabyItemCtrl mBabyItem;
    /// <summary>Their names, a page each: whoever is in sight stands below.</summary>
    public UIPageScroll Names;
    public Text babyName;
    public RedNodeCtrl BeginRed, EndRed;
    /// <summary>The pet stands below it.</summary>
    public Transform modeltran;

    int mbabyIndex;
    bool IsOtherPlayer;
    GameObject? mModelObj;

    static LocalSave Save => LocalSave.Instance;
    /// <summary>A pet whose egg does not exist yet has no page.</summary>
    public static List<Character_Baby> Pets => LocalModelManager.Instance.Character_Baby.GetCharBabyList().FindAll(pet => LocalModelManager.Instance.Equip_equip.GetBeanById(pet.UnlockCostItemID) != null);

    protected override void Awake()
    {
        foreach (var pet in Pets) babyName.GameObject.Instantiate(Names.Content).GetComponent<Text>()!.Id = new(pet.Name);
        babyName.GameObject.Active = false;
        Names.OnPageChanged = pages => UpdateBabyItem(pages.CurrentPage);
        mBabyItem.Init();
    }

    public void Open(bool other)
    {
        if (IsOtherPlayer = other) Names.CurrentPage = 0;
        UpdateBabyItem(mbabyIndex);
    }

    public void Close() => GameTools.Drop(ref mModelObj);

    public void Find(int pet) { if (Pets.FindIndex(row => row.BabyID == pet) is >= 0 and var at) Names.CurrentPage = at; }

    void UpdateBabyItem(int index)
    {
        var pet = Pets[mbabyIndex = index];
        mBabyItem.InitBaby(pet, IsOtherPlayer);
        InitBabyModel(pet);
        RefreshRed();
    }

    void InitBabyModel(Character_Baby pet)
    {
        Close();
        if ((mModelObj = CharUIHeroCtrl.Place(pet.BabyID, modeltran)) is not { } model) return;
        model.Transform.LocalScale = default;
        model.Transform.ScaleTo(new(pet.ModelScale), .3f).Ease(Ease.OutBack).Real();
    }

    /// <summary>The arrows tell when somebody on their side waits for something.</summary>
    void RefreshRed()
    {
        var waiting = IsOtherPlayer ? [] : Save.CanUnLockBabyList().Concat(Save.IsBabyCanLevelUp()).Concat(Save.IsBabyCanStarUp()).Select(id => Pets.FindIndex(pet => pet.BabyID == id)).ToList();
        BeginRed.Warn(waiting.Exists(at => at < mbabyIndex));
        EndRed.Warn(waiting.Exists(at => at > mbabyIndex));
    }

    public void OnHandleNotification(Notification notification)
    {
        if (notification.Name is not (Baby_Combat_OnCall or Baby_UnLock_OnCall or Baby_Level_OnCall or Get_Item_OnCall or Money_Add_OnCall or PUB_UI_UPDATE_CURRENCY)) return;
        mBabyItem.OnHandleNotification(notification);
        RefreshRed();
    }

    public void OnLanguageChange() => mBabyItem.LanguageChange();
}
