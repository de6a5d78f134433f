/*
 * Reveals a single reward in a window that closes by itself. OnOpen takes the DropData from the
 * proxy, shrinks the parts to nothing and builds seq, whose last step calls DelayClose; that
 * starts seq_close, which leaves a second later. A tap goes through OnClickButton instead. OnClose
 * stops both tweens, publishes WasSkipped and only then calls the reward's own OnClose, because
 * the listener in BoxOpenUICtrl reads WasSkipped to choose between the next prize and the end.
 */
using Jix.Util;
using static TableTool.Drop_DropModel;

/// <summary>Its data is the one reward to reveal; the reward's OnClose tells when the player has seen it.</summary>
public sealed class BoxOpenOneProxy(DropData data) : Proxy(nameof(BoxOpenOneProxy), data);

/// <summary>One reward comes in with all honours. A tap skips that, a second one closes.</summary>
[Window(Layer.eFront3)]
public sealed class BoxOpenOneUICtrl : MediatorCtrlBase
{
    const float Step = .3f, Stays = 1;

    public ButtonCtrl Button_Close;
    public PropOneEquip mItem;
    public Text Text_Title, Text_Name, Text_Info;
    public GameObject fx_open;
    /// <summary>Something new flashes.</summary>
    public Image Image_White;

    DropData? mTransfer;
    Tween? seq, seq_close;
    bool skipped;

    /// <summary>The player had no patience for the last one.</summary>
    public static bool WasSkipped { get; private set; }

    protected override void OnInit() => Button_Close.onClick = OnClickButton;

    protected override void OnOpen()
    {
        skipped = false;
        mTransfer = Argument<DropData>(nameof(BoxOpenOneProxy));
        if (mTransfer == null)
        {
            Leave();
            return;
        }
        if (mTransfer.type is not (PropType.eEquip or PropType.eCurrency))
        {
            SdkManager.Bugly_Report(nameof(BoxOpenOneUICtrl), Utils.FormatString("InitUI {0}", mTransfer));
            foreach (var part in new Component[] { Text_Title, Text_Name, Text_Info, mItem }) part.Transform.LocalScale = Vector3.Zero;
            DelayClose();
            return;
        }
        bool piece = mTransfer.type == PropType.eEquip;
        var one = piece ? LocalSave.GetNewEquipByID(mTransfer.id, 1) : null;
        Text_Name.Value = one?.NameString ?? "";
        Text_Info.Value = one?.InfoString ?? "";
        // Counts up to 5 give grade 1, 6 to 10 give grade 2, and 11 or more grade 3. The grade
        // picks the title's text and, from 2 on, a quality colour instead of white.
        int grade = mTransfer.count switch { < 6 => 1, <= 10 => 2, _ => 3 };
        Text_Title.Value = piece ? Tell("BoxOpenOne_EquipTitle" + grade) + "!" : "";
        mItem.InitProp(mTransfer);
        Text_Title.Color = mItem.Text_Value.Color = piece && grade > 1 ? LocalSave.QualityColors[grade] : Color.White;
        mItem.SetButtonEnable(false);
        fx_open.Active = false;
        Image_White.Color = Color.White with { A = 0 };
        foreach (Transform part in new Transform[] { Text_Title.Transform, Text_Name.Transform, Text_Info.Transform, mItem.Transform }) part.LocalScale = Vector3.Zero;
        seq = new Tween();
        // A piece spends 1.2 seconds on its texts (.3 each, and a pause of .3 after the title)
        // before the flash; a currency has no texts and begins with the flash.
        if (piece) seq.Then(Grow(Text_Title)).Wait(Step).Then(Grow(Text_Name)).Then(Grow(Text_Info));
        seq.Call(() =>
        {
            fx_open.Active = true;
            Image_White.Color = Color.White;
            Image_White.FadeTo(0, Step).Real();
        }).Then(mItem.Transform.ScaleTo(new(1.6f), Step).Ease(Ease.OutBack)).Wait(piece ? 2 * Step : 0).Call(DelayClose).Real();
    }

    static Tween Grow(Text text) => text.Transform.ScaleTo(Vector3.One, Step).Ease(Ease.OutBack);
    void DelayClose() => seq_close = new Tween().Wait(Stays).Call(Leave).Real();

    void OnClickButton()
    {
        if (skipped) Leave();
        else seq?.Complete();
        // Stays set until the window closes, so one tap counts as skipping even if the show had
        // already run through.
        skipped = true;
    }

    protected override void OnClose()
    {
        seq?.Kill();
        seq_close?.Kill();
        WasSkipped = skipped;
        var seen = mTransfer?.OnClose;
        // Emptied before the callback runs, so whatever the callback starts finds no old reward
        // here.
        mTransfer = null;
        seen?.Invoke();
    }
}
