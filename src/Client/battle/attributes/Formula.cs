namespace Jix.Util;

public static class Formula
{
    /// <summary>The share of damage that a defence takes away.</summary>
    public static float GetDefence(long defence) =>
        defence / ((float)(defence + GameConfig.MapGood.GetStandardDefence()) + 100f);
}
