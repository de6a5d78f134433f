using System.Collections.Generic;
using ClientLogic;
using Jix.Util;

public partial class EntityBase
{
    readonly Dictionary<int, PartBodyData> mPartBodyList = new();
    readonly Dictionary<int, RotateFollowData> mRotateFollowList = new();
    readonly Dictionary<int, int> mRotateIndexList = new();
    RotateBallClass? mRotateAttribute, mRotateSword;
    RotateClass? mRotateShield;

    // ---- part bodies

    public sealed class PartBodyData(int maxcount)
    {
        public int alivecount { get; private set; }
        public void Add() => alivecount++;
        public void Remove() => alivecount--;
        public bool CanAdd() => alivecount < maxcount;
    }

    /// <summary>Summons a part body of the "PartBody" table; nothing when too many are alive.</summary>
    public EntityPartBodyBase? CreatePartBody(int partbodyid, Vector3 pos, float time, int skill_lv)
    {
        if (LogicClientConfig.Instance.GetTable("PartBody")?.GetRow(partbodyid) is not { } row) return null;
        if (!mPartBodyList.TryGetValue(partbodyid, out var held)) mPartBodyList[partbodyid] = held = new(row.GetInt("MaxCount", -1));
        if (!held.CanAdd()) return null;
        var body = Part(row.GetString("ResName"), row.GetString("ScriptName"), pos);
        if (body == null)
        {
            Debug.LogWarning($"召唤物,异常{partbodyid}");
            return null;
        }
        held.Add();
        body.SetParent(this);
        body.FxID = row.GetInt("FxID", -1);
        body.Init(row.GetInt("CharID", -1), skill_lv);
        if (time > 0) body.SetAliveTime(time);
        GameLogic.Release.Entity.Add(body);
        body.OnRemoveEvent = _ => OnPartBodyRemove(partbodyid);
        return body;
    }

    EntityPartBodyBase? Part(string? resName, string? script, Vector3 pos)
    {
        if (string.IsNullOrEmpty(resName) || CreatePartBody(resName, pos) is not { } o) return null;
        if (string.IsNullOrEmpty(script) || o.GetComponent<EntityPartBodyBase>() is { } own && own.GetType().Name == script) return o.GetComponent<EntityPartBodyBase>();
        return Scripts.Find<EntityPartBodyBase>(script) is { } type ? (EntityPartBodyBase)o.AddComponent(type) : null;
    }

    public GameObject? CreatePartBody(string res_path, Vector3 pos)
    {
        var o = Resources.Load<GameObject>(res_path)?.Instantiate(GameNode.m_Battle.Transform);
        if (o == null) return null;
        GameTools.SetParentNormal(o, GameNode.m_Battle.Transform);
        o.Transform.LocalPosition = GameLogic.Release.MapCreatorCtrl.OnFloor(pos);
        return o;
    }

    public void OnPartBodyRemove(int partbodyid) { if (mPartBodyList.TryGetValue(partbodyid, out var held)) held.Remove(); }

    // ---- balls, swords and shields that turn around the entity

    /// <summary>Objects spread over an angle on a holder that turns by a fixed step every frame.</summary>
    public class RotateClass
    {
        protected readonly List<Transform> mRotateAttrList = new();
        float rotate, allangle;
        GameObject RotateAttribute;

        public void Init(EntityBase parent, string name, float rotate, float allangle)
        {
            (this.rotate, this.allangle) = (rotate, allangle);
            RotateAttribute = new(name, parent.Transform);
            GameTools.SetParentNormal(RotateAttribute, parent.Transform);
        }

        public void DeInit() => Updater.RemoveUpdate("RotateClass", OnRotateAttributeUpdate);

        public void AddNewRotateAttribute(GameObject o)
        {
            if (mRotateAttrList.Count == 0) Updater.AddUpdate("RotateClass", OnRotateAttributeUpdate, false);
            mRotateAttrList.Add(o.Transform);
            o.Transform.SetParent(RotateAttribute.Transform, false);
            (o.Transform.LocalScale, o.Transform.LocalPosition) = (Vector3.One, Vector3.Zero);
            Spread();
        }

        public void Remove(GameObject? o)
        {
            if (!o || !mRotateAttrList.Remove(o.Transform)) return;
            GameLogic.EffectCache(o);
            Spread();
            if (mRotateAttrList.Count == 0) DeInit();
        }

        public void SetActive(bool active) { if (RotateAttribute) RotateAttribute.Active = active; }

        void Spread()
        {
            for (int i = 0; i < mRotateAttrList.Count; i++) mRotateAttrList[i].LocalEulerAngles = new(0, allangle / mRotateAttrList.Count * i, 0);
            OnAddorMove();
        }

        protected virtual void OnAddorMove() { }

        void OnRotateAttributeUpdate(float delta)
        {
            if (RotateAttribute) RotateAttribute.Transform.LocalEulerAngles = new(0, RotateAttribute.Transform.LocalEulerAngles.Y + rotate, 0);
        }
    }

    /// <summary>Each held object has two parts, on opposite sides.</summary>
    public sealed class RotateBallClass(float radius) : RotateClass
    {
        protected override void OnAddorMove()
        {
            foreach (var held in mRotateAttrList)
                for (int i = 0; i < 2; i++)
                    if (Part(held, i) is { } part)
                        part.LocalPosition = part.LocalPosition with { X = i == 0 ? radius : -radius };
        }

        static Transform? Part(Transform held, int index)
        {
            if (held.Find(index == 0 ? "0" : "1") is { } named) return named;
            var goods = held.GetComponentsInChildren<SkillAloneAttrGoodBase>();
            return index < goods.Length ? goods[index].Transform : null;
        }
    }

    T Holder<T>(ref T? holder, T made, string name, float rotate, float allangle) where T : RotateClass
    {
        if (holder != null) return holder;
        made.Init(this, name, rotate, allangle);
        return holder = made;
    }

    public void AddNewRotateAttribute(GameObject o) => Holder(ref mRotateAttribute, new(3.5f), "RotateAttribute", -3, 180).AddNewRotateAttribute(o);
    public void AddNewRotateSword(GameObject o) => Holder(ref mRotateSword, new(0.3f), "RotateSword", 4, 180).AddNewRotateAttribute(o);
    public void AddNewRotateShield(GameObject o) => Holder(ref mRotateShield, new(), "RotateShield", 1, 360).AddNewRotateAttribute(o);
    public void RemoveRotateAttribute(GameObject? o) => mRotateAttribute?.Remove(o);
    public void RemoveRotateSword(GameObject? o) => mRotateSword?.Remove(o);
    public void RemoveRotateShield(GameObject? o) => mRotateShield?.Remove(o);

    public void SetRotateActive(bool isActive)
    {
        mRotateAttribute?.SetActive(isActive);
        mRotateSword?.SetActive(isActive);
        mRotateShield?.SetActive(isActive);
    }

    // ---- followers on a circle

    /// <summary>A circle of followers of one character, evenly spaced, that turns by a fixed step every frame.</summary>
    public sealed class RotateFollowData(int name)
    {
        readonly List<EntityBase> mList = new();
        EntityBase parent;
        float rotate, range, currentrotate;

        public void Init(EntityBase parent, float rotate, float range) => (this.parent, this.rotate, this.range) = (parent, rotate, range);

        public void DeInit() => Updater.RemoveUpdate("RotateFollowData", OnUpdate);
        void OnUpdate(float delta) => currentrotate = (currentrotate + rotate) % 360;

        public void Add(EntityBase entity)
        {
            if (mList.Count == 0) Updater.AddUpdate("RotateFollowData", OnUpdate, false);
            if (!mList.Contains(entity)) mList.Add(entity);
            Number();
        }

        public void Remove(EntityBase entity)
        {
            if (mList.Remove(entity) && mList.Count == 0) DeInit();
            Number();
        }

        void Number() { for (int i = 0; i < mList.Count; i++) mList[i].SetRotateFollowIndex(name, i); }

        public Vector3 GetPosition(EntityBase entity)
        {
            if (mList.Count == 0) return parent.position;
            float angle = currentrotate + 360f / mList.Count % 360 * entity.GetRotateFollowIndex(name);
            return parent.position + Utils.GetDirection(angle) * range;
        }
    }

    public void AddRotateFollow(EntityBase entity)
    {
        int key = entity.m_Data.CharID;
        if (!mRotateFollowList.TryGetValue(key, out var circle))
        {
            mRotateFollowList[key] = circle = new(key);
            circle.Init(this, 3, 3);
        }
        circle.Add(entity);
    }

    public void RemoveRotateFollow(EntityBase entity) { if (mRotateFollowList.TryGetValue(entity.m_Data.CharID, out var circle)) circle.Remove(entity); }
    public Vector3 GetRotateFollowPosition(EntityBase entity) => mRotateFollowList.TryGetValue(entity.m_Data.CharID, out var circle) ? circle.GetPosition(entity) : position;
    public void SetRotateFollowIndex(int key, int index) => mRotateIndexList[key] = index;
    public int GetRotateFollowIndex(int key) => mRotateIndexList.GetValueOrDefault(key);

    void StopRotating()
    {
        mRotateAttribute?.DeInit();
        mRotateSword?.DeInit();
        mRotateShield?.DeInit();
        foreach (var circle in mRotateFollowList.Values) circle.DeInit();
    }
}
