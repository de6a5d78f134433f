using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;
using TableTool;

/// <summary>A god, the wizard or a shop offers skills. However it closes, the room goes on and the player can move again.</summary>
[Window(Layer.eInGame, Mediator = NameConst.GetSkillListModuleMediator)]
[Hears(BATTLE_CHOOSESKILL_SKILL_CHOOSE, BATTLE_LEARN_WIZARD_SKILL)]
public sealed class GetSkillListUICtrl : MediatorCtrlBase
{
    const int Prelude = 10008096, Opening = 10008008, GodLight = 10008113, Learned = 10008027;
    const int GodSound = 5100004;
    /// <summary>More cards than anybody has to offer.</summary>
    const int Most = 99;
    const float PreludeTime = .7f, OpeningTime = .3f, CardAfterCard = .09f;

    public ButtonCtrl Button_Continue, tipsCloseBtn;
    public Text Text_Title, NoneSkillText, tipstitle, tipsDesc, TextChoose;
    public Image Skill_Icon;
    public List<SkillItemCtrl> SkillItemList;
    public GameObject tipsparent, mpanelObj;
    public Transform mEffectTran, mGodTypeTran;

    TryCreateEventsProxy.Transfer? mTransfer;
    GameObject? mGodTypeEffect;
    bool IsHaveSkill;
    readonly SequencePool mSequencePool = new();

    const string Cards = "cards", Partners = "partners";
    static LocalSave.RoomIn Here => GameLogic.Hold.BattleData.Memory.Here;
    static int Source => GameLogic.Self ? GameLogic.Self.NowSkillType : -1;

    protected override void OnInit()
    {
        Button_Continue.onClick = Leave;
        tipsCloseBtn.onClick = closeTips;
        foreach (var item in SkillItemList) (item.opentips, item.closetips, item.taken) = (OpenTips, closeTips, OthersFall);
    }

    protected override void OnOpen()
    {
        mTransfer = Mvc.Told<TryCreateEventsProxy.Transfer>();
        closeTips();
        Offer();
        mpanelObj.Active = false;
        bool atOnce = WindowUI.IsWindowOpened(WindowID.WindowID_EventGodWish) || Source is CardSource.LevelUps or CardSource.Wizard;
        if (!atOnce) GameLogic.PlayUIEffect(Prelude, mEffectTran, null);
        mSequencePool.Get().Wait(atOnce ? 0 : PreludeTime).Call(() => GameLogic.PlayUIEffect(Opening, mEffectTran, null)).Wait(OpeningTime).Call(ShowCards).Real();
        ShowSource();
        SoundManager.PlayUI(GodSound);
        WindowUI.CloseWindow(WindowID.WindowID_GuideChat);      // what it says is done
        GameLogic.Hold.Guide.Chooses(SkillItemList.Exists(item => item.GameObject.Active && item.IsDuet));
        LocalSave.Instance.IsCanLearnSkill = true;
    }

    void ShowSource()
    {
        var rooms = LocalModelManager.Instance.RoomConfig;
        RoomConfig? row = Source == CardSource.Wizard ? rooms.WizardConf : rooms.GetRoomConfigByGodType(Source);
        Skill_Icon.GameObject.Active = row != null;
        if (row != null) Skill_Icon.Sprite = SpriteManager.GetUICommon(row.Icon);
        Text_Title.Value = Tell(row?.Name ?? "恭喜你获得新的技能道具");
        GameTools.Drop(ref mGodTypeEffect);
        mGodTypeEffect = GameLogic.PlayUIEffect(GodLight + Source, mGodTypeTran, null);
    }

    // ---- the offer

    void Offer()
    {
        IsHaveSkill = false;
        var skills = Here.drawn.Once(Cards, () =>
        {
            var drawn = DrawNew(SkillItemList.Count);
            // there is a choice, as long as there is something to heal; but the only card that can grow may have been paid for
            if (drawn.Count < (Source == CardSource.LevelUps ? 1 : 2) && Source is not (CardSource.Wizard or CardSource.Stall) && EventAngelUICtrl.Helps) drawn.Add(EventAngelUICtrl.mRecoverHPId);
            return drawn;
        });
        // each of the wizard's skills brings a second one of its quality
        var partners = Here.drawn.Once(Partners, () => Source == CardSource.Wizard
            ? Draw(CardSource.WizardPartners, skills.ConvertAll(id => LocalModelManager.Instance.Skill_skill.GetBeanById(id)?.Quality ?? 0)) : new());
        for (int i = 0; i < SkillItemList.Count; i++)
        {
            bool offered = i < skills.Count;
            SkillItemList[i].GameObject.Active = offered;
            if (offered) SkillItemList[i].Init(skills[i], i < partners.Count ? partners[i] : -1);
            IsHaveSkill |= offered;
        }
        NoneSkillText.GameObject.Active = !IsHaveSkill;
        TextChoose.GameObject.Active = IsHaveSkill;
        SayChoose();
        Button_Continue.GameObject.Active = !IsHaveSkill || Source == CardSource.Stall;
    }

    /// <summary>Cards that this run has not seen come first, then those that were offered longest ago. Of the first the run before has a say: what it offered comes later, and no longer together.</summary>
    static List<int> DrawNew(int count)
    {
        var (seen, before) = (GameLogic.Hold.BattleData.Memory.offered, GameLogic.Hold.BattleData.Memory.offeredbefore);
        int Offered(int id) => Source == CardSource.LevelUps ? -id : id;       // to grow is another offer than to be learned
        var all = Draw(Source, Enumerable.Repeat(-1, Most));
        var drawn = all.OrderByDescending(Helps).ThenBy(id => seen.LastIndexOf(Offered(id))).ThenBy(id => before.Contains(Offered(id))).ThenByDescending(id => before.IndexOf(Offered(id)) % count)
            .Take(Math.Clamp(all.Count(Helps), 2, count)).ToList();
        seen.AddRange(drawn.Select(Offered));
        return drawn;
    }

    /// <summary>Whether there is something for it to do, now and in what is left of the run.</summary>
    static bool Helps(int id) => LocalModelManager.Instance.Skill_slotin.GetBeanById(id)?.Wants switch
    {
        1 => !GameLogic.Release.MapCreatorCtrl.BossBehind,
        2 => EventAngelUICtrl.Helps,
        _ => true,
    };

    static List<int> Draw(int source, IEnumerable<int> qualities)
    {
        var drawn = new List<int>();
        if (!GameLogic.Self) return drawn;
        EntityHero hero = GameLogic.Self;
        hero.ShuffleSkills();
        foreach (int quality in qualities)
            if (hero.GetRandom9Skill(source, quality) is > 0 and var skill) drawn.Add(skill);
        return drawn;
    }

    void ShowCards()
    {
        mpanelObj.Active = true;
        for (int i = 0; i < SkillItemList.Count; i++) if (SkillItemList[i].GameObject.Active) SkillItemList[i].Rise(i * CardAfterCard);
    }

    // ---- one is taken

    void OthersFall(SkillItemCtrl taken)
    {
        if (Source == CardSource.Stall) return;
        foreach (var item in SkillItemList) if (item != taken && item.GameObject.Active) item.Fall();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name is not (BATTLE_CHOOSESKILL_SKILL_CHOOSE or BATTLE_LEARN_WIZARD_SKILL) || notification.Body is not int skill) return;
        LocalSave.Instance.BattleIn_UpdateLevelUpSkills(0, null);
        if (notification.Name == BATTLE_LEARN_WIZARD_SKILL)
        {
            GameLogic.Self!.AddSkill(skill, 1, notification.SkillLevel);
            CInstance<TipsManager>.Instance.ShowSkill(skill);
            Leave();
            return;
        }
        if (skill == EventAngelUICtrl.mRecoverHPId) EventAngelUICtrl.Rest(GameLogic.Self!);
        else GameLogic.Self!.AddSkill(skill, notification.SkillLevel, -1);
        if (Source != CardSource.Stall) Leave();
        else
        {
            foreach (var item in SkillItemList) item.ShowPrice();
            SayChoose();
        }
    }

    protected override void OnClose()
    {
        mSequencePool.Clear();
        foreach (var item in SkillItemList) item.OnClose();
        LocalSave.Instance.IsCanLearnSkill = false;
        GameTools.Drop(ref mGodTypeEffect);
        if (GameLogic.Self)
        {
            if (IsHaveSkill)
            {
                GameLogic.PlayEffect(Learned, GameLogic.Self.position);
                GameLogic.Self.m_AniCtrl.SendEvent("jinengjieshou", false, true);
            }
            (GameLogic.Hold.BattleData.Memory.lastgod, GameLogic.Self.NowSkillType) = (Source, -1);
        }
        Here.drawn.Remove(Cards);
        Here.drawn.Remove(Partners);
        Here.owed = 0;
        Mvc.Send(God_Wish_Buy_OnCall);      // the well that it was wished at tells what the others do now
        mTransfer?.Callback?.Invoke();
    }

    // ---- more about one

    void OpenTips(int skillId, int level, int index)
    {
        tipsparent.Active = true;
        var args = LocalModelManager.Instance.Skill_skill.GetBeanById(skillId)?.ArgsTipsText?.GetValueOrDefault(level) ?? [];
        tipstitle.Value = LanguageManager.GetSkillName(skillId);
        tipsDesc.Value = LanguageManager.GetSkillTipsText(skillId, args);
    }
    void closeTips() => tipsparent.Active = false;

    protected override void OnLanguageChange()
    {
        NoneSkillText.Value = Tell("这位神现在没有别的东西给你。");
        SayChoose();
    }
    void SayChoose() => TextChoose.Value = Source == CardSource.Stall ? Tell("卡牌摊_水晶", (int)LocalSave.Instance.UserInfo_GetOblationGold())
        : Tell(SkillItemList.Count(item => item.GameObject.Active) == 1 ? "收下它" : Source == CardSource.LevelUps ? "旧卡升级_选择" : "选择一个：");
}
