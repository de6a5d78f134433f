using System;

/// <summary>A place for one piece on the hero: what is worn there, and how far the place has grown. Its name ends in its number.</summary>
public sealed class EquipBGCtrl : Component
{
    const float FlyTime = .3f;
    static readonly string[] silhouettes = ["1100105", "1100103", "1100102", "1100104", "1100108", "1100107", "1100101", "1100106"];

    public ButtonCtrl button;
    public Image Image_BG;
    public EquipOneCtrl ctrl;
    public Text Text_Level, Text_Star;
    public RedNodeCtrl mRedNode;
    public GameObject EffectObj, upparent;

    public int index { get; private set; }
    public LocalSave.EquipOne? equipdata { get; private set; }
    bool IsOtherPlayer;
    int OtherLevelNum, OtherStarNum;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake()
    {
        index = Name[^1] - '0';
        Image_BG.Sprite = SpriteManager.GetCharUI(silhouettes[index]);
        Init(null);
    }

    public void SetClick(Action<int> click) => button.onClick = () => click(index);

    /// <summary>Another player's place; a number below 0 is not shown.</summary>
    public void InitOtherPlayerInfo(int levelNum, int starNum) => (IsOtherPlayer, OtherLevelNum, OtherStarNum) = (true, levelNum, starNum);

    public void Init(LocalSave.EquipOne? one)
    {
        equipdata = one;
        ctrl.GameObject.Active = one != null;
        Image_BG.GameObject.Active = one == null;
        var (level, star) = IsOtherPlayer ? (OtherLevelNum, OtherStarNum) : (Save.GetEquipSlotLevel(index), Save.GetEquipStarLevel(index));
        SetLevelShow(one != null && level >= 0);
        SetStarShow(one != null && (IsOtherPlayer ? star >= 0 : star > 0));
        if (one == null) return;
        Text_Level.Value = Tell("部位等级", level);
        Text_Star.Value = star.ToString();
        ctrl.Init(one);
        ctrl.StepLevel.Active = ctrl.Image_Type.GameObject.Active = false;       // its star stands there, and the place tells its kind
        ctrl.SetButtonEnable(false);
        ctrl.Transform.LocalPosition = Vector3.Zero;
        ctrl.mCanvasGroup.Alpha = 1;
    }

    public void SetLevelShow(bool value) => Text_Level.GameObject.Active = value;
    public void SetStarShow(bool value) => Text_Star.Transform.Parent!.GameObject.Active = value;
    /// <summary>It can grow now.</summary>
    public void SetUpShow(bool value) => upparent.Active = value;
    /// <summary>It is the chosen one.</summary>
    public void UpdateEffectShow(bool value) => EffectObj.Active = value;

    /// <summary>The hero's own page tells of sockets that could hold a gem.</summary>
    public void UpdateRed(int page) => mRedNode.Warn(page == 0 && CanWearGem);

    bool CanWearGem
    {
        get
        {
            if (equipdata == null || Save.GetProps(EquipType.eGem, false).Count == 0) return false;
            for (int i = 0; i < equipdata.OpenSoltNum; i++) if (EquipGemOne.GemOf(equipdata.GemList[i]) == 0) return true;
            return false;
        }
    }

    /// <summary>What was worn flies off.</summary>
    public void Unwear(Vector3 endpos, Action? onFinish)
    {
        if (equipdata == null) return;
        equipdata = null;
        SetLevelShow(false);
        SetStarShow(false);
        ctrl.Transform.MoveTo(endpos, FlyTime).With(new Tween().Wait(FlyTime / 3).Then(ctrl.mCanvasGroup.FadeTo(0, FlyTime / 3))).Call(() =>
        {
            if (equipdata == null) Init(null);
            onFinish?.Invoke();
        }).Real();
    }
}
