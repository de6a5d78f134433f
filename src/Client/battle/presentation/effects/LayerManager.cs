/// <summary>The battle's physics layers by name, and the masks that casts use.</summary>
public static class LayerManager
{
    public enum BulletLayer { eAll, eOnlyOut, eNone }

    /// <summary>
    /// These are layer numbers, not masks, so a cast needs 1 &lt;&lt; layer. Static fields are set
    /// in the order they are written, so the masks below must stay after them.
    /// </summary>
    public static readonly int UI = L("UI"), Player = L("Player"), Map = L("Map"), Goods = L("Goods"), Fly = L("Fly"), MapOutWall = L("MapOutWall"),
        Bullet = L("Bullet"), Bullet2Map = L("Bullet2Map"), PlayerAbsorb = L("PlayerAbsorb"), PlayerAbsorbImme = L("PlayerAbsorbImme"),
        Entity2MapOutWall = L("Entity2MapOutWall"), Entity2Stone = L("Entity2Stone"), Entity2Water = L("Entity2Water"),
        Stone = L("Stone"), Waters = L("Waters"), BattleHits = L("BattleHits"), BulletResist = L("BulletResist"), Hide = L("Hide");

    public static readonly int HitEntity = 1 << Player, MapAllInt = 1 << Stone | 1 << Waters | 1 << MapOutWall,
        Move_Fly = 0, Move_Ground = 1 << Stone | 1 << Waters;

    public const int RenderQueue_Fly = 3000, RenderQueue_Default = 2000;

    /// <summary>
    /// Indexed by the value of BulletLayer, so both orders must match: eAll meets Bullet2Map and
    /// MapOutWall, eOnlyOut drops Bullet2Map, and eNone drops both. Player and BulletResist are in
    /// all three.
    /// </summary>
    static readonly int[] BulletTriggers =
    {
        1 << Player | 1 << MapOutWall | 1 << Bullet2Map | 1 << BulletResist,
        1 << Player | 1 << MapOutWall | 1 << BulletResist,
        1 << Player | 1 << BulletResist
    };

    static int L(string name) => Physics.Layer(name);
    public static int GetBullet(BulletLayer type) => BulletTriggers[(int)type];
    /// <summary>
    /// Takes a layer number; the same three layers as in the mask MapAllInt.
    /// </summary>
    public static bool IsCollisionMap(int layer) => layer == Stone || layer == Waters || layer == MapOutWall;

    /// <summary>Who meets whom; three of them keep everybody in the room. And what is drawn over what.</summary>
    static LayerManager()
    {
        // EffectLayerHelper picks from this array by index, and its default 3 gives
        // "BulletEffect"; a name inserted earlier would shift that.
        Renderer.SortingLayers = new[] { "Default", "Player", "Hit", "BulletEffect", "Shots" };
        Renderer.Front = ("Shots", 20);     // over HPParent
        Physics.Contacts("Entity2MapOutWall", new[] { "MapOutWall" }, push: true);
        Physics.Contacts("Entity2Stone", new[] { "Stone" }, push: true);
        Physics.Contacts("Entity2Water", new[] { "Waters" }, push: true);
        // The empty list leaves this layer no partner of its own.
        Physics.Contacts("Hide", System.Array.Empty<string>());
    }
}
