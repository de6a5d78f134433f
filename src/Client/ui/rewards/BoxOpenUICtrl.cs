/*
 * Plays the opening of a chest and ends with all prizes side by side. OnOpen copies the prizes,
 * lets the chest shake and starts the reel, which is then told the first prize. When it rests,
 * OnScrollEnd leads to PlayCurrent, which shows one prize in BoxOpenOneUICtrl; its closing calls
 * OnOneUIClose, and so on to the next. PlayGet is the end of each path, by the last prize, a tap
 * or an empty list. isDone blocks callbacks that come late, and steps holds the timeline that is
 * to be killed then.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;
using static TableTool.Drop_DropModel;

public sealed class BoxOpenProxy(BoxOpenProxy.Transfer data) : Proxy(nameof(BoxOpenProxy), data)
{
    public sealed class Transfer
    {
        public LocalSave.TimeBoxType box = LocalSave.TimeBoxType.BoxChoose_Wooden;
        public List<DropData> list = new();
        /// <summary>The prices of one more, the first one first; the last one stays.</summary>
        public int[] diamonds = [];
        public int count = 1;
        public Action? retry_callback;

        /// <summary>
        /// count starts at 1, so this is the price of the next chest, not of the first. With 100,
        /// 200, 300 it gives 200, then 300 after one AddCount, and stays there; with a single price
        /// it gives that one, and with none 0.
        /// </summary>
        public int GetCurrentDiamond() => diamonds.Length == 0 ? 0 : diamonds[Math.Min(count, diamonds.Length - 1)];
        public int GetStartDiamond() => diamonds.FirstOrDefault();
        public void AddCount() => count++;
    }
}

/// <summary>A chest is opened: it shakes, a reel tells what could be in it and stops at the first prize, then each prize shows itself, and all together. A tap skips to that.</summary>
[Window(Layer.eFront2, Mediator = NameConst.BoxOpenModuleMediator)]
public sealed class BoxOpenUICtrl : MediatorCtrlBase
{
    const int Shakes = 1000009, Opens = 1000012, Each = 1000011;

    public BoxOpenBoxCtrl mBoxCtrl;
    public BoxOpenGetCtrl mGetCtrl;
    public ButtonCtrl mButtonRetry, mButtonClose, Button_Shadow;
    public GoldTextCtrl mGoldCtrl;
    public GameObject mButtons;

    BoxOpenProxy.Transfer? mTransfer;
    List<DropData> mEquipTransfer = new();
    int currentIndex;
    bool isDone;
    Tween? steps;

    protected override void OnInit()
    {
        mButtonClose.onClick = Leave;
        mButtonRetry.SetDepondNet(true);
        mButtonRetry.onClick = () => mTransfer?.retry_callback?.Invoke();
        Button_Shadow.onClick = PlayGet;
        mBoxCtrl.mScrollCtrl.OnScrollEnd = OnScrollEnd;
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<BoxOpenProxy.Transfer>();
        if (mTransfer == null) return;
        // OnClose leaves isDone true, so each opening has to take it back.
        isDone = mButtons.Active = false;
        mGetCtrl.Show(false);
        currentIndex = 0;
        // Copies are made so that OnClose is hooked on them and not on the entries of the proxy's
        // list.
        mEquipTransfer = mTransfer.list.ConvertAll(one => new DropData(one.type, one.id, one.count) { OnClose = OnOneUIClose });
        mBoxCtrl.GameObject.Active = true;
        mBoxCtrl.Init(mTransfer.box);
        SoundManager.PlayUI(Shakes);
        // Just longer than the chest's shake of .8 seconds.
        steps = new Tween().Wait(.9f).Call(() =>
        {
            mBoxCtrl.PlayScrollShow(true);
            if (mEquipTransfer.Count > 0) mBoxCtrl.mScrollCtrl.ReceiveData(mEquipTransfer[0]);
            else PlayGet();
        }).Real();
    }

    /// <summary>The reel rests at the first prize.</summary>
    void OnScrollEnd()
    {
        // The reel slows down on a tween of its own, which killing steps doesn't stop, so it can
        // end after PlayGet has run.
        if (isDone) return;
        SoundManager.PlayUI(Opens);
        mBoxCtrl.ShowOpen();
        steps = new Tween().Wait(.45f).Call(PlayCurrent).Real();
    }

    void PlayCurrent()
    {
        if (isDone) return;
        if (currentIndex >= mEquipTransfer.Count)
        {
            PlayGet();
            return;
        }
        SoundManager.PlayUI(Each);
        WindowUI.ShowWindow(WindowID.WindowID_BoxOpenOne, new BoxOpenOneProxy(mEquipTransfer[currentIndex]));
    }

    /// <summary>
    /// Runs inside OnClose of the one-prize window, after WasSkipped was written. The next prize is
    /// started through steps, so PlayGet or OnClose can still stop it. A skipped prize ends the
    /// whole series: a tap at the first of three leads straight to all three together.
    /// </summary>
    void OnOneUIClose()
    {
        currentIndex++;
        if (!bOpened || isDone) return;
        if (BoxOpenOneUICtrl.WasSkipped) PlayGet();
        else steps = new Tween().Call(PlayCurrent).Real();
    }

    void PlayGet()
    {
        if (isDone || mTransfer == null) return;
        // Set before anything else, so the several ways that lead here show the prizes only once.
        isDone = true;
        steps?.Kill();
        mBoxCtrl.GameObject.Active = false;
        mGetCtrl.Show(true);
        mGoldCtrl.SetCurrencyType(CurrencyType.Diamond);
        mGoldCtrl.SetValue(mTransfer.GetCurrentDiamond());
        mGoldCtrl.UseTextRed();
        // The buttons wait until the prizes have finished appearing.
        steps = mGetCtrl.Init(mEquipTransfer).Call(() => mButtons.Active = true).Real();
    }

    protected override void OnClose()
    {
        steps?.Kill();
        isDone = true;
        Mvc.Send(MainUI_EquipRedCountUpdate);
    }
}

/// <summary>The chest with its reel.</summary>
public sealed class BoxOpenBoxCtrl : Component
{
    public Image Image_Box;
    public GameObject effect_open;
    public BoxOpenScrollCtrl mScrollCtrl;

    Tween? seq;

    public void Init(LocalSave.TimeBoxType type)
    {
        Image_Box.Sprite = LocalSave.GetNewEquipByID(ChestKeeper.Item(type), 1)?.Icon;
        effect_open.Active = false;
        PlayScrollShow(false);
        // The reel shows what the chest's first drop entry can yield; a chest without one is
        // looked up with 0.
        mScrollCtrl.Init(LocalModelManager.Instance.Drop_Drop.GetThings(LocalModelManager.Instance.Equip_equip.GetBeanById(ChestKeeper.Item(type))?.BoxDropID?.FirstOrDefault()?.IntValue ?? 0));
        Shake();
    }

    void Shake() => Image_Box.Transform.ShakeRotation(14, .8f).Real();

    /// <summary>
    /// Hides the reel in either case, and with true grows it again within .3 seconds. The former
    /// tween is killed so that two don't scale it at once.
    /// </summary>
    public Tween PlayScrollShow(bool value)
    {
        seq?.Kill();
        mScrollCtrl.Transform.LocalScale = Vector3.Zero;
        seq = new Tween().Real();
        return value ? seq.Then(mScrollCtrl.Transform.ScaleTo(Vector3.One, .3f)) : seq;
    }

    public void ShowOpen()
    {
        effect_open.Active = true;
        Shake();
    }
}

/// <summary>A reel of icons. It runs until the prize is known, so far on that the prize comes up, and slows down on it.</summary>
public sealed class BoxOpenScrollCtrl : Component
{
    const int count = 25, ResultAhead = 15, Wraps = 23, FedAhead = 20;
    const float maxspeed = 1500, SlowTime = 2.6f;

    public Transform scrollparent;
    public BoxOpenOneCtrl itemone;

    public Action? OnScrollEnd { get; set; }

    readonly List<BoxOpenOneCtrl> mList = new();
    List<int> mEquips = new();
    /// <summary>
    /// state is 0 for standing, 1 for running without an end, 2 for running up to maxlength, and 3
    /// once the slowing tween has taken over. gocount tells how many cells have been wrapped in
    /// state 1.
    /// </summary>
    int state, currentindex, gocount;
    float perwidth, maxlength, framealldis;
    Tween? slow;

    protected override void Awake()
    {
        perwidth = itemone.RectTransform.Rect.Width;
        itemone.GameObject.Active = false;
        for (int i = 0; i < count; i++)
        {
            var cell = itemone.GameObject.Instantiate(scrollparent).GetComponent<BoxOpenOneCtrl>()!;
            cell.GameObject.Active = true;
            mList.Add(cell);
        }
    }

    /// <param name="things">What may come up.</param>
    public void Init(List<int> things)
    {
        // A slowing tween left from the last show would push the cells away from their new places.
        slow?.Kill();
        mEquips = new();
        while (things.Count > 0 && mEquips.Count < 2 * count) mEquips.AddRange(things);
        GameTools.RandomSort(mEquips);
        (gocount, currentindex, framealldis) = (0, 0, 0);
        state = mEquips.Count > 0 ? 1 : 0;
        for (int i = 0; i < mList.Count && state == 1; i++)
        {
            mList[i].RectTransform.AnchoredPosition = new(perwidth * i, 0);
            mList[i].Init(GotoNextEquip());
        }
    }

    int GotoNextEquip()
    {
        int id = mEquips[currentindex];
        currentindex = (currentindex + 1) % mEquips.Count;
        return id;
    }

    /// <summary>The prize is known: it comes up after some more cells.</summary>
    public void ReceiveData(DropData data)
    {
        if (state != 1) return;
        // With 56 entries and currentindex 30, the prize is written at 50 and feeding goes on from
        // 35, so the prize is on the 16th cell wrapped from now on.
        int result = (currentindex + FedAhead) % mEquips.Count;
        mEquips[result] = data.id;
        currentindex = (result - ResultAhead + mEquips.Count) % mEquips.Count;
        // After n wraps the reel has gone between n + 1 and n + 2 widths, so 22 more cells are
        // wrapped by this end. The prize then stands at 17 widths, and the 15 widths of DealSlow
        // bring it to rest at 2. Changing one of these constants alone moves that place.
        maxlength = perwidth * (gocount + Wraps);
        state = 2;
    }

    protected override void Update()
    {
        if (state is not (1 or 2)) return;
        float way = Time.Delta * maxspeed;
        if (state == 2 && framealldis + way > maxlength)
        {
            // Shortens the last step to end exactly on maxlength, a whole number of widths, so the
            // cells come to rest in line.
            way = maxlength - framealldis;
            state = 3;
        }
        framealldis += way;
        for (int i = mList.Count - 1; i >= 0; i--)
        {
            var place = mList[i].RectTransform;
            float x = place.AnchoredPosition.X - way;
            if (x <= -2 * perwidth)
            {
                // Moves the cell behind the last one without a gap: with 25 cells, from -2 widths
                // to 23.
                x += perwidth * count;
                mList[i].Init(GotoNextEquip());
                if (state == 1) gocount++;
            }
            place.AnchoredPosition = new(x, 0);
        }
        if (state == 3) DealSlow();
    }

    void DealSlow()
    {
        slow = new Tween().Real();
        // Every cell moves by the same way from where it stands, all in parallel. Nothing is
        // wrapped here, so the prize keeps its cell.
        foreach (var cell in mList) slow.With(cell.RectTransform.AnchoredMoveTo(cell.RectTransform.AnchoredPosition - new Vector2(ResultAhead * perwidth, 0), SlowTime).Ease(Ease.OutCubic));
        slow.Call(() => OnScrollEnd?.Invoke());
    }

    protected override void OnDestroy() => slow?.Kill();
}

/// <summary>A cell of the reel.</summary>
public sealed class BoxOpenOneCtrl : Component
{
    public Image Image_Icon, Image_BG;

    public void Init(int equipid)
    {
        // An unknown ID leaves the icon empty, on the background of quality 0.
        var one = LocalSave.GetNewEquipByID(equipid, 1);
        Image_Icon.Sprite = one?.Icon;
        Image_BG.Sprite = SpriteManager.GetCharUI("CharUI_Quality" + (one?.Quality ?? 0));
    }
}
