using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Marks a way out of a won room: a sign at the edge of the screen that names the room behind.</summary>
public sealed class GuideArrowCtrl : Component
{
    const int Up = 0, Left = 1, Wizard = 3, Spring = 4;
    const float Near = 3, Margin = 8;
    /// <summary>The middle of a gate over its sill.</summary>
    const float OverGate = 24, OverSideGate = 62;
    /// <summary>It fades before whoever walks through: how near, and how much is left of it.</summary>
    const float Beside = 130, HeroHeight = 165, Faint = .3f;

    /// <summary>0 above, 1 left, 2 right, 3 the wizard, 4 the spring.</summary>
    public int index;
    public float offset = 73;

    GameObject? arrow, meffectObj;
    RectTransform? arrowRect, plate;
    Transform? arrowRotRect;
    Text? label;
    CanvasGroup? whole;
    float width, heigh;
    int SendIndex = -2;
    bool fixedRoom;
    readonly SequencePool mSequencePool = new();

    static MapCreator Map => GameLogic.Release.MapCreatorCtrl;
    static RoomConfigModel Rooms => LocalModelManager.Instance.RoomConfig;

    protected override void Awake() { if (Enabled) Show(); }

    /// <summary>Sets the sign up. Nothing where no room lies behind.</summary>
    public void Show()
    {
        if (arrow || index < Wizard && Map.BehindDoor(index) <= 0) return;
        (width, heigh) = (GameLogic.DesignWidth / 2, GameLogic.DesignHeight / 2);
        if (ResourceManager.Load<GameObject>("UIPanel/GuideUI/Guide_Arrow") is not { } template) return;
        arrow = template.Instantiate();
        GameTools.SetParentNormal(arrow, GameNode.m_HP);        // under every window, and under the hero's life
        arrow.Transform.SiblingIndex = 0;
        arrowRect = arrow.RectTransform;
        arrowRotRect = arrow.Transform.Find("Arrow");
        whole = arrow.GetComponent<CanvasGroup>();
        var (name, icon, back) = Behind();
        label = arrow.Transform.Find("Text")?.GetComponent<Text>();
        if (label) label.Value = name;
        plate = arrow.Transform.Find("Plate") as RectTransform;
        if (plate && label) plate!.SizeDelta = plate.SizeDelta with { X = label!.PreferredWidth + 2 * Margin };
        Picture("Icon", icon);
        Picture("IconBg", back);
        if (index < Wizard)
        {
            Transform.Position = Exit();
            if (arrow.Transform.Find("Skull") is { } skull) skull.GameObject.Active = Map.HalfBossBehind(Map.BehindDoor(index));
        }
        fixedRoom = index == Up && GameLogic.Release.Mode.RoomGenerate?.IsSignRoom() == true;
        RefreshBtn(-1);
        if (Map.m_RefreshIndex == index)
        {
            meffectObj = GameLogic.PlayUIEffect(10008076, arrow.Transform, null);
            Map.m_RefreshIndex = -1;
        }
        arrow.Active = false;       // not before it has found its place
        mSequencePool.Get().Wait(0.03f).Call(() => { if (arrow) arrow.Active = true; });
    }

    (string Name, string Icon, string Back) Behind()
    {
        if (index < Wizard) return (Map.GetRoomName(index), Map.GetRoomIcon(index), Map.GetRoomBgIcon(index));
        RoomConfig? row = index == Spring ? Rooms.SpringConf : Rooms.WizardConf;
        return row == null ? ("", "", "") : (Tell(row.Name), row.Icon, index == Wizard ? Map.GetBgIconByType(row.Type) : "");
    }
    void Picture(string child, string sprite)
    {
        if (arrow!.Transform.Find(child)?.GetComponent<Image>() is not { } image) return;
        Sprite? found = sprite.Length == 0 ? null : SpriteManager.GetUICommon(sprite);
        image.GameObject.Active = found != null;
        image.Sprite = found;
    }

    Vector3 Exit()
    {
        float side = Map.width / 2 + 1;
        return index == Up ? new(0, 0, (Map.height / 2 + 1) * GameLogic.RoomScaleZ) : new(index == Left ? -side : side, 1, 0);
    }

    protected override void Update()
    {
        if (!arrow) return;
        Vector3 at = Utils.WorldToUIPoint(Transform.Position);
        float up = GetUpOffset(), x = at.X, y = at.Y;
        // a gate of which a leaf is in sight needs no arrow
        float leaf = index < Wizard ? offset : 0;
        bool away = MathF.Abs(x) > width + leaf || y > heigh - up + leaf || y < -heigh - leaf;
        if (index < Wizard) y += index == Up ? OverGate : OverSideGate;
        // also a door that is just in sight keeps its whole sign on the screen
        float cx = Math.Clamp(x, offset - width, width - offset), cy = Math.Clamp(y, offset - heigh, heigh - offset - up);
        arrowRect!.AnchoredPosition = new(cx, cy);
        // the wizard and the spring have their names above them
        arrowRect.LocalScale = away || index < Wizard ? Vector3.One : Vector3.Zero;
        if (label)
        {
            float room = MathF.Max(width - label.PreferredWidth / 2 - Margin, 0);
            label.RectTransform.AnchoredPosition = label.RectTransform.AnchoredPosition with { X = Math.Clamp(cx, -room, room) - cx };
            if (plate) plate!.AnchoredPosition = label.RectTransform.AnchoredPosition;
        }
        if (arrowRotRect)
        {
            arrowRotRect.LocalScale = away ? Vector3.One : Vector3.Zero;
            arrowRotRect.LocalEulerAngles = new(0, 0, cx == 0 ? (cy < 0 ? 180 : 0) : MathF.Atan(cy / cx) * 57.29578f + (cx >= 0 ? -90 : 90));
        }
        if (whole && GameLogic.Self)
        {
            Vector3 feet = Utils.WorldToUIPoint(GameLogic.Self.position);
            bool covers = MathF.Abs(feet.X - cx) < Beside && feet.Y < cy + offset && feet.Y + HeroHeight > cy - offset;
            whole.Alpha = Math.Clamp(whole.Alpha + (covers ? -4 : 4) * Time.Delta, Faint, 1);
        }
        if (index >= Wizard || !GameLogic.Self || fixedRoom) return;
        Vector3 way = GameLogic.Self.position - Exit();      // the sign itself hangs below a node that is stretched
        RefreshBtn(MathF.Abs(way.X) < Near && MathF.Abs(way.Z) < Near ? index : -1);
    }

    /// <summary>Offers to draw another room, while the hero stands at its door.</summary>
    public void RefreshBtn(int value)
    {
        if (value == SendIndex) return;
        SendIndex = value;
        if (GameLogic.Self) GameLogic.Self.ShowRefreshBtn(value);
    }
    float GetUpOffset() => WindowUI.IsWindowOpened(WindowID.WindowID_Currency) ? offset * 1.8f : 0;

    protected override void OnDestroy()
    {
        mSequencePool.Clear();
        if (!arrow) return;
        arrow.Destroy();
        RefreshBtn(-1);
        if (meffectObj) meffectObj.Destroy();
    }
}
