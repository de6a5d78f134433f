using System.Collections.Generic;

/// <summary>Scatters what dead monsters leave.</summary>
public sealed partial class DeadGoodMgr
{
    public void Init() => Later();
    public void DeInit() => Later();
    public void StartDrop(Vector3 position, List<BattleDropData> goodslist, int radius, Transform? parent) => Later();
}
