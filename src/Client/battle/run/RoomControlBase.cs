/// <summary>On the template of every room: its doors, its signs, and the nodes its goods hang on.</summary>
public abstract class RoomControlBase : Component
{
    public sealed class Mode_LevelData
    {
        public RoomGenerateBase.Room? room, nextroom;
    }

    Transform? Collider_Door, Collider_LeftDoor, Collider_RightDoor, Collider_Up, Collider_UpSide, Collider_LeftSide,
        Collider_RightSide, Collider_Left, Collider_Right;
    Transform? _GoodsParent, _GoodsDropParent;
    protected bool m_bOpenDoor { get; set; }

    protected virtual void OnAwake() { }
    protected virtual void OnInit(object? data) { }
    protected virtual void OnOpenDoor(bool value) { }
    protected virtual void OnOpenLeftDoor(bool value) { }
    protected virtual void OnOpenRightDoor(bool value) { }
    protected virtual void OnLayerShow(bool value) { }
    protected virtual void OnSetText(string value) { }
    protected virtual void OnClearGoods() { }
    protected virtual void OnClearGoodsDrop() { }
    protected virtual Transform? OnGetGoodsDropParent() => null;
    protected virtual void OnReceiveEvent(string eventName, object? data) { }

    protected override void Awake()
    {
        Collider_Door = Part("door");
        Collider_LeftDoor = Part("leftdoor");
        Collider_RightDoor = Part("rightdoor");
        Collider_Up = Part("up");
        Collider_UpSide = Part("upside");
        Collider_LeftSide = Part("leftside");
        Collider_RightSide = Part("rightside");
        Collider_Left = Part("left");
        Collider_Right = Part("right");
        OnAwake();
    }
    Transform? Part(string name) => Transform.Find("Collider/" + name);

    public void Init(object? data) => OnInit(data);

    // ---- doors: the trigger and the walls beside it, or the closed wall

    public bool IsDoorOpen() => m_bOpenDoor;
    /// <summary>Closing takes the side doors along, opening leaves them.</summary>
    public void OpenDoor(bool value)
    {
        Collider_OpenDoor(value);
        OnOpenDoor(value);
    }
    public void Collider_OpenDoor(bool open)
    {
        OpenUpDoor(open);
        if (open) return;
        OpenLeftDoor(false);
        OpenRightDoor(false);
    }
    public void OpenUpDoor(bool open)
    {
        Show(Collider_Door, open);
        Show(Collider_Up, !open);
        Show(Collider_UpSide, open);
    }
    public void OpenLeftDoor(bool open)
    {
        Show(Collider_LeftDoor, open);
        if (Collider_LeftDoor) Show(Collider_Left, !open);
        Show(Collider_LeftSide, open);
        OnOpenLeftDoor(open);
    }
    public void OpenRightDoor(bool open)
    {
        Show(Collider_RightDoor, open);
        if (Collider_RightDoor) Show(Collider_Right, !open);
        Show(Collider_RightSide, open);
        OnOpenRightDoor(open);
    }
    public void OpenLeftRightDoor(bool open, bool open2)
    {
        OpenLeftDoor(open);
        OpenRightDoor(open2);
    }
    protected static void Show(Transform? node, bool value)
    {
        if (node) node.GameObject.Active = value;
    }

    // ---- signs

    public void LayerShow(bool value) => OnLayerShow(value);
    public void SetText(string value) => OnSetText(value);

    // ---- goods

    public void Clear()
    {
        OnClearGoods();
        OnClearGoodsDrop();
    }
    public void ClearGoods() => OnClearGoods();
    public void ClearGoodsDrop() => OnClearGoodsDrop();
    public Transform? GetGoodsDropParent() => OnGetGoodsDropParent();
    public Transform GoodsParent => Made(ref _GoodsParent, "GoodsParent");
    public Transform GoodsDropParent => Made(ref _GoodsDropParent, "GoodsDropParent");
    Transform Made(ref Transform? kept, string name) => kept ? kept : kept = new GameObject(name, Transform).Transform;

    public void SendEvent(string eventName, object? data = null) => OnReceiveEvent(eventName, data);
}
