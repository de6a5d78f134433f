/// <summary>
/// Writes three events, the start of a game, a revival and a step with equipment, as name:value
/// text handed to Log. Each string is built before Log is called, so its cost is paid whatever Log
/// does with it.
/// </summary>
public enum EquipSource { EEquip_page, EMain_battle, EBlack_shop, EDiamond_box_normal, EDiamond_box_large, EEquip_Combine }

// The events of a run.
public static partial class SdkManager
{
    public static void send_event_game_start(BattleSource source, int chapter) => Log($"shushu send_event_game_start: source:{source} chapter:{chapter}");
    public static void send_event_revival(string result, int stage, int layer, int gems) =>
        Log($"shushu send_event_revival: result:{result} stage:{stage} layer:{layer} gems:{gems}");
    public static void send_event_equipment(string step, int equipment, int count, int target_level, EquipSource source, int coins) =>
        Log($"shushu send_event_equipment: step:{step} equipment:{equipment} count:{count} target_level:{target_level} source:{source} coins:{coins}");
}
