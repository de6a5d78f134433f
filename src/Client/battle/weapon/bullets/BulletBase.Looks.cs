using System;
using System.Collections.Generic;
using Jix.Util;

// What one sees of a bullet. Nothing here changes what it hits.
public partial class BulletBase
{
    /// <summary>One of its looks, with the parts that move.</summary>
    sealed class Model(string id, GameObject o)
    {
        public readonly string ID = id;
        public readonly GameObject Object = o;
        public readonly Transform? Shadow = o.Transform.Find("shadow"), Child = o.Transform.Find("child"), Rotate = o.Transform.Find("child/rotate");
        public readonly TrailCtrl Trail = new(o.Transform.Find("trail") ?? o.Transform.Find("child/trail"));
        public Vector3 ShadowRest, ChildRest;
    }

    readonly List<Model> models = new();
    Model? model;

    /// <summary>Whether the plain trail is seen.</summary>
    public Action<bool>? OnTrailShowEvent;
    /// <summary>Fades the look of one that is struck away.</summary>
    protected Action<float>? meshAlphaAction;
    GameObject? trailattrobj, headattrobj;
    List<GameObject>? trailEffects;
    BulletBase? mLastBullet;
    BulletLine? mBulletLine;
    float volley;
    float catapult_x, catapult_z, catapult_alpha, catapult_scale;
    bool bShowDeadEffect;

    protected Transform? mBulletModel => model?.Object.Transform;
    protected Transform? shadow => model?.Shadow;
    protected Transform? childMesh => model?.Child;
    protected TrailCtrl? mTrailCtrl => model?.Trail;
    protected virtual Transform GetTrailAttParent() => Transform;

    public string GetModelID() => m_BulletConf?.GetString("ModelID") is { Length: > 0 } own ? own : m_Data.ModelID ?? "";

    void Init_Model()
    {
        string id = GetModelID();
        if (model?.ID != id)
        {
            BulletModelShow(false);
            model = models.Find(m => m.ID == id);
            if (model == null && id.Length > 0) models.Add(model = LoadBulletModels(id));
        }
        if (model == null) return;
        BulletModelShow(true);
        model.Object.Transform.LocalScale = new(m_Data.ModelScale);
        if (model.Child)
        {
            model.Child.GameObject.Active = true;
            model.Child.LocalPosition = model.ChildRest;
        }
    }

    /// <summary>The hero's arrows look as strong as they are: what strengthens him is seen at once.</summary>
    void ShowStrength()
    {
        const float beginner = 130, largest = 1.8f;
        if (model != null && m_Entity && m_Entity.IsSelf)
            model.Object.Transform.LocalScale = new(m_Data.ModelScale * MathJix.Clamp(MathF.Sqrt(mBulletTransmit.attack / beginner), 1, largest));
    }

    Model LoadBulletModels(string id)
    {
        GameObject? template = Resources.Load<GameObject>("Game/BulletModels/" + id);
        if (!template) template = Resources.Load<GameObject>("Game/BulletModels/Empty");
        GameObject o = template!.Instantiate(Transform);
        o.Name = id;
        GameTools.SetParentNormal(o, Transform);
        string layer = o.GetComponentInChildren<Effects.Shot>() ? "Shots" : "BulletEffect";        // nothing hides what hurts the hero
        foreach (Renderer renderer in o.GetComponentsInChildren<Renderer>()) renderer.SortingLayer = layer;
        var made = new Model(id, o);
        if (made.Shadow) made.ShadowRest = made.Shadow.LocalPosition;
        if (made.Child) made.ChildRest = made.Child.LocalPosition;
        return made;
    }

    public void BulletModelShow(bool value) { if (model != null) TransformTool.SetActiveSelf(model.Object, value); }

    /// <summary>The flash at the muzzle stays where it was.</summary>
    void CreateBulletEffect()
    {
        if (string.IsNullOrEmpty(m_Data.CreatePath)) return;
        string path = "Game/BulletCreate/" + (m_BulletConf?.GetString("CreatePath") is { Length: > 0 } own ? own : "BulletCreate_" + m_Data.CreatePath);
        if (GameLogic.EffectGet(path) is not { } o)
        {
            Debug.LogWarning("BulletEffect obj is null:" + m_Data.CreatePath);
            return;
        }
        GameTools.SetParentNormal(o, GameNode.m_PoolParent);
        (o.Transform.Position, o.Transform.Rotation) = (Transform.Position, Transform.Rotation);
    }

    // ---- trails

    /// <summary>The effect of an element takes the place of the plain trail.</summary>
    public void TrailShow(bool show)
    {
        if (model == null || mBulletTransmit == null || show == model.Trail.bShow) return;
        model.Trail.bShow = show;
        if (mBulletTransmit.GetThroughEnemy()) OnThroughTrailShow(show);
        ElementShow(ref trailattrobj, show, mBulletTransmit.trailType, data => data.TrailPath, GetTrailAttParent());
        ElementShow(ref headattrobj, show, mBulletTransmit.headType, data => data.HeadPath, Transform);
        bool plain = show && mBulletTransmit.trailType == EElementType.eNone && mBulletTransmit.headType == EElementType.eNone;
        model.Trail.TrailShow(plain);
        OnTrailShowEvent?.Invoke(plain);
    }

    static void ElementShow(ref GameObject? effect, bool show, EElementType type, Func<ElementDataClass, string?> path, Transform parent)
    {
        if (effect && !show)
        {
            GameLogic.EffectCache(effect);
            effect = null;
        }
        if (effect || !show || type == EElementType.eNone || path(EntityData.ElementData[type]) is not { Length: > 0 } found) return;
        effect = GameLogic.EffectGet(found);
        if (effect) GameTools.SetParentNormal(effect, parent);
    }

    public void ClearTrail() => mTrailCtrl?.Clear();

    /// <summary>Hangs an effect on the bullet for this flight.</summary>
    public void AddTrail(GameObject effect)
    {
        GameTools.SetParentNormal(effect, Transform);
        (trailEffects ??= new()).Add(effect);
    }

    public void CacheTrail()
    {
        if (trailEffects == null) return;
        foreach (GameObject effect in trailEffects) GameLogic.EffectCache(effect);
        trailEffects.Clear();
    }

    /// <summary>The plain trail of a look.</summary>
    public sealed class TrailCtrl
    {
        readonly GameObject? trail;
        readonly TrailRenderer[] renderers = [];
        readonly (float Time, float Start, float End)[] rest = [];
        public bool bShow { get; internal set; }

        public TrailCtrl(Transform? node)
        {
            if (!node) return;
            trail = node.GameObject;
            renderers = node.GetComponentsInChildren<TrailRenderer>();
            rest = Array.ConvertAll(renderers, r => (r.Time, r.StartWidth, r.EndWidth));
        }

        public void TrailShow(bool show)
        {
            Clear();
            TransformTool.SetActive(trail, show);
        }
        public void Clear() { foreach (TrailRenderer r in renderers) r.Clear(); }
        public void SetTrailTime(float ratio) { for (int i = 0; i < renderers.Length; i++) renderers[i].Time = rest[i].Time * ratio; }
        public float GetTrailTime() => renderers.Length > 0 ? renderers[0].Time : 0;
        public void UpdateTrailWidthScale(float scale)
        {
            for (int i = 0; i < renderers.Length; i++) (renderers[i].StartWidth, renderers[i].EndWidth) = (rest[i].Start * scale, rest[i].End * scale);
        }
    }

    // ---- each step

    public void ShadowShow(bool show) { if (shadow) TransformTool.SetActive(shadow, show); }

    void ShadowDeal()
    {
        if (!shadow) return;
        shadow.LocalPosition = model!.ShadowRest;
        shadow.Position = shadow.Position with { Y = 0.1f };
        shadow.EulerAngles = new(90, Transform.EulerAngles.Y, 0);
    }

    void RotateDeal()
    {
        if (!bbMoveEnable || !childMesh) return;
        if (m_Data.LookCamera > 0) childMesh.EulerAngles = new(-35, 0, 0);
        if (m_Data.RotateSpeed <= 0) return;
        Transform spins = model!.Rotate ? model.Rotate : childMesh;
        spins.LocalEulerAngles += new Vector3(0, m_Data.RotateSpeed, 0);
    }

    // ---- the line between two shots

    /// <summary>Only what leaves together, side by side, is tied.</summary>
    public void SetLastBullet(BulletBase? o)
    {
        volley = Updater.AliveTime;
        if (o && (o.volley != volley || Vector3.Dot(o.Transform.Forward, Transform.Forward) < 0.999f)) o = null;
        mLastBullet = o;
        if (m_Entity && m_Entity.m_EntityData.GetBulletLine() && o && o.bInit) mBulletLine = new(this, o);
    }

    sealed class BulletLine
    {
        BulletLineCtrl? mLineCtrl;

        public BulletLine(BulletBase bullet, BulletBase lastbullet)
        {
            if (GameLogic.EffectGet("Effect/Attributes/BulletLine") is not { } o) return;
            GameTools.SetParentNormal(o, GameNode.m_PoolParent);
            mLineCtrl = o.GetComponent<BulletLineCtrl>()!;
            mLineCtrl.Init(bullet, lastbullet);
            mLineCtrl.mOverDistanceEvent = DeInit;
        }

        public void DeInit()
        {
            if (!mLineCtrl) return;
            BulletLineCtrl line = mLineCtrl;
            mLineCtrl = null;
            line.mOverDistanceEvent = null;
            line.Cache();
        }
    }

    // ---- struck away

    public void Catapult()
    {
        float angle = Rng.Float(Transform.EulerAngles.Y + 120, Transform.EulerAngles.Y + 240);
        (catapult_x, catapult_z, catapult_alpha, catapult_scale) = (MathJix.Sin(angle), MathJix.Cos(angle), 1, 1);
        bbMoveEnable = false;
        BoxEnable(false);
    }

    void OnCatapult(float delta)
    {
        Transform.Position += new Vector3(catapult_x, 0, catapult_z) * (delta * 6);
        catapult_alpha -= 4 * delta;
        catapult_scale -= 0.6f * delta;
        Transform.LocalScale = new(catapult_scale);
        if (catapult_alpha < 0.4f)
        {
            catapult_alpha = 0;
            DeInit();
        }
        meshAlphaAction?.Invoke(catapult_alpha);
    }

    public GameObject? PlayEffect(int fxId, Vector3 pos, Quaternion rota)
    {
        GameObject? effect = GameLogic.PlayEffect(fxId, pos);
        if (!effect) return null;
        effect.Transform.SetParent(GameNode.m_PoolParent);
        effect.Transform.Rotation = rota;
        return effect;
    }
}
