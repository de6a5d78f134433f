using System;
using System.Collections.Generic;
using System.Linq;

public sealed class EquipCombineProxy(EquipCombineProxy.Transfer data) : Proxy(nameof(EquipCombineProxy), data)
{
    public sealed class Transfer
    {
        public Action? onClose;
    }
}

/// <summary>Makes a piece finer by others of its place: first the piece, then what it eats.</summary>
[Window(Layer.eFront, Pop = true)]
[Hears(Equip_Combine_OnCall)]
public sealed class EquipCombineUICtrl : MediatorCtrlBase
{
    const int FirstChapter = 2, Usual = 2;
    const float FlyTime = .3f;
    /// <summary>Where the list ends, with the button and without.</summary>
    const float OverButton = 170, OverPole = 46;

    public RectTransform List;
    public Text Text_Guide, Text_Empty, Text_Result;
    public ButtonCtrl Button_Close, Button_Combine;
    public EquipCombineInfinity mInfinity;
    /// <summary>The piece itself, and the places of the others.</summary>
    public List<EquipCombineChooseOne> mCombineParent;
    /// <summary>The piece on its way.</summary>
    public EquipOneCtrl mPlayOne;
    public GameObject mMaskparent;

    List<LocalSave.EquipOne> mList = new();
    (int Before, int[] Spares, List<uint> Gems) asked = (0, [], []);
    Tween? flight;

    static LocalSave Save => LocalSave.Instance;
    LocalSave.EquipOne? Main => mCombineParent[0].mEquipData;
    IEnumerable<LocalSave.EquipOne> Eaten => mCombineParent.Skip(1).Where(slot => slot.mEquipData != null).Select(slot => slot.mEquipData!);
    bool IsEnough => Main != null && Eaten.Sum(one => one.ExpNum) >= Main.BreakNeedExp;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        Button_Combine.onClick = Combine;
        foreach (var slot in mCombineParent) slot.OnButtonClick = OnCombineDown;
        mInfinity.updatecallback = (index, cell) =>
        {
            var one = mList[index];
            cell.Init(one);
            cell.equip.UpdateWear();
            cell.SetChoose(mCombineParent.Exists(slot => slot.mEquipData == one));
            cell.SetLock(Main == null ? !CanGrow(one) : !mCombineParent.Exists(slot => slot.mEquipData == one) && !CanFeed(one));
            cell.OnButtonClick = OnClickOne;
        };
    }

    protected override void OnOpen()
    {
        Save.SetNewsTold(LocalSave.MergeNews);
        InitUI();
    }

    protected override void OnClose()
    {
        flight?.Kill();
        if (Mvc.Told<EquipCombineProxy.Transfer>() is { } told) told.onClose?.Invoke();
    }

    /// <summary>From the second chapter on, something can be merged.</summary>
    public static bool IsReady => Save.IsChapterReached(FirstChapter) && Save.GetHaveEquips(true).Exists(CanCombine);

    /// <summary>Whoever knows of it may look in as long as three of one place are there.</summary>
    public static bool IsUseful => Save.IsNewsTold(LocalSave.MergeNews) && Save.GetHaveEquips(true).GroupBy(one => one.Position).Any(place => place.Count() >= 3);

    /// <summary>Whether its spare likes are worth the next quality.</summary>
    public static bool CanCombine(LocalSave.EquipOne one) => one is { QualityCanUp: true, BreakNeedExp: > 0 }
        && Save.GetHaveEquips(false).Where(spare => spare != one && spare.Position == one.Position && spare.Quality <= one.Quality)
            .Select(spare => spare.ExpNum).OrderDescending().Take(4).Sum() >= one.BreakNeedExp;

    /// <summary>Neither a better piece, nor more than it takes.</summary>
    bool CanFeed(LocalSave.EquipOne one) => Refusal(one) == null && !IsEnough;

    /// <summary>Why the first piece does not eat this one.</summary>
    string? Refusal(LocalSave.EquipOne one) => one.Position != Main!.Position ? "合成_别处" : one.IsWear ? "合成_穿着" : one.Quality > Main.Quality && CanGrow(one) ? "合成_更好" : null;

    static bool CanGrow(LocalSave.EquipOne one) => one is { QualityCanUp: true, BreakNeedExp: > 0 };

    void InitUI()
    {
        flight?.Kill();
        mMaskparent.Active = false;
        foreach (var slot in mCombineParent) slot.Init(null);
        // what can't grow any more is food
        mList = Save.GetHaveEquips(true).Where(one => CanGrow(one) || !one.IsWear && one.ExpNum > 0)
            .OrderByDescending(CanCombine).ThenBy(one => one.Position).ThenBy(one => one.IdBase).ThenByDescending(one => one.Quality).ToList();
        Text_Empty.GameObject.Active = mList.Count == 0;
        mInfinity.Init(mList.Count);
        ShowGuide();
    }

    void ShowGuide()
    {
        Text_Guide.Value = Tell("combine_guide_" + (Main == null ? 0 : IsEnough ? 2 : 1), Main is { BreakNeedExp: > 0 and var need } ? Eaten.Sum(one => one.ExpNum) * 100 / need : 0);
        Text_Result.Value = Main == null ? Tell("EquipUI_CombineTitle") : Tell("合成_得到", LocalSave.GetNewEquipByID(Main.EquipID + 1, 1)?.NameString);
        // lesser pieces take more room than the usual two
        for (int i = Usual + 1; i < mCombineParent.Count; i++)
            mCombineParent[i].GameObject.Active = mCombineParent[i].mEquipData != null || !IsEnough && mCombineParent.Take(i).All(slot => slot.mEquipData != null);
        bool shown = Button_Combine.GameObject.Active;
        Button_Combine.GameObject.Active = IsEnough;
        List.OffsetMin = List.OffsetMin with { Y = IsEnough ? OverButton : OverPole };
        if (!IsEnough || shown) return;
        Button_Combine.Transform.LocalScale = Vector3.Zero;
        Button_Combine.Transform.ScaleTo(Vector3.One, FlyTime).Ease(Ease.OutBack).Real();
    }

    // ---- choosing

    void OnClickOne(EquipCombineOne cell)
    {
        var one = cell.mData;
        if (mCombineParent.Find(slot => slot.mEquipData == one) is { } taken) OnCombineDown(taken);
        else if (Main == null)
        {
            if (CanGrow(one)) Fly(mCombineParent[0], cell);
        }
        else if (CanFeed(one) && mCombineParent.Find(slot => slot.mEquipData == null) is { } free) Fly(free, cell);
        else if (Refusal(one) is { } why) CInstance<TipsUIManager>.Instance.ShowByTID(why);
    }

    void Fly(EquipCombineChooseOne slot, EquipCombineOne cell)
    {
        var one = cell.mData;
        mMaskparent.Active = true;
        mPlayOne.Init(one);
        mPlayOne.SetButtonEnable(false);
        mPlayOne.Transform.Position = cell.Transform.Position;
        flight = mPlayOne.Transform.MoveTo(slot.Transform.Position, FlyTime).Ease(Ease.OutQuad).Call(() =>
        {
            mMaskparent.Active = false;
            slot.Init(one);
            Changed();
        }).Real();
    }

    /// <summary>A piece comes back; the first one takes the others along.</summary>
    void OnCombineDown(EquipCombineChooseOne slot)
    {
        if (slot == mCombineParent[0]) foreach (var other in mCombineParent) other.Init(null);
        else slot.Init(null);
        Changed();
    }

    void Changed()
    {
        mInfinity.Refresh();
        ShowGuide();
    }

    // ---- the server decides

    void Combine()
    {
        if (!IsEnough || Main is not { } main) return;
        var bag = Save.mEquip.equipbag_box;
        asked = (main.EquipID, Eaten.Select(one => one.EquipID).ToArray(), Eaten.SelectMany(one => one.GemList.GetBuf()).Where(gem => EquipGemOne.GemOf(gem) > 0).ToList());
        Save.base_lg.Item_EquipStageUp(main.IsWear ? ItemBox.Worn : ItemBox.Bag, main.IsWear ? main.WearIndex : bag.GetPosNum(main.ItemGUID),
            Eaten.Select(one => bag.GetPosNum(one.ItemGUID)).ToArray());
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification is not { Name: Equip_Combine_OnCall, Body: int made } || LocalSave.GetNewEquipByID(made, 1) is not { } piece) return;
        WindowUI.ShowWindow(WindowID.WindowID_EquipCombineUp, new EquipCombineUpProxy(new() { equip = piece, before = LocalSave.GetNewEquipByID(asked.Before, 1)!, spares = asked.Spares, gems = asked.Gems }));
        InitUI();
    }

    protected override void OnLanguageChange() => ShowGuide();
}

public sealed class EquipCombineInfinity : InfinityBase<EquipCombineOne>;

/// <summary>A place for the piece that becomes finer, or for one that it eats.</summary>
public sealed class EquipCombineChooseOne : Component
{
    public ButtonCtrl mButton;
    public EquipOneCtrl child;

    public Action<EquipCombineChooseOne>? OnButtonClick { get; set; }
    public LocalSave.EquipOne? mEquipData { get; private set; }

    protected override void Awake() => mButton.onClick = () => { if (mEquipData != null) OnButtonClick?.Invoke(this); };

    public void Init(LocalSave.EquipOne? one)
    {
        mEquipData = one;
        child.GameObject.Active = mButton.Enabled = one != null;
        if (one == null) return;
        child.Init(one);
        child.SetButtonEnable(false);
    }
}
