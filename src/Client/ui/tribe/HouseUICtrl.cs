using System;
using TableTool;

/// <summary>A house that comes to whoever lacks what it makes: take it, or let it grow, and go on.</summary>
public abstract class HouseUICtrl(int building, int offer = 0) : TribeTabsCtrl
{
    public ButtonCtrl Close_Btn, Offer_Btn;

    public static readonly WindowID[] Windows =
        [WindowID.WindowID_TribeInfo, WindowID.WindowID_MainHouse, WindowID.WindowID_WoodHouse, WindowID.WindowID_StoneHouse, WindowID.WindowID_FoodHouse];

    /// <summary>News of the camp wait until the player has closed it.</summary>
    public static bool IsAnyOpen => Array.Exists(Windows, id => id != WindowID.WindowID_TribeInfo && WindowUI.IsWindowOpened(id));

    /// <summary>The small window of a building; none for most.</summary>
    static WindowID WindowOf(int building) => building switch
    {
        Building.Hearth => WindowID.WindowID_MainHouse, Building.WoodHut => WindowID.WindowID_WoodHouse, Building.Quarry => WindowID.WindowID_StoneHouse,
        Building.PetHouse => WindowID.WindowID_FoodHouse,
        _ => WindowID.WindowID_Invaild,
    };

    /// <summary>The house that makes a currency, by its slot; -1 when none does.</summary>
    static int MakerOf(int slot) => slot switch
    {
        Slot.Keys => Building.Hearth, Slot.Stone => Building.Quarry, Slot.Wood => Building.WoodHut, Slot.ForgeKeys => Building.Forge,
        Slot.TalentKeys => Building.Tree, Slot.PetFood => Building.PetHouse, _ => -1,
    };

    /// <summary>Says which currency is missing, and who makes it.</summary>
    public static void TellShort(int slot)
    {
        string name = Tell("Currency_" + slot);
        CInstance<TipsUIManager>.Instance.Show(MakerOf(slot) is >= 0 and var house ? Tell("缺少", name, Tell("Tribe_" + house)) : Tell("缺少货币", name));
    }

    /// <summary>Tells what it is, how much is there and what is asked, and leads to who makes it.</summary>
    public static void OfferWay(int slot, int price)
    {
        int house = MakerOf(slot);
        if (house < 0 || GameLogic.InGame) TellShort(slot);
        else WindowUI.ShowPopWindowUI(Tell("Currency_" + slot), Tell("货币描述" + slot) + '\n' + Tell("缺少_去看看", LocalSave.Instance.CurrencyData[slot], price), () => Visit(slot));
    }

    /// <summary>Shows who makes a currency, by its slot. False when nobody in the camp does.</summary>
    public static bool Visit(int slot)
    {
        int house = MakerOf(slot);
        if (house < 0 || GameLogic.InGame) return false;
        if (LocalSave.Instance.GetBuildData(house).Level < 1)
            CInstance<TipsUIManager>.Instance.Show(Tell("Tribe_" + house) + Tell("：") + TribeItemCtrl.GetMissing(house));
        else Open(house);
        return true;
    }

    public static void Open(int house)
    {
        var small = WindowOf(house);
        if (small == WindowID.WindowID_Invaild) Mvc.Register(new TribeWindowProxy(new() { mBuildType = house, mTabIndex = 0 }));
        foreach (var other in Windows) if (other != small) WindowUI.CloseWindow(other);
        WindowUI.ShowWindow(small == WindowID.WindowID_Invaild ? WindowID.WindowID_TribeInfo : small);
    }

    protected override string ViewPanel => Folder + "houseview";
    protected override string BuildPanel => Folder + "housebuild";

    protected override void OnInit()
    {
        base.OnInit();
        mBuildType = building;
        Close_Btn.onClick = () => { if (!Back()) Leave(); };
        Offer_Btn.onClick = () =>
        {
            Leave();
            CurrencyOneCtrl.OpenPayGift(offer);
        };
    }

    protected override void OnOpen()
    {
        Battle_Btn!.GameObject.Active = OwnWord != "";
        Offer_Btn.GameObject.Active = offer > 0 && CurrencyOneCtrl.HasPayGift(offer);
        Choose(OwnWord != "" ? Battle_Btn! : All_Btn);
    }

    protected override void OnClose()
    {
        base.OnClose();
        new Tween().Wait(.1f).Call(() => Mvc.Send(Update_Guide_Tribe, mBuildType)).Real();
    }
}

[Window(Layer.eFrontEvent, Pop = true, Template = "MainUI/Tribe/mainhouse")]
[Hears(Build_GetReward_OnCall, Build_LevelUp_OnCall, Build_Complete_OnCall)]
public sealed class MainHouseUICtrl() : HouseUICtrl(Building.Hearth) { protected override string OwnWord => ""; }

[Window(Layer.eFrontEvent, Pop = true, Template = "MainUI/Tribe/woodhouse")]
[Hears(Build_GetReward_OnCall, Build_LevelUp_OnCall, Build_Complete_OnCall)]
public sealed class WoodHouseUICtrl() : HouseUICtrl(Building.WoodHut, 4005) { protected override string OwnWord => ""; }

[Window(Layer.eFrontEvent, Pop = true, Template = "MainUI/Tribe/stonehouse")]
[Hears(Build_GetReward_OnCall, Build_LevelUp_OnCall, Build_Complete_OnCall)]
public sealed class StoneHouseUICtrl() : HouseUICtrl(Building.Quarry, 4006) { protected override string OwnWord => ""; }

/// <summary>The pets' yard. Its food goes into the bowls of the two who come along.</summary>
[Window(Layer.eFrontEvent, Pop = true, Template = "MainUI/Tribe/foodhouse")]
[Hears(Build_GetReward_OnCall, Build_LevelUp_OnCall, Build_Complete_OnCall, Baby_Level_OnCall)]
public sealed class FoodHouseUICtrl() : HouseUICtrl(Building.PetHouse, 4004)
{
    protected override string OwnPanel => Folder + "bowl";
    protected override string OwnWord => "喂养";

    protected override void OnLanguageChange()
    {
        base.OnLanguageChange();
        Text_Title!.Value = Tell("美食屋");
    }
}

/// <summary>The two pets that come along, and what the next level of each takes.</summary>
public sealed class BowlCtrl : TribeBaseCtrl
{
    public BowlRowCtrl First, Second;
    public Text Nobody;

    protected override void OnOpen() => Show();
    protected override void OnLanguageChange() => Show();

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name is Baby_Level_OnCall or PUB_UI_UPDATE_CURRENCY or Build_GetReward_OnCall) Show();
    }

    void Show()
    {
        First.Show(Save.GetCombatBabyID(0));
        Second.Show(Save.GetCombatBabyID(1));
        Nobody.Value = First.GameObject.Active || Second.GameObject.Active ? "" : Tell("喂养_没有伙伴");
    }
}

public sealed class BowlRowCtrl : Component
{
    public Image Icon;
    public Text Text_Name, Text_Level, Text_Price;
    public GameObject Price;
    public ButtonCtrl Button_Feed;

    Character_Baby? pet;

    protected override void Awake() => Button_Feed.onClick = () =>
    {
        if (pet == null) return;
        if (LocalSave.Instance.BabyCanLevelUp(pet)) LocalSave.Instance.base_lg.Pet_BabyLevelUp(pet.BabyID);
    };

    /// <param name="id">-1: nobody.</param>
    public void Show(int id)
    {
        var save = LocalSave.Instance;
        pet = LocalModelManager.Instance.Character_Baby.GetBeanById(id);
        GameObject.Active = pet != null;
        if (pet == null) return;
        var info = save.GetBabyInfo(id);
        var step = info.Level < pet.UpLevelMax ? LocalModelManager.Instance.Equip_Upgrade.GetBeanById(info.Level) : null;
        Icon.Sprite = SpriteManager.GetEquip(pet.UnlockCostItemID);
        Text_Name.Value = Tell(pet.Name);
        bool starred = step == null || info.Star >= step.BabyStarCondNum;
        Text_Level.Value = step == null ? Tell("已满级") : starred ? Tell("等级：") + (info.Level + 1) : Tell("需求星数", step.BabyStarCondNum);
        Button_Feed.GameObject.Active = step != null;
        Price.Active = starred;
        Text_Price.Value = step == null ? "" : CurrencyUICtrl.Price(Slot.PetFood, step.BabyUpLevelCoins);
        Text_Price.Color = step != null && save.CurrencyData[Slot.PetFood] < step.BabyUpLevelCoins ? GoldTextCtrl.redColor : Color.White;
        Button_Feed.SetEnable(save.BabyCanLevelUp(pet), starred ? Tell("货币不足") : Text_Level.Value);
    }
}
