using System.Collections.Generic;

/// <summary>The physics shapes of one entity: its own, and one child on each layer that blocks it.</summary>
public sealed class EntityHitCtrl
{
    EntityBase m_Entity;
    BoxCollider? box;
    SphereCollider? sphere;
    CapsuleCollider? capsule;
    Vector3 box_scale;
    float sphere_scale, capsule_scale, scale = 1;
    bool bEnable = true;
    int triggerCount;
    readonly Dictionary<string, Collider> children = new();

    public void Init(EntityBase entity)
    {
        m_Entity = entity;
        (box, sphere, capsule) = (entity.GetComponent<BoxCollider>(), entity.GetComponent<SphereCollider>(), entity.GetComponent<CapsuleCollider>());
        if (box) box_scale = box.Size;
        if (sphere) sphere_scale = sphere.Radius;
        if (capsule) capsule_scale = capsule.Radius;
        CreateCollider(EntityBase.Entity2MapOutWall, LayerManager.Entity2MapOutWall);
        CreateCollider(EntityBase.Entity2Stone, LayerManager.Entity2Stone);
        CreateCollider(EntityBase.Entity2Water, LayerManager.Entity2Water);
    }

    Collider? Main => box ? box : sphere ? sphere : capsule ? capsule : null;

    void CreateCollider(string name, int layer)
    {
        var o = new GameObject(name, m_Entity.Transform) { Layer = layer };
        o.Transform.SetParent(m_Entity.Transform, false);
        Collider? copy = null;
        if (box) { var c = o.AddComponent<BoxCollider>(); c.Size = box.Size; copy = c; }
        else if (sphere) { var c = o.AddComponent<SphereCollider>(); c.Radius = sphere.Radius; copy = c; }
        else if (capsule) { var c = o.AddComponent<CapsuleCollider>(); (c.Radius, c.Height) = (capsule.Radius, capsule.Height); copy = c; }
        if (copy == null) return;
        copy.Center = Main!.Center with { Y = 0 };
        children[name] = copy;
    }

    public void SetCollider(bool enable)
    {
        bEnable = enable;
        if (box) box.Enabled = enable;
        if (sphere) sphere.Enabled = enable;
        if (capsule) capsule.Enabled = enable;
        foreach (var c in children.Values) c.Enabled = enable;
    }

    /// <summary>Scales add up: each call multiplies what was given before.</summary>
    public void SetBodyScale(float value)
    {
        scale *= value;
        if (box) box.Size = box_scale * scale;
        if (sphere) sphere.Radius = sphere_scale * scale;
        if (capsule) capsule.Radius = capsule_scale * scale;
    }

    public void SetCollidersScale(float value)
    {
        SetBodyScale(value);
        foreach (var c in children.Values) c.Transform.LocalScale = new(value);
    }

    public void SetTrigger(bool value)
    {
        triggerCount += value ? 1 : -1;
        bool on = triggerCount > 0;
        if (box) box.IsTrigger = on;
        if (sphere) sphere.IsTrigger = on;
        if (capsule) capsule.IsTrigger = on;
    }

    public bool GetTrigger() => box ? box.IsTrigger : capsule ? capsule.IsTrigger : !sphere || sphere.IsTrigger;
    public bool GetColliderTrigger() => capsule && capsule.IsTrigger;
    public bool GetColliderEnable() => bEnable;
    public float GetColliderHeight() => capsule ? capsule.Height : 1;
    public float GetCollidersSize() => capsule ? capsule.Radius : 0.5f;

    public void SetFlyOne(string layer, bool fly) { if (children.TryGetValue(layer, out var c)) c.Enabled = !fly; }

    public void RemoveColliders()
    {
        foreach (var c in children.Values) if (c) c.GameObject.Destroy();
        children.Clear();
    }
}
