using System;

/// <summary>A few objects that battles put in place by hand.</summary>
public sealed class BattleResourceCreator : CInstance<BattleResourceCreator>
{
    static GameObject? Make(string path, Transform? parent, Action<GameObject>? onLoaded)
    {
        var o = Resources.Load<GameObject>(path)?.Instantiate(parent);
        if (o == null || !parent) return o;
        GameTools.SetParentNormal(o, parent!);
        onLoaded?.Invoke(o);
        return o;
    }

    public GameObject? GetFoodEquipEffect_Equip(Transform? parent, Action<GameObject>? onLoaded = null) => Make("Game/Food/effect_equip", parent, onLoaded);
    public GameObject? GetFoodEquipEffect_EquipExp(Transform? parent, Action<GameObject>? onLoaded = null) => Make("Game/Food/effect_equipexp", parent, onLoaded);

    /// <summary>The disc on the floor below a turret.</summary>
    public Entity3097BaseCtrl? Get3097Base(Transform? parent, Action<GameObject>? onLoaded = null)
    {
        var disc = Make("Effect/Monster/3097_base", parent, null);
        if (disc == null) return null;
        if (parent) disc.Transform.Position = disc.Transform.Position with { Y = 0 };
        onLoaded?.Invoke(disc);
        return disc.GetComponent<Entity3097BaseCtrl>();
    }
}

/// <summary>A turret's disc, which shows by its colour what the turret does.</summary>
public sealed class Entity3097BaseCtrl : Component
{
    public void SetTexture(string value) { foreach (var body in GetComponentsInChildren<BodyRenderer>()) body.Skin = value; }
}
