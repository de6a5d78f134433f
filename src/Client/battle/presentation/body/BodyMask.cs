using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>On the root of every entity model: its anchors, and the way to all its looks.</summary>
public partial class BodyMask : PauseObject
{
    /// <summary>The figure itself. The part that turns and lifts, and the one whose clips play, are the same unless a template parts them.</summary>
    public GameObject Body, RotateMask, AnimatorBodyObj;

    // places on the body; most may be missing
    public GameObject? LeftWeapon, RightWeapon, LeftBullet, EffectMask, HPMask, FootMask, HeadMask, BulletHitMask, HeadTopEffect, SpecialHitMask;
    public Transform? BodyCenter;
    public List<Transform>? BulletList;

    /// <summary>More bodies of the same model, coloured like the main one.</summary>
    public List<BodyRenderer>? Body_Extra;

    public GameObject ZeroMask { get; private set; }
    /// <summary>Plays its clips, and stands still while this is switched off.</summary>
    public Animation ani { get; private set; }
    public EntityBase? m_Entity { get; private set; }

    /// <summary>The body is inside the picture.</summary>
    public bool bVisible { get; private set; }

    readonly Dictionary<int, Transform> mWeaponPosList = new();
    readonly Dictionary<int, GameObject> mHeadTopList = new();
    readonly List<int> mHeadIDs = new();
    BodyRenderer renderer;
    Vector3 ownScale;
    float m_fAddScale, mBodyScale = 1, mSqueeze = 1, seen;
    bool own;

    protected override void Awake()
    {
        foreach (var (node, name) in new[] { (BulletHitMask, nameof(BulletHitMask)), (EffectMask, nameof(EffectMask)), (HPMask, nameof(HPMask)), (HeadMask, nameof(HeadMask)) })
            if (!node) SdkManager.Bugly_Report(nameof(BodyMask), $" {name} == null");
        ani = AnimatorBodyObj.GetOrAdd<Animation>();
        renderer = Body.GetComponentInChildren<BodyRenderer>()!;
        ownScale = Body.Transform.LocalScale;
        ZeroMask = new("Zero", Transform);
        ZeroMask.Transform.SetParent(Transform, false);
    }

    protected override void OnEnable() => ani.Enabled = true;
    protected override void OnDisable() { if (ani) ani.Enabled = false; }

    /// <summary>A part of the body comes off: the wool in an ear, a bell that was a house.</summary>
    public void Lose(string joint) => renderer.Lose(joint);

    public void SetEntity(EntityBase entity)
    {
        m_Entity = entity;
        own = entity.IsSelf;
        Body.GetOrAdd<HeroTalvexControl>().Init(entity);
        InitLook();
        AddScale(entity.IsElite ? 0.3f * entity.m_Data.BodyScale : 0);
    }

    protected override void Update() => RenderUpdate(1);
    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (!m_Entity) return;
        OnHittedColor();
        if (!own) Watch();
    }

    /// <summary>Every tenth of a second: is it on the screen?</summary>
    void Watch()
    {
        if (Updater.AliveTime - seen <= 0.1f || GameLogic.Release.Game.RoomState != RoomState.Runing) return;
        seen = Updater.AliveTime;
        var at = Utils.World2Screen(Transform.Position);
        bVisible = at.X >= 0 && at.X <= GameLogic.Width && at.Y >= 0 && at.Y <= GameLogic.Height;
    }

    public void DeInit()
    {
        coats = 0;
        ReturnToDefault();
        SetBodyScale(1);
    }

    /// <summary>Effects that hang on the body go back to their pools.</summary>
    public void CacheEffect() { if (EffectMask) CacheNode(EffectMask.Transform); }

    public static void CacheNode(Transform node)
    {
        for (int i = node.ChildCount - 1; i >= 0; i--) GameLogic.EffectCache(node.GetChild(i).GameObject);
    }

    // ---- places

    public Transform DeadNode => BodyCenter ? BodyCenter : Transform;

    /// <summary>Where the bullet of that number starts; out of the list: the usual place.</summary>
    public GameObject GetBullet(int index) =>
        BulletList != null && index >= 0 && index < BulletList.Count ? BulletList[index].GameObject : LeftBullet ? LeftBullet : EffectMask ? EffectMask : GameObject;

    /// <summary>A node that stands where the given one stood at the first call.</summary>
    public Transform GetWeaponNode(int index, Transform t)
    {
        if (mWeaponPosList.TryGetValue(index, out var node)) return node;
        var parent = EffectMask ? EffectMask.Transform.Parent : Transform;
        node = new GameObject("WeaponNode_" + index, parent).Transform;
        node.SetParent(parent, false);
        node.Position = t.Position;
        return mWeaponPosList[index] = node;
    }

    /// <summary>The point above the feet that lies at the body's upper end on the screen.</summary>
    public float Rise => (renderer.Body ? renderer.Body.Height : 1) * Body.Transform.LocalScale.X;

    /// <summary>How much wider than a common body it is: what hangs on it grows along.</summary>
    public float Girth => renderer.Body ? MathF.Max(1, renderer.Body.Radius / .45f) : 1;

    /// <summary>The point of the interface just above the body.</summary>
    public Vector2 GetTopPoint(Vector3 foot) => GetTopPoint(foot, Rise);
    public static Vector2 GetTopPoint(Vector3 foot, float rise) => Com.Core.Facade.CameraMgr.WorldToUIPoint(foot + Vector3.UnitY * rise) + Vector2.UnitY * 12;

    /// <summary>The same for what stands upright in the world.</summary>
    public Vector3 GetTop(Vector3 foot) => foot + Vector3.UnitY * (Rise * Picture.Cos + 12 * GameLogic.WorldText);

    // ---- size and place

    /// <summary>Adds to the size that the character's row gives.</summary>
    public void AddScale(float scale)
    {
        m_fAddScale += scale;
        Resize();
    }

    /// <summary>A factor on the whole body; bullets grow with it.</summary>
    public void SetBodyScale(float value)
    {
        mBodyScale = value;
        Resize();
    }

    public float GetBodyScale() => mBodyScale;

    /// <summary>A factor for a moment, after a hit.</summary>
    public void Squeeze(float value)
    {
        mSqueeze = value;
        Resize();
    }

    void Resize()
    {
        float s = (m_Entity ? m_Entity.m_Data.BodyScale : 1) + m_fAddScale;
        Body.Transform.LocalScale = ownScale * (s * mBodyScale * mSqueeze);
        ZeroMask.Transform.LocalScale = new(s);
        if (HeadMask) HeadMask.Transform.LocalPosition = Vector3.UnitY * Rise;
    }

    public void SetLocalPosition(float x, float z) => Transform.LocalPosition = new(x, 0, z);
    public bool GetIsInCamera() => bVisible;
    public void SetIsVislble(bool visible) => bVisible = visible;

    /// <summary>Flyers are drawn over the stones.</summary>
    public void SetFlyStone(bool fly) => renderer.SortingOrder = fly ? 999 : 0;

    /// <summary>Hides the body with all that turns around it, and its attacks with it.</summary>
    public void SetRender(bool isRender)
    {
        foreach (var r in GetComponentsInChildren<Renderer>()) r.GameObject.Active = isRender;
        m_Entity!.SetRotateActive(isRender);
        m_Entity.m_AttackCtrl.SetCanAttack(isRender);
    }

    /// <summary>Lays a lifted model down and ends its colours.</summary>
    public void DeadDown()
    {
        ClearElements();
        if (RotateMask.Transform.LocalPosition.Y <= 0) return;
        RotateMask.Transform.KillTweens();
        RotateMask.Transform.LocalMoveTo(RotateMask.Transform.LocalPosition with { Y = 0 }, 0.3f);
    }

    // ---- icons around the head

    public void AddHeadTop(int skillaloneid, GameObject o)
    {
        if (!mHeadTopList.TryAdd(skillaloneid, o)) return;
        mHeadIDs.Add(skillaloneid);
        o.Transform.SetParent(HeadTopEffect ? HeadTopEffect.Transform : Transform, false);
        (o.Transform.LocalRotation, o.Transform.LocalScale) = (Quaternion.Identity, Vector3.One);
        UpdateHeadTop();
    }

    public void RemoveHeadTop(int skillaloneid)
    {
        if (!mHeadTopList.Remove(skillaloneid)) return;
        mHeadIDs.Remove(skillaloneid);
        UpdateHeadTop();
    }

    void UpdateHeadTop()
    {
        int n = mHeadIDs.Count;
        for (int i = 0; i < n; i++)
            if (mHeadTopList[mHeadIDs[i]] is var o && o) o.Transform.LocalPosition = Utils.GetDirection(120 * i - 60 * (n - 1)) * 1.5f;
    }

    public Vector3 GetHeadPosition(int skillaloneid)
    {
        if (mHeadTopList.TryGetValue(skillaloneid, out var o) && o) return o.Transform.Position;
        SdkManager.Bugly_Report("BodyMask_HeadTop", $"GetHeadPosition[{skillaloneid}] dont have!");
        return Transform.Position;
    }
}
