using System.Linq;

/// <summary>The drum where a boss fell: a wheel doubles or trebles what the run has brought. Free at the first victory over a chapter, later for diamonds.</summary>
[Window(Layer.eInGame, Pop = true, Purse = Purse.Shown)]
public sealed class EventRewardTurnUICtrl : MediatorCtrlBase
{
    const int Price = 50, Greeting = 1000004, FirstChapter = 3;
    static readonly int[] qualities = [1, 1, 1, 2, 2, 3];
    /// <summary>The sectors, and how likely the server stops at each.</summary>
    public static readonly TurnTableType[] types = [TurnTableType.Reward_Gold2, TurnTableType.Reward_Gold3, TurnTableType.Reward_Item2,
        TurnTableType.Reward_Item3, TurnTableType.Reward_All2, TurnTableType.Reward_All3];
    public static readonly int[] weights = [30, 12, 25, 10, 18, 5];

    public ButtonGoldCtrl Button_Start;
    public ButtonCtrl Button_Close;
    public GameTurnTableCtrl mTurnCtrl;
    public Text Text_Ask;

    /// <summary>Which bosses leave a drum.</summary>
    public static bool IsDrummed(int chapter) => chapter >= FirstChapter;

    /// <summary>The next chapter opens when the run ends, so until then the first victory can be told.</summary>
    public static int GetPrice(ClientLogic.Data.DPlayerGameRunData progress, bool elite, int chapter) => progress.GetCurWeeksInfo(elite).CurStage == chapter ? 0 : Price;
    /// <summary>As it was when the boss fell: after a break the next chapter is open.</summary>
    public static int Asked => GameLogic.Hold.BattleData.Memory.drawn.Once("drum",
        () => GetPrice(LocalSave.Instance.GetGameRunData(), GameLogic.Hold.BattleData.IsHeroMode(), GameLogic.Hold.BattleData.Level_CurrentStage));

    protected override void OnInit()
    {
        Button_Close.onClick = mTurnCtrl.TurnEnd = Leave;
        mTurnCtrl.Ask = LocalSave.Instance.base_lg.Game_RewardTurn;
        Button_Start.onClick = () =>
        {
            long lacks = Asked - LocalSave.Instance.GetDiamond();
            if (!GameLogic.Hold.BattleData.Memory.Here.Asks("drum", 0, lacks <= 0))
            {
                CInstance<TipsUIManager>.Instance.Show(Tell("还差%s1颗钻石", lacks));
                Button_Start.Transform.ShakeRotation(5, .3f).Real();
                return;
            }
            ShowButtons(false);
            mTurnCtrl.Init();
        };
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(Greeting);
        Button_Start.SetCurrency(CurrencyType.Diamond);
        if (Asked > 0) Button_Start.SetGold(Asked);
        else Button_Start.mGoldCtrl!.SetFree();
        ShowButtons(true);
        mTurnCtrl.InitGood([.. types.Zip(qualities, (type, quality) => new TurnTableData(type, 0, quality))]);
    }

    protected override void OnLanguageChange() => Text_Ask.Value = Tell(Asked > 0 ? "胜利之鼓_说明" : "胜利之鼓_首胜");

    void ShowButtons(bool value) => Button_Start.GameObject.Active = Button_Close.GameObject.Active = value;

    protected override void OnClose()
    {
        mTurnCtrl.DeInit();
        EventDrumCtrl.Left();
    }
}
