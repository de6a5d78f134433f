using System.Linq;

/// <summary>The drum where a boss fell: for diamonds a wheel doubles or trebles what the run has brought.</summary>
[Window(Layer.eInGame, Pop = true)]
public sealed class EventRewardTurnUICtrl : MediatorCtrlBase
{
    public const int Price = 50;
    const int Greeting = 1000004, FirstChapter = 3;
    static readonly int[] qualities = [1, 1, 1, 2, 2, 3];
    /// <summary>The sectors, and how likely the server stops at each.</summary>
    public static readonly TurnTableType[] types = [TurnTableType.Reward_Gold2, TurnTableType.Reward_Gold3, TurnTableType.Reward_Item2,
        TurnTableType.Reward_Item3, TurnTableType.Reward_All2, TurnTableType.Reward_All3];
    public static readonly int[] weights = [30, 12, 25, 10, 18, 5];

    public ButtonGoldCtrl Button_Start;
    public ButtonCtrl Button_Close;
    public GameTurnTableCtrl mTurnCtrl;

    /// <summary>Which bosses leave a drum.</summary>
    public static bool IsDrummed(int chapter) => chapter >= FirstChapter;

    protected override void OnInit()
    {
        Button_Close.onClick = mTurnCtrl.TurnEnd = Leave;
        mTurnCtrl.Ask = LocalSave.Instance.base_lg.Game_RewardTurn;
        Button_Start.onClick = () =>
        {
            long lacks = Price - LocalSave.Instance.GetDiamond();
            if (lacks > 0)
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
        WindowUI.ShowCurrency(WindowID.WindowID_Currency);
        Button_Start.SetCurrency(CurrencyType.Diamond);
        Button_Start.SetGold(Price);
        ShowButtons(true);
        mTurnCtrl.InitGood([.. types.Zip(qualities, (type, quality) => new TurnTableData(type, 0, quality))]);
    }

    void ShowButtons(bool value) => Button_Start.GameObject.Active = Button_Close.GameObject.Active = value;

    protected override void OnClose()
    {
        mTurnCtrl.DeInit();
        WindowUI.CloseCurrency();
    }
}
