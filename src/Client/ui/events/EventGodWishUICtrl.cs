using System;
using System.Collections.Generic;
using TableTool;

/// <summary>Three wishes for crystals.</summary>
[Window(Layer.eInGame, Pop = true)]
[Hears(God_Wish_Buy_OnCall, BattleRefreshOblationGodWish_OnCall)]
public sealed class EventGodWishUICtrl : EventUICtrlBase
{
    const int maxNum = 3, Shine = 10008040;

    public ButtonCtrl Button_Close;
    public Transform itemParent, window;
    public GameObject copyitems;

    readonly MutiCachePool<GodWishItemctrl> mCachePool = new();

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        mCachePool.Init(GameObject, copyitems);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        GameLogic.PlayUIEffect(Shine, window, null);
        if (!Hero) return;
        mCachePool.Show(GodWishItemctrl.Offers(Draw), itemParent, (item, wish) => item.Init(wish));
    }

    protected override void OnClose()
    {
        base.OnClose();
        EventWellCtrl.Left();
    }

    static List<int> Draw()
    {
        var table = LocalModelManager.Instance.God_Wish;
        var wishes = new List<int>();
        var offered = table.GetGodWishList(GodWishItemctrl.CanGrow);
        for (int i = 0; i < maxNum && offered.Count > 0; i++)
        {
            God_Wish wish = table.RandomGodWish(offered);
            if (offered.Remove(wish)) wishes.Add(wish.ID);
        }
        return wishes;
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == God_Wish_Buy_OnCall) foreach (var item in mCachePool.Shown) item.UpdateInfo();
        if (notification.Name != BattleRefreshOblationGodWish_OnCall || !int.TryParse(notification.Body?.ToString(), out int id)) return;
        foreach (var item in mCachePool.Shown) if (item.mGodWish.ID == id) item.DeductFinal();
    }
}

public sealed class GodWishItemctrl : OfferCard
{
    const string Well = "well", God = "god";

    public God_Wish mGodWish { get; private set; }
    static LocalSave.RoomIn Here => GameLogic.Hold.BattleData.Memory.Here;
    /// <summary>The wishes of the room's well.</summary>
    public static List<God_Wish> Offers(Func<List<int>> draw) => Here.drawn.Once(Well, draw).ConvertAll(id => LocalModelManager.Instance.God_Wish.GetBeanById(id)!);

    /// <summary>The hero's cards that a wish could improve.</summary>
    public static List<int> CanGrow => LocalModelManager.Instance.Skill_skill.GetAllNextSkill(GameLogic.Self!.GetLearnSkill());

    /// <summary>Whether the room has a well that could still grant something.</summary>
    public static bool HasWishes => Here.drawn.GetValueOrDefault(Well)?.Exists(id => !Here.IsSold(Well, id)) == true;

    protected override (string, int) Good => (Well, mGodWish.ID);
    protected override int Price => mGodWish.NeedCoins;

    public void Init(God_Wish wish)
    {
        mGodWish = wish;
        string name = Tell(wish.Name), icon = wish.Icon;
        if (wish.ID == (int)God_WishModel.Wish_Type.Skill_Up && CanGrow is [var card])
            name = (Tell("Wish_3_只有", LanguageManager.GetSkillName(card)) + '\n' + SkillTexts.Compare(LocalModelManager.Instance.Skill_skill.GetBeanById(card), GameLogic.Self!.GetLearnSkill()[card])).TrimEnd();
        if (wish.RoomID > 0)
        {
            // every wish of the room that names a god names the same
            var rooms = LocalModelManager.Instance.RoomConfig;
            if (rooms.GetBeanById(Here.drawn.Once(God, () => rooms.GetRandGodID(wish.RoomID, GameLogic.Hold.BattleData.Memory.gods))) is { } god) (name, icon) = (Tell("Wish_7_名", Tell(god.Name)), god.Icon);
        }
        Text_Name.Value = name;
        IconImg.Sprite = SpriteManager.GetUICommon(icon);
        UpdateInfo();
    }

    public void UpdateInfo()
    {
        ShowPrice(Here.IsSold(Well, mGodWish.ID));
        if (!IsBuy && SkillTexts.Foretell(mGodWish.Attributes) is { } gain) Text_Name.Value = gain;
    }

    /// <summary>Whom the last wish named: the hero may have left its room when the answer comes.</summary>
    static int named;
    protected override void Ask()
    {
        named = Here.drawn.GetValueOrDefault(God)?[0] ?? 0;
        LocalSave.Instance.base_lg.Game_OblationDeduct(mGodWish.ID, mGodWish.NeedCoins);
    }

    /// <summary>Whose skills it opens; below 1 nobody's.</summary>
    static int GodOf(God_Wish wish) => wish.RoomID > 0 ? LocalModelManager.Instance.RoomConfig.GetChildKey(wish.RoomID, Here.drawn.GetValueOrDefault(God)?[0] ?? named) : wish.GodType;

    /// <summary>The server has taken the price.</summary>
    public static void Grant(int id)
    {
        if (!GameLogic.Self) return;
        EntityHero hero = GameLogic.Self;
        if (Here.IsSold(Well, id) || LocalModelManager.Instance.God_Wish.GetBeanById(id) is not { Chance: > 0 } wish) return;      // the others are a stall's cards
        Here.Sell(Well, id);
        if (!string.IsNullOrEmpty(wish.Attributes)) hero.Gain(wish.Attributes);
        else if (GodOf(wish) is > 0 and var god)
        {
            hero.NowSkillType = Here.owed = god;
            WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
        }
    }

    public void DeductFinal()
    {
        ShowPrice(true);
        Mvc.Send(God_Wish_Buy_OnCall);
    }
}
