using System.Collections.Generic;
using System.Linq;
using static TableTool.Drop_DropModel;

/// <summary>What has come in since it was made: for gifts of which only the server knows what they hold.</summary>
public sealed class Gain
{
    readonly int[] money = [.. Save.CurrencyData];
    readonly Dictionary<int, int> things = Things;

    static LocalSave Save => LocalSave.Instance;
    static Dictionary<int, int> Things => Save.GetProps(EquipType.eAll, true).GroupBy(one => one.EquipID).ToDictionary(same => same.Key, same => same.Sum(one => one.Count));

    public List<DropData> List =>
    [
        .. Enumerable.Range(Slot.Keys, Slot.DestinyKeys).Select(slot => new DropData(PropType.eCurrency, LocalSave.GetCurrencyID(slot), Save.CurrencyData[slot] - money[slot])).Where(one => one.count > 0),
        .. Things.Select(one => new DropData(PropType.eEquip, one.Key, one.Value - things.GetValueOrDefault(one.Key))).Where(one => one.count > 0),
    ];

    /// <summary>Shows it, if there is anything.</summary>
    public void Celebrate()
    {
        if (List is { Count: > 0 } came) WindowUI.ShowWindow(WindowID.WindowID_RewardSimple, new RewardSimpleProxy(new() { list = came }));
    }
}
