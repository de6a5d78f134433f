using System.Collections.Generic;

public sealed class ChooseSkillProxy(ChooseSkillProxy.Transfer data) : Proxy(nameof(ChooseSkillProxy), data)
{
    public enum ChooseSkillType { eLevel, eFirst }
    public sealed class Transfer { public ChooseSkillType type; }
}

/// <summary>A light runs over nine skills until the player stops it.</summary>
[Window(Layer.eInGame, Mediator = NameConst.ChooseSkillModuleMediator)]
public sealed class ChooseSkillUICtrl : OneSkillUICtrl
{
    const float delayTime = .2f;
    const int StepSound = 5200015;

    public ButtonCtrl stopButton;
    public Text Text_Level, Text_Content;
    public Image ranImage;
    public List<ChooseSkillOneCtrl> chooseones;

    ChooseSkillProxy.Transfer? mTransfer;
    int level, index;
    bool isStop;
    Tween? step;

    protected override void OnInit() => stopButton.onClick = StopRandon;
    public void StopRandon() => isStop = true;

    protected override void OnOpen()
    {
        mTransfer = Mvc.Told<ChooseSkillProxy.Transfer>();
        if (mTransfer == null || !GameLogic.Self) return;
        isStop = false;
        index = 0;
        level = GameLogic.Self.m_EntityData.GetLevel();
        GameLogic.SetPause(true);
        var offer = GameLogic.Hold.BattleData.Memory.levelupskills is { Count: > 0 } open ? open : GetSkill9();
        LocalSave.Instance.BattleIn_UpdateLevelUpSkills((int)mTransfer.type, offer);
        for (int i = 0; i < chooseones.Count; i++)
            chooseones[i].Init(offer is not { Count: > 0 } ? 0 : offer[i < offer.Count ? i : Rng.Int(0, offer.Count)]);
        ranImage.Color = ranImage.Color with { A = 0 };
        AutoRanSkill();
    }

    List<int> GetSkill9() => mTransfer!.type == ChooseSkillProxy.ChooseSkillType.eFirst ? GameLogic.Self!.GetFirstSkill9() : GameLogic.Self!.GetSkill9();

    void AutoRanSkill()
    {
        SoundManager.PlayUI(StepSound);
        var lit = chooseones[index];
        ranImage.Transform.Position = lit.Transform.Position;
        step = ranImage.FadeTo(1, delayTime).Call(() =>
        {
            index = (index + 1) % chooseones.Count;
            if (isStop) lit.OnClick();
            else AutoRanSkill();
        }).Real();
    }

    protected override void OnClose()
    {
        step?.Kill();
        if (mTransfer == null) return;
        GameLogic.SetPause(false);
        Mvc.Send(BATTLE_CHOOSESKILL_TO_BATTLE_CLOSE);
        if (mTransfer.type == ChooseSkillProxy.ChooseSkillType.eLevel)
        {
            if (GameLogic.Self) GameLogic.Self.OnLevelUp?.Invoke(level);
            GameLogic.Release.Mode.RoomGenerate?.EventClose(new() { windowid = WindowID.WindowID_ChooseSkill });
        }
        mTransfer = null;
    }

    protected override void OnLanguageChange()
    {
        if (mTransfer == null) return;
        bool first = mTransfer.type == ChooseSkillProxy.ChooseSkillType.eFirst;
        Text_Level.Value = first ? Tell("LevelUpSkill_初始")
            : GameLogic.Self && GameLogic.Self.m_EntityData.IsMaxLevel() ? Tell("LevelUpSkill_MaxLevel")
            : Tell("LevelUpSkill_升到了", level);
        Text_Content.Value = first ? "" : Tell("LevelUpSkill_选择");
    }
}

public sealed class ChooseSkillOneCtrl : Component
{
    const int ChosenSound = 5200016;

    public Image image;
    public Text text;
    int skillid;

    public void Init(int skill)
    {
        skillid = skill;
        text.Value = skill == 0 ? "" : LanguageManager.GetSkillName(skill);
        if (skill != 0) image.Sprite = SpriteManager.GetSkillIconByID(skill);
    }

    public void OnClick()
    {
        SoundManager.PlayUI(ChosenSound);
        Transform.ScaleTo(new(1.12f), .2f).Ease(Ease.OutBack).Wait(.5f).Then(Transform.ScaleTo(Vector3.One, .3f)).Real();
        new Tween().Wait(1).Call(() =>
        {
            if (skillid == 0) WindowUI.CloseWindow(WindowID.WindowID_ChooseSkill);
            if (skillid == 0 || !GameLogic.Self) return;
            GameLogic.Self.LearnSkill(skillid, 1, true);
            LocalSave.Instance.BattleIn_UpdateLearnSkill(skillid, 1);
            Mvc.Send(BATTLE_CHOOSESKILL_SKILL_CHOOSE, skillid, skillLevel: 1);
        }).Real();
    }
}
