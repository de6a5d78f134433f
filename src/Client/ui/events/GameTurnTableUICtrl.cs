using System.Collections.Generic;
using TableTool;

/// <summary>The wheel of a wheel room: experience, rest, a skill.</summary>
[Window(Layer.eInGame)]
public sealed class GameTurnTableUICtrl : EventUICtrlBase
{
    const int Rest = 1100001;

    public GameTurnTableCtrl mTurnCtrl;
    public ButtonCtrl Button_Start;

    protected override void OnInit() => mTurnCtrl.Serve(WindowID.WindowID_GameTurnTable, Button_Start);

    protected override void OnOpen()
    {
        base.OnOpen();
        Button_Start.GameObject.Active = true;
        if (Hero) mTurnCtrl.InitGood(Prizes(Hero!));
    }

    static List<TurnTableData> Prizes(EntityHero hero)
    {
        var tables = LocalModelManager.Instance;
        float experience = (tables.Exp_exp.GetBeanById(hero.m_EntityData.GetLevel())?.Exp ?? 0) * GameLogic.Release.MapCreatorCtrl.GetTurnTableGold() / 100f;
        var known = tables.Skill_skill.GetAllNextSkill(hero.GetLearnSkill());
        int card = GameLogic.Release.Form.GetRandomID(GameFormManager.GameTurntable);
        return
        [
            new(TurnTableType.ExpBig, (int)(GameLogic.Random(.4f, .6f) * experience)),
            new(TurnTableType.ExpSmall, (int)(GameLogic.Random(.1f, .3f) * experience)),
            new(TurnTableType.ExpSmall, (int)(GameLogic.Random(.1f, .3f) * experience)),
            new(TurnTableType.HPAdd, Rest),
            known.Count > 0 ? new(TurnTableType.PlayerSkill, known[Rng.Int(0, known.Count)]) : new(TurnTableType.Empty),
            card > 0 ? new(TurnTableType.EventSkill, card) : new(TurnTableType.Empty),
        ];
    }

    protected override void OnClose()
    {
        mTurnCtrl.DeInit();
        TellRoom(WindowID.WindowID_GameTurnTable, mTurnCtrl.Result);
        base.OnClose();
    }
}
