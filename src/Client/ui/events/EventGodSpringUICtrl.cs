using System.Collections.Generic;
using System.Linq;
using Jix.Util;
using TableTool;

/// <summary>What the fountain offers. It can be visited again, so nothing ends when it closes.</summary>
[Window(Layer.eInGame, Pop = true, Template = "godspringuipanel", Purse = Purse.Shown)]
[Hears(GodSpringBuy_OnCall)]
public sealed class EventGodSpringUICtrl : MediatorCtrlBase
{
    const int Opening = 10008008, Shine = 10008126;
    const float OpeningTime = .3f;

    public ButtonCtrl Button_Close;
    public Transform itemParent, mEffectTran, mGodTypeTran;
    public GameObject copyitems, mpanelObj;

    readonly MutiCachePool<GodSpringItemctrl> mCachePool = new();
    GameObject? mGodTypeEffect;
    Tween? seq;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        mCachePool.Init(GameObject, copyitems);
    }

    protected override void OnOpen()
    {
        mGodTypeEffect = GameLogic.PlayUIEffect(Shine, mGodTypeTran, mGodTypeEffect);
        mpanelObj.Active = false;
        GameLogic.PlayUIEffect(Opening, mEffectTran, null);
        seq = new Tween().Wait(OpeningTime).Call(() => mpanelObj.Active = true).Real();
        mCachePool.Show(GodSpringItemctrl.Offers, itemParent, (item, offer) => item.Init(offer.Key, offer.Value));
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == GodSpringBuy_OnCall) foreach (var item in mCachePool.Shown) item.UpdateInfo();
    }

    protected override void OnClose()
    {
        seq?.Kill();
        GameTools.Drop(ref mGodTypeEffect);
        EventSpringCtrl.Left();
    }
}

public sealed class GodSpringItemctrl : OfferCard
{
    const int Bought = 10008038;
    const string Fountain = "fountain";

    static LocalSave.RoomIn Here => GameLogic.Hold.BattleData.Memory.Here;
    /// <summary>What the room's fountain has, and which kind of each.</summary>
    public static Dictionary<int, int> Offers => Here.drawn.Once(Fountain, () =>
    {
        var run = LocalSave.Instance.GetGameRunData();
        return LocalModelManager.Instance.God_Spring.GetGodSpringDict(run.GetCurWeeks(run.GetRunIsElite()), run.RunStage).SelectMany(offer => new[] { offer.Key, offer.Value }).ToList();
    }).Chunk(2).ToDictionary(offer => offer[0], offer => offer[1]);
    public static bool IsSold(int id) => Here.IsSold(Fountain, id);
    public static bool IsAsked(int id) => Here.IsAsked(Fountain, id);

    public Text DescText, RoomNumText;

    God_Spring? mGodSpring;
    int mChildID;

    protected override (string, int) Good => (Fountain, mGodSpring!.ID);
    protected override int Price => mGodSpring?.NeedCoins?.GetValueOrDefault(mChildID) ?? 0;
    /// <summary>What it changes about the hero, as "HPMax% + 12".</summary>
    string? Change => mGodSpring?.Attributes?.GetValueOrDefault(mChildID) is { } change ? Utils.RemoveStringBracket(change) : null;
    int Reward => mGodSpring!.GetReward(mChildID, GameLogic.Hold.BattleData.Cycle, GameLogic.Hold.BattleData.Level_CurrentStage);

    public void Init(int ID, int childID)
    {
        mGodSpring = LocalModelManager.Instance.God_Spring.GetBeanById(ID);
        mChildID = childID;
        if (mGodSpring == null) return;
        Text_Name.Value = Tell("泉水名称" + mGodSpring.GroupID);
        object?[] args = Reward > 0 ? [Reward] : mGodSpring.DescText?.GetValueOrDefault(childID) is { } value ? [Utils.RemoveStringBracket(value)] : [];
        DescText.Value = Tell("泉水描述" + mGodSpring.GroupID, args);
        int rooms = LocalModelManager.Instance.Skill_skill.GetBeanById(mGodSpring.SkillID)?.CondRoomNum ?? 0;
        if (rooms > 0) rooms += LocalSave.Instance.GetExtraRoomNum();
        int left = GameLogic.Hold.BattleData.mModeData.GetMaxLayer() - GameLogic.Release.Mode.GetCurrentRoomID();
        bool forRun = Change is { Length: > 0 } change && !change.Contains("HPRecover");
        RoomNumText.Value = rooms > 0 && rooms < left ? Tell("持续时间：") + rooms + Tell("个房间") : rooms > 0 || forRun ? Tell("泉水_到底") : "";
        IconImg.Sprite = ResourceManager.GetSprite("battleuis", mGodSpring.Icon);
        UpdateInfo();
    }

    /// <summary>The server has taken the price.</summary>
    public static void Grant(int id, int option)
    {
        if (!GameLogic.Self || IsSold(id)) return;
        EntityHero hero = GameLogic.Self;
        var springs = GameLogic.Hold.BattleData.Memory.mLearnSpringList;
        if (!springs.Contains(id)) springs.Add(id);
        Here.Sell(Fountain, id);
        CInstance<TipsManager>.Instance.Clear();        // time stands still: what it tells of the water before would stay
        God_Spring? row = LocalModelManager.Instance.God_Spring.GetBeanById(id);
        if (row is { SkillID: > 0 })
        {
            hero.DoLearnSkill(row.SkillID, -1);
            hero.AddSkill(row.SkillID, 1, -1);
            CInstance<TipsManager>.Instance.ShowSkill(row.SkillID);
        }
        else if (row?.Attributes?.GetValueOrDefault(option) is { Length: > 0 } change)
            hero.Gain(Utils.RemoveStringBracket(change));
    }

    public void UpdateInfo()
    {
        if (mGodSpring == null) return;
        ShowPrice(IsSold(mGodSpring.ID));
        if (!IsBuy && Change is { } change && SkillTexts.Foretell(change) is { } gain) DescText.Value = gain;
    }

    protected override void Ask()
    {
        if (Reward > 0)
            LocalSave.Instance.AddFlyCurrency(new()
            {
                flystartpos = IconImg.Transform.Position, flyCurrencyNum = Reward,
                flyCurrencyType = mGodSpring!.GroupID switch { 6 => 8, 7 => 3, 8 => 9, _ => -1 },
            });
        LocalSave.Instance.base_lg.Game_SpringBuyItem(mGodSpring!.ID, mChildID);
        GameLogic.PlayUIEffect(Bought, Transform, null);
    }
}
