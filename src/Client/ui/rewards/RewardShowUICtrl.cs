using System.Collections.Generic;
using System.Linq;
using static TableTool.Drop_DropModel;

/// <summary>Rewards: each on its own, then all together.</summary>
[Window(Layer.eFront2)]
public sealed class RewardShowUICtrl : MediatorCtrlBase
{
    const int Begins = 1000009, First = 1000012, Each = 1000011;

    public BoxOpenGetCtrl mGetCtrl;
    public ButtonCtrl mButtonClose;

    List<DropData> mEquipTransfer = new();
    int currentIndex;
    Tween? steps;

    protected override void OnInit() => mButtonClose.onClick = Leave;

    protected override void OnOpen()
    {
        mButtonClose.GameObject.Active = false;
        mGetCtrl.Show(false);
        currentIndex = 0;
        mEquipTransfer = (Argument<RewardShowProxy.Transfer>()?.list ?? []).Select(one => new DropData(one.type, one.id, one.count) { OnClose = OnOneUIClose }).ToList();
        SoundManager.PlayUI(Begins);
        steps = new Tween().Wait(.2f).Call(() =>
        {
            SoundManager.PlayUI(First);
            PlayCurrent();
        }).Real();
    }

    void PlayCurrent()
    {
        if (currentIndex >= mEquipTransfer.Count)
        {
            mGetCtrl.Show(true);
            steps = mGetCtrl.Init(mEquipTransfer).Call(() => mButtonClose.GameObject.Active = true).Real();
            return;
        }
        steps = new Tween().Call(() =>
        {
            SoundManager.PlayUI(Each);
            WindowUI.ShowWindow(WindowID.WindowID_BoxOpenOne, new BoxOpenOneProxy(mEquipTransfer[currentIndex]));
        }).Real();
    }

    void OnOneUIClose()
    {
        if (!bOpened) return;
        currentIndex++;
        PlayCurrent();
    }

    protected override void OnClose() => steps?.Kill();
}

/// <summary>All rewards of a box, which pop up one after the other.</summary>
public sealed class BoxOpenGetCtrl : Component
{
    const float Width = 150, Title = .3f, Next = .2f;
    const int Columns = 4;

    public GameObject child;
    public Text Text_Title;
    public Transform getparent;

    RewardCells cells;

    protected override void Awake() => cells = new(Transform);

    public void Show(bool value) => child.Active = value;

    /// <summary>Lays the rewards out, and answers the motion that shows them.</summary>
    public Tween Init(List<DropData> list)
    {
        Text_Title.Transform.LocalScale = new(1.6f);
        cells.Clear();
        var motion = new Tween().Then(Text_Title.Transform.ScaleTo(Vector3.One, Title));
        for (int i = 0; i < list.Count; i++)
        {
            int at = i;
            motion.Call(() => Place(list, at)).Wait(Next);
        }
        return motion;
    }

    void Place(List<DropData> list, int i)
    {
        var cell = cells.Add(getparent);
        cell.InitProp(list[i]);
        int row = System.Math.Min(list.Count, Columns);
        cell.RectTransform.AnchoredPosition = new(Width * (i % Columns) - Width / 2 * (row - 1), -Width * (i / Columns));
        cell.Transform.LocalScale = Vector3.Zero;
        cell.Transform.ScaleTo(Vector3.One, Title).Ease(Ease.OutBack).Real();
    }
}
