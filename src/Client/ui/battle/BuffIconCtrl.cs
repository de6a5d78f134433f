using System.Collections.Generic;

/// <summary>One icon for each layer of poison, fire, protection and burrs, beside the bar of whoever has them.</summary>
public sealed class BuffIconCtrl : Component
{
    public GameObject PoisonBuff, PoisonIconItem, FireBuff, FireIconItem, ProtectBuff, ProtectIconItem, BurrBuff, BurrIconItem;

    readonly Queue<GameObject> PoisonIconList = new(), FireIconList = new(), ProtectIconList = new(), BurrIconList = new();

    (GameObject Row, GameObject Item, Queue<GameObject> Icons)? Kind(string attribute) => attribute switch
    {
        "Att_Poison" => (PoisonBuff, PoisonIconItem, PoisonIconList),
        "Att_Fire" => (FireBuff, FireIconItem, FireIconList),
        "Att_Protect" => (ProtectBuff, ProtectIconItem, ProtectIconList),
        "Att_Burr" => (BurrBuff, BurrIconItem, BurrIconList),
        _ => null,
    };

    public void AddUIBuffEffect(string attribute)
    {
        if (Kind(attribute) is not { } kind) return;
        kind.Row.Active = true;
        var icon = kind.Item.Instantiate(kind.Row.Transform);
        icon.Active = true;
        kind.Icons.Enqueue(icon);
    }

    public void RemoveUIBuffEffect(string attribute)
    {
        if (Kind(attribute) is not { } kind) return;
        if (kind.Icons.TryDequeue(out var icon) && icon) icon.Destroy();
        kind.Row.Active = kind.Icons.Count > 0;
    }

    public void Clear()
    {
        foreach (string attribute in (string[])["Att_Poison", "Att_Fire", "Att_Protect", "Att_Burr"])
            while (Kind(attribute)!.Value.Icons.Count > 0) RemoveUIBuffEffect(attribute);
    }
}
