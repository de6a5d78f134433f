using System;
using Jix.Util;

/// <summary>A thing that the player owns: its quality, what it is, and whether it is new, fits an empty place or beats what is worn.</summary>
public sealed class EquipOneCtrl : Component
{
    const string Quality = "CharUI_Quality{0}";

    public ButtonCtrl mButton;
    public Image Image_BG, Image_Icon;
    /// <summary>Where it is worn.</summary>
    public Image Image_Type;
    public Text Text_Count, StepLevelText;
    /// <summary>How fine it is, also for eyes that do not tell its colour.</summary>
    public GameObject StepLevel;
    public RedNodeCtrl mRedCtrl;
    /// <summary>"Worn", and the arrow of what is better than the worn one.</summary>
    public GameObject wearparent, upparent;
    public CanvasGroup mCanvasGroup;
    /// <summary>One for each open socket, with its gem.</summary>
    public Transform GemParentTran;
    public GameObject GemCopyItem;

    public LocalSave.EquipOne? equipdata { get; private set; }
    public Action<EquipOneCtrl>? OnClickEvent { get; set; }

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake() => mButton.onClick = () => OnClickEvent?.Invoke(this);

    public void Init(LocalSave.EquipOne one)
    {
        equipdata = one;
        Init();
    }

    /// <summary>Draws its thing anew.</summary>
    public void Init()
    {
        if (equipdata is not { } one) return;
        bool piece = one.PropType == (int)EquipType.eEquip;
        Image_BG.Sprite = SpriteManager.GetCharUI(Utils.FormatString(Quality, one.Quality));
        Image_Icon.Sprite = one.Icon;
        Image_Type.Sprite = one.TypeIcon;
        Image_Type.GameObject.Active = Image_Type.Sprite != null;
        Text_Count.Value = piece ? "" : "x" + one.Count;
        ShowGems(piece ? one.OpenSoltNum : 0);
        int step = one.Overlying ? 0 : one.data?.StepLevel ?? 0;
        StepLevel.Active = step >= 1;
        StepLevelText.Value = step.ToString();
        SetButtonEnable(true);
        mRedCtrl.DestroyChild();
        SetUpShow(false);
        wearparent.Active = false;
    }

    void ShowGems(int sockets)
    {
        GemCopyItem.Active = false;
        for (int i = GemParentTran.ChildCount - 1; i >= 0; i--)
            if (GemParentTran.GetChild(i).GameObject is var old && old != GemCopyItem) old.DestroyNow();
        for (int i = 0; i < sockets; i++)
        {
            var socket = GemCopyItem.Instantiate(GemParentTran);
            socket.Active = true;
            var icon = socket.Transform.Find("Icon")!.GetComponent<Image>()!;
            icon.Sprite = EquipGemOne.IconOf(equipdata!.GemList[i]);
            icon.Enabled = icon.Sprite != null;
        }
    }

    public void SetButtonEnable(bool value) => mButton.Enabled = Image_BG.Touchable = value;
    public void SetCountShow(bool value) => Text_Count.GameObject.Active = value;
    public void SetUpShow(bool value) => upparent.Active = value;

    public void UpdateWear() => wearparent.Active = equipdata is { IsWear: true };

    /// <summary>Tells once of a new piece, and of one for an empty place.</summary>
    public void UpdateRedShow()
    {
        if (equipdata is not { } one) return;
        bool fits = one is { PropType: (int)EquipType.eEquip, IsWear: false } && Save.Equip_GetIsEmpty(one);
        mRedCtrl.SetType(fits ? RedNodeType.eRedWear : one.bNew ? RedNodeType.eRedNew : RedNodeType.eRedCount);
        mRedCtrl.Value = fits || one.bNew ? 1 : 0;
        if (one.bNew) Save.mEquip.SetNew(one.UniqueID);
    }

    /// <summary>The arrow: better than what is worn there.</summary>
    public void UpdateUpShow(int page) => SetUpShow(page == 0 && equipdata is { } one && Save.IsBetterThanWorn(one));
}
