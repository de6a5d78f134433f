using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>The wheel of a wheel room: experience, rest, a skill. When the players are near it turns over, and they offer one of gold and diamonds.</summary>
[Window(Layer.eInGame)]
public sealed class GameTurnTableUICtrl : EventUICtrlBase
{
    const int Rest = 1100001;

    public GameTurnTableCtrl mTurnCtrl;
    public ButtonCtrl Button_Start, Button_Close;
    public GameObject Window;
    public AdTurnTableCtrl mAdTurnCtrl;

    protected override void OnInit()
    {
        mTurnCtrl.Serve(Button_Start, Button_Close, Leave, () => GameLogic.Release.MapCreatorCtrl.Met());
        mTurnCtrl.TurnEnd = () =>
        {
            if (AdsRequestHelper.getRewardedAdapter().isLoaded()) TurnOver();
            else Leave();
        };
        mAdTurnCtrl.Init(Leave);
    }

    void TurnOver()
    {
        const float Half = .16f;
        Transform free = Window.Transform, other = mAdTurnCtrl.Transform;
        free.ScaleTo(new(0, 1, 1), Half).Real().Call(() =>
        {
            Window.Active = false;
            mAdTurnCtrl.Open();
            other.LocalScale = new(0, 1, 1);
            other.ScaleTo(Vector3.One, Half).Real();
        });
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        Window.Active = Button_Start.GameObject.Active = true;
        Window.Transform.LocalScale = Vector3.One;
        mAdTurnCtrl.GameObject.Active = false;
        if (Hero) mTurnCtrl.InitGood(Prizes(Hero!));
    }

    /// <summary>What its first sectors hold. The server pays by the same list.</summary>
    /// <param name="rate">In percent.</param>
    public static int[] Experience(int seed, int room, int rate)
    {
        int level = LocalModelManager.Instance.Exp_exp.GetBeanById(1)?.Exp ?? 0;
        return [.. RunLuck.Shares(seed, room).Select(share => level * rate / 100 * share / 100)];
    }

    static List<TurnTableData> Prizes(EntityHero hero)
    {
        var tables = LocalModelManager.Instance;
        var known = tables.Skill_skill.GetAllNextSkill(hero.GetLearnSkill());
        var prizes = Here.drawn.Once("wheel", () =>
        [
            .. Experience(RunLuck.Seed, GameLogic.Release.Mode.GetCurrentRoomID(), GameLogic.Release.MapCreatorCtrl.GetTurnTableGold()), Rest,
            known.Count > 0 ? known[Rng.Int(0, known.Count)] : 0, GameLogic.Release.Form.GetRandomID(GameFormManager.GameTurntable),
        ]);
        TurnTableType[] types = [TurnTableType.ExpBig, TurnTableType.ExpSmall, TurnTableType.ExpSmall, TurnTableType.HPAdd, TurnTableType.PlayerSkill, TurnTableType.EventSkill];
        return [.. types.Select((type, i) => prizes[i] > 0 || i < 3 ? new TurnTableData(type, prizes[i]) : new(TurnTableType.Empty))];
    }

    protected override void OnClose()
    {
        mTurnCtrl.DeInit();
        mAdTurnCtrl.Deinit();
        TellRoom(WindowID.WindowID_GameTurnTable, mTurnCtrl.Result);
        base.OnClose();
    }
}
