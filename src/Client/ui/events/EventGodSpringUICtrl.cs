using System.Collections.Generic;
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
        if (GameLogic.Self) ShowOffers(GameLogic.Self);
    }

    void ShowOffers(EntityHero hero)
    {
        if (hero.mGodSpringPrice.Count == 0)
        {
            var run = LocalSave.Instance.GetGameRunData();
            foreach (var (id, option) in LocalModelManager.Instance.God_Spring.GetGodSpringDict(run.GetCurWeeks(run.GetRunIsElite()), run.RunStage))
                hero.mGodSpringPrice.Add(id, option);
        }
        mCachePool.Show(hero.mGodSpringPrice, itemParent, (item, offer) => item.Init(offer.Key, offer.Value, hero.mGodSpringBuy.GetValueOrDefault(offer.Key)));
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == GodSpringBuy_OnCall) foreach (var item in mCachePool.Shown) item.UpdateInfo();
    }

    protected override void OnClose()
    {
        seq?.Kill();
        GameTools.Drop(ref mGodTypeEffect);
        if (GameLogic.Self) EventSpringCtrl.Left(GameLogic.Self);
    }
}

public sealed class GodSpringItemctrl : OfferCard
{
    const int Bought = 10008038;

    public Text DescText, RoomNumText;

    God_Spring? mGodSpring;
    int mChildID;

    protected override int Price => mGodSpring?.NeedCoins?.GetValueOrDefault(mChildID) ?? 0;

    public void Init(int ID, int childID, bool isbuy)
    {
        mGodSpring = LocalModelManager.Instance.God_Spring.GetBeanById(ID);
        mChildID = childID;
        if (mGodSpring == null) return;
        ShowPrice(isbuy);
        Text_Name.Value = Tell("泉水名称" + mGodSpring.GroupID);
        object?[] args = mGodSpring.DescText?.GetValueOrDefault(childID) is { } value ? [Utils.RemoveStringBracket(value)] : [];
        DescText.Value = Tell("泉水描述" + mGodSpring.GroupID, args);
        int rooms = LocalModelManager.Instance.Skill_skill.GetBeanById(mGodSpring.SkillID)?.CondRoomNum ?? 0;
        RoomNumText.Value = rooms > 0 ? Tell("持续时间：") + rooms + Tell("个房间") : "";
        IconImg.Sprite = ResourceManager.GetSprite("battleuis", mGodSpring.Icon);
    }

    /// <summary>The server has taken the price.</summary>
    public static void Grant(int id, int option)
    {
        if (!GameLogic.Self) return;
        EntityHero hero = GameLogic.Self;
        if (LocalSave.Instance.mBattleIn is { } run && !run.mLearnSpringList.Contains(id)) run.mLearnSpringList.Add(id);
        if (hero.mGodSpringBuy.ContainsKey(id)) hero.mGodSpringBuy[id] = true;
        God_Spring? row = LocalModelManager.Instance.God_Spring.GetBeanById(id);
        if (row is { SkillID: > 0 })
        {
            hero.DoLearnSkill(row.SkillID, -1);
            hero.AddSkill(row.SkillID, 1, -1);
            CInstance<TipsManager>.Instance.ShowSkill(row.SkillID);
        }
        else if (row?.Attributes?.GetValueOrDefault(option) is { Length: > 0 } change)
            hero.m_EntityData.ExcuteAttributes(Utils.RemoveStringBracket(change));
    }

    public void UpdateInfo()
    {
        if (GameLogic.Self && mGodSpring != null) ShowPrice(GameLogic.Self.mGodSpringBuy.GetValueOrDefault(mGodSpring.ID));
    }

    protected override void Ask()
    {
        if (mGodSpring!.ServerReward?.TryGetValue(mChildID, out int reward) == true)
            LocalSave.Instance.AddFlyCurrency(new()
            {
                flystartpos = IconImg.Transform.Position, flyCurrencyNum = reward,
                flyCurrencyType = mGodSpring.GroupID switch { 6 => 8, 7 => 3, 8 => 9, _ => -1 },
            });
        LocalSave.Instance.base_lg.Game_SpringBuyItem(mGodSpring.ID, mChildID);
        GameLogic.PlayUIEffect(Bought, Transform, null);
    }
}
