using System.Collections.Generic;
using Jix.Util;

/// <summary>The chests that one has found, and those that the camp gives.</summary>
[Window(Layer.eFrontEvent, Pop = true)]
[Hears(Chest_Update_OnCall)]
public sealed class BoxChooseUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Close;
    public List<BoxChooseButtonCtrl> mButtons;

    protected override void OnInit() => Button_Close.onClick = Leave;

    protected override void OnOpen()
    {
        SoundManager.PlayUI(SoundManager.SoundUIType.ePopUI);
        Look();
        Repeat(Look);
    }

    protected override void OnClose() => StopRepeats();

    void Look()
    {
        for (int i = 0; i < mButtons.Count; i++) mButtons[i].Init(ChestKeeper.All[i]);
    }

    public override void OnHandleNotification(Notification notification) => Look();
    protected override void OnLanguageChange() => Look();
}

/// <summary>One kind of chest: open what is there, take the camp's gift, or buy one before it comes.</summary>
public sealed class BoxChooseButtonCtrl : Component
{
    public Text Text_Get, Text_Info, Text_Count, Text_FreeGet, Text_FreeTime;
    public Image Image_Icon;
    public GoldTextCtrl mGoldCtrl;
    public ButtonCtrl mButton;

    LocalSave.TimeBoxType chooseType;

    protected override void Awake()
    {
        mButton.SetDepondNet(true);
        mButton.onClick = () => ChestKeeper.Next(chooseType);
    }

    public void Init(LocalSave.TimeBoxType type)
    {
        chooseType = type;
        var chest = LocalSave.GetNewEquipByID(ChestKeeper.Item(type), 1)!;
        int owned = ChestKeeper.Owned(type);
        bool free = owned > 0 || ChestKeeper.IsGiftReady(type);
        Text_Get.Value = chest.NameOnlyString;
        Text_Info.Value = chest.InfoString;
        Image_Icon.Sprite = chest.Icon;
        Text_Count.Value = "x" + owned;
        Text_FreeGet.GameObject.Active = free;
        Text_FreeGet.Value = Tell(owned > 0 ? "开启" : "BoxChoose_Free");
        mGoldCtrl.GameObject.Active = !free;
        mGoldCtrl.SetCurrencyType(CurrencyType.Diamond);
        mGoldCtrl.SetValue(GameConfig.GetBoxChooseGold((int)type));
        mGoldCtrl.UseTextRed();
        mButton.GetComponent<Image>()!.Sprite = ResourceManager.GetSprite("buttons", free ? "button-green" : "button-blue");
        Text_FreeTime.Value = Tell(ChestKeeper.IsGiftReady(type) ? "BoxChoose_Ready" : "BoxChoose_FreeTime", Left(ChestKeeper.Wait(type)));
    }

    static string Left(long seconds) => seconds > 2 * 86400 ? Tell("BoxChoose_Days", seconds / 86400) : Utils.GetSecond3String(System.Math.Max(0, seconds));
}

/// <summary>The chest on the hero's page hops as long as something can be opened.</summary>
public sealed class BoxRedAniCtrl : Component
{
    public ButtonCtrl Button_Box;
    public RedNodeCtrl Obj_RedNode;
    public Animation BoxAni;

    protected override void Awake() => Button_Box.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_BoxChoose);

    protected override void OnEnable()
    {
        Look();
        Repeat(Look);
    }

    protected override void OnDisable() => StopRepeats();

    void Look()
    {
        Button_Box.GameObject.Active = ChestKeeper.HasAny;
        BoxAniPlay(ChestKeeper.HasAny);
    }

    public void BoxAniPlay(bool play)
    {
        BoxAni.Enabled = play;
        Obj_RedNode.Warn(play);
    }
}
