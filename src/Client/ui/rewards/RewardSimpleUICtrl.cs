using System;
using System.Collections.Generic;
using System.Linq;
using static TableTool.Drop_DropModel;

public sealed class RewardSimpleProxy(RewardSimpleProxy.Transfer data) : Proxy(nameof(RewardSimpleProxy), data)
{
    public sealed class Transfer { public List<DropData> list = new(); }
}

/// <summary>Small rewards, all at once; many can be scrolled. A tap closes it, and their coins fly.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
public sealed class RewardSimpleUICtrl : MediatorCtrlBase
{
    const int LineCount = 4, Sound = 1060005;
    /// <summary>The last row that is seen is cut when more lie below.</summary>
    const float TitleHeight = 76, NamesHeight = 60, OneWidth = 140, OneHeight = 140, playTime = .03f, Longest = 1.2f, MostRows = 5.4f;

    public RectTransform itembg, view, itemparent;
    /// <summary>What it is, in words, while that is a line or two.</summary>
    public Text Text_Names;
    public GameObject more;
    public ButtonCtrl Button_View;
    public TapToCloseCtrl mTapCloseCtrl;

    readonly List<(PropOneEquip Cell, DropData Reward)> shown = new();
    RewardCells cells;
    Tween? steps;

    protected override void OnInit()
    {
        cells = new(Transform);
        Button_View.onClick = () => { if (mTapCloseCtrl.child.Active) mTapCloseCtrl.OnClose!(); };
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
        if (list.Count == 0)
        {
            Leave();
            return;
        }
        int rows = Rows(list);
        float seen = OneHeight * Math.Min(rows, MostRows);
        more.Active = rows > MostRows;
        Text_Names.Value = list.Count > LineCount ? "" : Names(list, LineCount);
        itembg.SizeDelta = itembg.SizeDelta with { Y = seen + TitleHeight + (Text_Names.Value == "" ? 0 : NamesHeight) };
        view.SizeDelta = view.SizeDelta with { Y = seen };
        itemparent.SizeDelta = itemparent.SizeDelta with { Y = OneHeight * rows };
        itemparent.AnchoredPosition = default;
        SoundManager.PlayUI(Sound);
        steps = new Tween().Real();
        for (int i = 0; i < list.Count; i++)
        {
            int at = i;
            steps.Call(() => Place(list, at)).Wait(Math.Min(playTime, Longest / list.Count));
        }
        steps.Call(() => mTapCloseCtrl.Show(true));
    }

    /// <summary>The first ones by name, and how many more there are.</summary>
    public static string Names(List<DropData> list, int most)
    {
        var kinds = list.GroupBy(Called).Select(same => (Name: same.Key, Count: same.Sum(one => one.count))).ToList();
        return string.Join(", ", kinds.Take(most).Select(kind => kind.Name + (kind.Count > 1 ? " x" + kind.Count : "")))
            + (kinds.Count > most ? Tell("还有几件", kinds.Skip(most).Sum(kind => kind.Count)) : "");
    }

    static string Called(DropData one) => (one.type == PropType.eCurrency ? Tell("Currency_" + LocalSave.GetCurrencySlot(one.id)) : LocalSave.GetNewEquipByID(one.id, one.count)?.NameOnlyString) ?? "";

    static int Rows(List<DropData> list) => (list.Count + LineCount - 1) / LineCount;

    void Place(List<DropData> list, int i)
    {
        int row = Math.Min(list.Count, LineCount);
        var cell = cells.Add(itemparent);
        cell.InitProp(list[i]);
        cell.SetButtonEnable(false);
        cell.RectTransform.AnchoredPosition = new(OneWidth * (i % row) - OneWidth / 2 * (row - 1), OneHeight * ((Rows(list) - 1) / 2f - i / row));
        cell.Transform.LocalScale = new(.3f);
        cell.Transform.ScaleTo(Vector3.One, .2f).Real();
        shown.Add((cell, list[i]));
    }

    protected override void OnClose() => steps?.Kill();
}
