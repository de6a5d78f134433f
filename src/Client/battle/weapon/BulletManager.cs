using System;

/// <summary>Makes and pools bullets, and steps everything that flies or lies in a room.</summary>
public sealed partial class BulletManager(int type)
{
    public Transform parent;

    public void Get(int bulletID, Action<GameObject> onLoaded) => Later();
    public void Cache(int bulletID, GameObject o) => Later();
    public void Release() => Later();
    public void CacheAll() => Later();
    public void CreateBullet(EntityBase? entity, int WeaponID, Vector3 pos, float rota, Action<BulletBase>? onLoaded = null, bool is_main_player = false) => Later();
    public void CreateSlopeBullet(EntityBase? entity, int weapon_id, Vector3 startpos, Vector3 endpos, Action<BulletBase>? onLoaded = null) => Later();
}
