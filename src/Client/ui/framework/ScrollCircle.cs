using System;
using Jix.Util;

/// <summary>The floating joystick: it jumps to where the finger lands and steers from there.</summary>
public sealed class ScrollCircle : Component
{
    public static event Action<JoyData, bool>? On_JoyTouchStart, On_JoyTouching, On_JoyTouchEnd;

    /// <summary>While set, a tap begins no move, and two quick ones call this.</summary>
    public static Action? OnDoubleClick;

    /// <summary>What happens under the finger is seen through it.</summary>
    const float Held = .5f;

    public JoyNameType JoyType;
    public bool bShowDirection = true;

    RectTransform child, touch;
    Transform direction;
    CanvasGroup look;
    Vector3 StartPos;
    Vector2 Origin, pressed;
    JoyData m_Data;
    float mRadius, mRadiusSmall, fClickTime = -1;
    bool touchdown, bDrag, caught;
    int mTouchID = -1;

    protected override void Awake()
    {
        MoveControl.RestJoyPosition = RestPosition;
        child = (RectTransform)Transform.Find("panel/bg")!;
        touch = (RectTransform)child.Find("touch")!;
        direction = child.Find("bgParent/direction")!;
        look = child.GameObject.GetOrAdd<CanvasGroup>();
        StartPos = child.LocalPosition;
        SettingDebugMediator.OnValueChange = Measure;
        Measure();
        m_Data.name = JoyType == JoyNameType.MoveJoy ? "MoveJoy" : "AttackJoy";
        if (JoyType == JoyNameType.MoveJoy) m_Data.action = "Run";
        direction.GameObject.Active = false;
    }

    void Measure()
    {
        if (!this) return;
        child.LocalScale = new(SettingDebugMediator.JoyScaleBG / 100f);
        touch.LocalScale = new(SettingDebugMediator.JoyScaleTouch / 100f);
        mRadius = child.SizeDelta.X / 2 * SettingDebugMediator.JoyRadius / 100 * child.LocalScale.X;
        mRadiusSmall = mRadius - touch.SizeDelta.X / 2 * touch.LocalScale.X * child.LocalScale.X;
    }

    protected override void OnEnable()
    {
        touchdown = false;
        if (Transform.Parent != null) Transform.Parent.SiblingIndex = 0;
    }

    protected override void OnDisable() => touchdown = false;
    protected override void OnDestroy() { if (MoveControl.RestJoyPosition == RestPosition) MoveControl.RestJoyPosition = null; }

    /// <summary>A point of the screen, counted from its middle.</summary>
    public static Vector2 GetPos(Vector2 screen) => screen - new Vector2(Screen.Width, Screen.Height) / 2;

    public override void OnPointerDown(PointerEvent e)
    {
        mTouchID = e.Id;
        bDrag = false;
        pressed = GetPos(e.Position);
        if (OnDoubleClick == null) Begin(pressed);
        else Tap(pressed);
    }

    void Tap(Vector2 p) => GameLogic.EffectGet("Game/UI/ScreenTouch", o =>
    {
        GameTools.SetParentNormal(o, GameNode.m_Joy);
        o.Transform.LocalPosition = new(p, 0);
        if (Updater.AliveTime - fClickTime >= SettingDebugMediator.DoubleClick) { fClickTime = Updater.AliveTime; return; }
        fClickTime = -1;
        if (GameLogic.Self) OnDoubleClick?.Invoke();
    });

    void Begin(Vector2 p)
    {
        touchdown = true;
        child.GameObject.Active = true;
        direction.GameObject.Active = bShowDirection;
        child.LocalPosition = new(p, 0);
        Origin = p;
        DealDrag(p);
        On_JoyTouchStart?.Invoke(m_Data, false);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (e.Id != mTouchID) return;
        var p = GetPos(e.Position);
        if (!touchdown) Begin(pressed);
        bDrag = true;
        DealDrag(p);
    }

    /// <summary>A finger that holds still steers on: an attack may have stopped the hero meanwhile.</summary>
    protected override void Update()
    {
        Catch();
        look.Alpha = touchdown ? Held : GuideChatUICtrl.ShowsStick ? 1 : 0;
        if (touchdown && bDrag) On_JoyTouching?.Invoke(m_Data, false);
    }

    /// <summary>A finger that was down before the stick was there steers as soon as it moves.</summary>
    void Catch()
    {
        bool down = Input.Touches is [{ Phase: not TouchPhase.Ended }, ..];
        if (caught && !down)
        {
            caught = false;
            if (touchdown) LetGo();
        }
        if (!down || Input.Touches[0].Phase != TouchPhase.Moved) return;
        var p = GetPos(Input.Pointer);
        if (!touchdown && Input.Under == GameObject)
        {
            caught = true;
            Begin(p);
        }
        else if (caught && touchdown)
        {
            bDrag = true;
            DealDrag(p);
        }
    }

    public override void OnPointerUp(PointerEvent e) { if (e.Id == mTouchID) LetGo(); }

    void LetGo()
    {
        touchdown = false;
        if (bDrag) fClickTime = -1;
        On_JoyTouchEnd?.Invoke(m_Data, false);
        RestPosition();
    }

    void DealDrag(Vector2 pos)
    {
        var d = pos - Origin;
        float far = d.Length();
        var unit = far < 1e-5f ? Vector2.Zero : d / far;
        m_Data.length = MathF.Min(far, mRadius);
        m_Data.direction = new(unit.X, 0, unit.Y * GameLogic.RoomScaleZ);
        m_Data.angle = Utils.getAngle(m_Data.direction);
        touch.LocalPosition = new(unit * MathF.Min(far, mRadiusSmall) / child.LocalScale.X, 0);
        direction.LocalEulerAngles = new(0, 0, -m_Data.angle);
    }

    public void RestPosition()
    {
        if (!child) return;
        child.LocalPosition = StartPos;
        touch.LocalPosition = Vector3.Zero;
        direction.GameObject.Active = false;
    }
}
