using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>The battle camera's stand: follows the hero, grows with the room, and now and then looks at something else.</summary>
public sealed class CameraControlM : Component
{
    public const float Speed = 30, CameraStartSize = 6, CameraEndSize = 11, ResizeTime = 0.35f;

    // what is painted beyond the cells
    const float Beside = 1, Behind = 2;

    public static CameraControlM Instance { get; private set; }

    /// <summary>On: stands on its target in every step. Off: follows at its speed, within the room's width.</summary>
    public static bool CameraFollow = true;

    // the range of x while following at speed
    public float minx, maxx;

    readonly List<Action> FollowTargetFunc = new();
    Camera m_Camera;
    Transform? followTarget;
    Tween? start, resize;
    float speed = Speed, mCameraStartSize;
    bool isFollowSelf = true;

    // more of a taller screen is seen, never less of its width
    static float Aspect => (float)GameLogic.DesignWidth / GameLogic.DesignHeight / ((float)GameLogic.Width / GameLogic.Height);

    protected override void Awake()
    {
        Instance = this;
        m_Camera = Transform.Find("Camera")!.GetComponent<Camera>()!;
        m_Camera.Size = mCameraStartSize = CameraStartSize * Aspect;
        m_Camera.Layers = ~(1 << LayerManager.Hide);
    }

    // ---- size

    public void ResetCameraSize() => m_Camera.Size = mCameraStartSize;

    /// <summary>Grows or shrinks to a size; 0: the one for the room.</summary>
    public void SetCameraEndSize(float size)
    {
        resize?.Kill();
        resize = m_Camera.SizeTo(size == 0 ? GetCameraEndSize() : size, ResizeTime);
    }

    public float GetCameraEndSize() => GameLogic.Release.MapCreatorCtrl.width switch
    {
        13 or 23 => 12.5f,
        15 or 21 or 29 => 13,
        35 => 14,
        _ => CameraEndSize
    };

    /// <summary>The move back at the start of a battle, also of one that waits.</summary>
    public void PlayStartAnimate(Action? callback = null)
    {
        ResetCameraSize();
        RemoveStartAnimate();
        start = Tween.To(Aspect * CameraStartSize, Aspect * GetCameraEndSize(), ResizeTime, size =>
        {
            m_Camera.Size = size;
            if (GameLogic.Paused) SetCameraPosition(GetTargetPosition());
        }).Ease(Ease.Linear).Call(() => callback?.Invoke()).Real();
    }

    public void RemoveStartAnimate()
    {
        start?.Kill();
        start = null;
    }

    public void DeInit() => RemoveStartAnimate();

    // ---- place

    public Vector3 GetTargetPosition()
    {
        if (!followTarget) followTarget = GameLogic.Self ? GameLogic.Self.Transform : null;
        return followTarget ? followTarget.Position : Transform.Position;
    }

    public void SetCameraPosition(Vector3 pos)
    {
        Transform.Position = Inside(pos);
        SetSoundPostion();
    }

    /// <summary>On the floor, also when he falls from above, and never so far from the room's middle that one would see past its surroundings.</summary>
    Vector3 Inside(Vector3 p)
    {
        p.Y = 0;
        var map = GameLogic.Release.MapCreatorCtrl;
        if (map.width == 0) return p;
        float wide = MathF.Max(0, map.width / 2f + Beside - m_Camera.Size * GameLogic.DesignWidth / GameLogic.DesignHeight);
        float high = MathF.Max(0, map.height / 2f + Behind - m_Camera.Size) * GameLogic.RoomScaleZ;
        return new(MathJix.Clamp(p.X, -wide, wide), 0, MathJix.Clamp(p.Z, -high, high));
    }

    public void SetCameraPosition(float x, float y, float z) => SetCameraPosition(new(x, y, z));
    public Vector3 GetCameraPosition() => Transform.Position;
    public Vector3 GetCameraEndPosition() => new(Transform.Position.X == minx ? maxx : minx, Transform.Position.Y, 0);
    public void CameraPositionZero() => SetCameraPosition(Vector3.Zero);

    public void ResetCameraPosition()
    {
        if (!GameLogic.Self) { CameraPositionZero(); return; }
        Transform.Position = new(0, 0, GetTargetPosition().Z);
        SetCameraRound();
    }

    /// <summary>Keeps to the room's width and to the floor.</summary>
    public void SetCameraRound()
    {
        var p = Transform.Position;
        SetCameraPosition(new(MathJix.Clamp(p.X, minx, maxx), 0, p.Z));
    }

    public void SetCameraSpeed(float speed) => this.speed = speed;
    public void ResetCameraSpeed() => speed = Speed;
    public void SetSoundPostion() => GameNode.SoundUINode.Position = Transform.Position;

    public void SetCurrentRoom(int roomid)
    {
        if (LocalModelManager.Instance.Room_room.GetBeanById(roomid)?.CameraRound is { Length: >= 2 } round) (minx, maxx) = (round[0], round[1]);
    }

    protected override void FixedUpdate()
    {
        if (GameLogic.Paused || !GameLogic.InGame || GameLogic.Release.Game.RoomState is not (RoomState.Runing or RoomState.Throughing)) return;
        if (!GameLogic.Self || GameLogic.Self.GetIsDead()) return;
        if (isFollowSelf) Follow(GetTargetPosition()); else SetSoundPostion();
    }

    void Follow(Vector3 target)
    {
        if (CameraFollow) { SetCameraPosition(target); return; }
        float z = Transform.Position.Z, dz = MathF.Abs(z - target.Z);
        if (dz >= 0.2f)
        {
            float s = MathF.Min(1, speed * Updater.delta / dz);
            target = Vector3.Lerp(new(0, 0, z + s * (target.Z - z)), target, s);
        }
        Transform.Position = target;
        SetCameraRound();
    }

    /// <summary>Looks at something for a while, then back at the hero; the callback comes once it is there again.</summary>
    public void SetFollowTarget(Transform target, float followTime, float delay, bool force, Action? callBack)
    {
        if (callBack != null) FollowTargetFunc.Add(callBack);
        if (!force && !isFollowSelf) return;
        isFollowSelf = false;
        followTarget = target;
        Transform.KillTweens();
        Transform.LocalMoveTo(Inside(target.Position), followTime).Wait(delay).Call(() =>
        {
            followTarget = null;
            Transform.LocalMoveTo(Inside(GetTargetPosition()), followTime).Call(() =>
            {
                isFollowSelf = true;
                var calls = FollowTargetFunc.ToArray();
                FollowTargetFunc.Clear();
                foreach (var call in calls) call();
            });
        });
    }
}
