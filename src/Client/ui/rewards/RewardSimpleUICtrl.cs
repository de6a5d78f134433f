using System;
using System.Collections.Generic;
using static TableTool.Drop_DropModel;

public sealed class RewardSimpleProxy(RewardSimpleProxy.Transfer data) : Proxy(nameof(RewardSimpleProxy), data)
{
    public sealed class Transfer { public List<DropData> list = new(); }
}

/// <summary>Small rewards, all at once. A tap closes it, and their coins fly.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class RewardSimpleUICtrl : MediatorCtrlBase
{
    const int LineCount = 4, Sound = 1060005;
    const float TitleHeight = 50, OneWidth = 140, OneHeight = 140, playTime = .03f;

    public RectTransform child, itembg, itemparent;
    public TapToCloseCtrl mTapCloseCtrl;

    readonly List<(PropOneEquip Cell, DropData Reward)> shown = new();
    RewardCells cells;
    Tween? steps;

    protected override void OnInit()
    {
        cells = new(Transform);
        mTapCloseCtrl.OnClose = () =>
        {
            foreach (var (cell, one) in shown)
                if (one.type == PropType.eCurrency) CurrencyFlyCtrl.GetCurrency((CurrencyType)one.id, one.count, cell.GetMiddlePosition());
            Leave();
        };
    }

    protected override void OnOpen()
    {
        cells.Clear();
        shown.Clear();
        mTapCloseCtrl.Show(false);
        var list = Argument<RewardSimpleProxy.Transfer>()?.list ?? [];
        int rows = (list.Count + LineCount - 1) / LineCount;
        child.AnchoredPosition = new(0, OneHeight / 2 * (rows - 1));
        itembg.SizeDelta = itembg.SizeDelta with { Y = OneHeight * rows + TitleHeight };
        SoundManager.PlayUI(Sound);
        steps = new Tween().Real();
        for (int i = 0; i < list.Count; i++)
        {
            int at = i;
            steps.Call(() => Place(list, at)).Wait(playTime);
        }
        steps.Call(() => mTapCloseCtrl.Show(true));
    }

    void Place(List<DropData> list, int i)
    {
        int row = Math.Min(list.Count, LineCount);
        var cell = cells.Add(itemparent);
        cell.InitProp(list[i]);
        cell.RectTransform.AnchoredPosition = new(OneWidth * (i % row) - OneWidth / 2 * (row - 1), -OneHeight * (i / row));
        cell.Transform.LocalScale = new(.3f);
        cell.Transform.ScaleTo(Vector3.One, .2f).Real();
        shown.Add((cell, list[i]));
    }

    protected override void OnClose() => steps?.Kill();
}
