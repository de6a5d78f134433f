using System;
using System.Collections.Generic;

/// <summary>Something lies under one of three cups. They change places, and the player points at one; three times.</summary>
[Window(Layer.eInGame, Purse = Purse.Shown)]
public sealed class GameThreeUICtrl : EventUICtrlBase
{
    /// <summary>Gold for a right guess.</summary>
    public static int GetPrize(int cycle, int chapter) => 15 * TableTool.LocalModelManager.Instance.Stage_Level_stagechapter.GetWorth(cycle, chapter);
    static int Prize => GetPrize(GameLogic.Hold.BattleData.Cycle, GameLogic.Hold.BattleData.Level_CurrentStage);
    const int Turns = 3, Swaps = 8, SwapSound = 1000005, RightSound = 1000011;
    const float Lift = 225, LiftTime = 1 / 6f, SwapTime = .2f, Arc = 25;

    const string Cups = "cups";

    public ButtonCtrl Button_Close;
    public Text Text_Content_Count;
    /// <summary>The cup in the middle hides it.</summary>
    public List<Transform> list, shadowlist;
    public Transform sieve;
    /// <summary>While the player points, only the stage is lit.</summary>
    public UAutoMask mMask;
    public RectTransform Stage;

    ButtonCtrl[] buttonlist = [];
    Vector3[] listpos = [];
    Routine? game;
    int count, picked;

    protected override void OnInit()
    {
        mMask.SetTarget(Stage);
        Button_Close.onClick = () =>
        {
            if (count > 0) WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell("转盘_离开"), Leave);
            else Leave();
        };
        listpos = list.ConvertAll(cup => cup.LocalPosition).ToArray();
        buttonlist = list.ConvertAll(cup => cup.GameObject.GetComponentInChildren<ButtonCtrl>()!).ToArray();
        for (int i = 0; i < buttonlist.Length; i++)
        {
            int cup = i;
            buttonlist[i].onClick = () => picked = cup;
        }
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        count = Turns - (Here.sold.GetValueOrDefault(Cups)?.Count ?? 0);
        game = StartRoutine(Play());
    }

    IEnumerator<Wait> Play()
    {
        while (count > 0)
        {
            LetPick(false);
            for (int i = 0; i < list.Count; i++) Place(i, listpos[i]);
            sieve.LocalPosition = listpos[1];
            yield return Wait.RealSeconds(1.1f);
            foreach (var cup in list) Raise(cup, Lift);
            yield return Wait.RealSeconds(LiftTime + .9f);
            foreach (var cup in list) Raise(cup, -Lift);
            yield return Wait.RealSeconds(LiftTime + .1f);
            sieve.GameObject.Active = false;
            for (int swap = 0; swap < Swaps; swap++)
            {
                while (WindowUI.IsWindowOpened(WindowID.WindowID_PopWindow)) yield return Wait.Frame;       // it hides them
                int a = GameLogic.Random(0, 3), b = (a + GameLogic.Random(1, 3)) % 3;
                SoundManager.PlayUI(SwapSound);
                Swap(a, b);
                yield return Wait.RealSeconds(SwapTime + 1 / 30f);
            }
            sieve.LocalPosition = Ground(1);
            sieve.GameObject.Active = true;

            picked = -1;
            LetPick(true);
            while (picked < 0) yield return Wait.Frame;
            LetPick(false);
            Raise(list[picked], Lift);
            yield return Wait.RealSeconds(LiftTime);
            if (picked == 1) Pay(Turns - count);
            else Raise(list[1], Lift);      // there it was
            Here.Sell(Cups, --count);
            UpdateCountUI();
            yield return Wait.RealSeconds(.8f);
        }
        Leave();
    }

    void LetPick(bool value)
    {
        mMask.SetFadeColor(value);
        foreach (var button in buttonlist)
        {
            button.Enabled = value;
            var wobble = button.Transform.Parent!.GetComponent<Animation>()!;
            if (value) wobble.Play("CupRotate", 0);
            else wobble.Stop();
        }
    }

    void Place(int cup, Vector3 at)
    {
        list[cup].LocalPosition = at;
        shadowlist[cup].LocalPosition = shadowlist[cup].LocalPosition with { X = at.X };
    }

    static void Raise(Transform cup, float far) =>
        cup.LocalMoveTo(cup.LocalPosition + new Vector3(0, far, 0), LiftTime).Ease(far > 0 ? Ease.OutQuad : Ease.InQuad).Real();

    /// <summary>One passes below, the other above.</summary>
    void Swap(int a, int b)
    {
        Vector3 from = Ground(a), to = Ground(b);
        Tween.To(0, 1, SwapTime, t =>
        {
            var arc = new Vector3(0, MathF.Sin(t * MathF.PI) * Arc, 0);
            Place(a, Vector3.Lerp(from, to, t) - arc);
            Place(b, Vector3.Lerp(to, from, t) + arc);
        }).Ease(Ease.Linear).Real();
    }

    Vector3 Ground(int cup) => list[cup].LocalPosition with { Y = listpos[cup].Y };

    void Pay(int turn)
    {
        SoundManager.PlayUI(RightSound);
        var save = LocalSave.Instance;
        save.AddFlyCurrency(new() { flyCurrencyType = LocalSave.GetCurrencySlot((int)CurrencyType.Gold), flyCurrencyNum = Prize, flystartpos = sieve.Position });
        save.base_lg.Game_LuckTurntable(TurnTableType.Gold, turn, Prize);
    }

    protected override void OnClose()
    {
        game?.Stop();
        TellRoom(WindowID.WindowID_GameThree);
        base.OnClose();
    }

    void UpdateCountUI() => Text_Content_Count.Value = Tell("猜一猜_剩余", count, Prize);

    protected override void OnLanguageChange() => UpdateCountUI();
}
