using Jix.Util;

/// <summary>In the bomb challenge: whoever stands still long enough on a free cell lays a bomb there.</summary>
public sealed class AttackCtrl_BombGrid
{
    readonly EntityBase m_Entity;
    readonly float updatetime = GameLogic.Hold.BattleData.Challenge_BombGridTime();
    readonly GameObject? groundlight, progress;
    readonly ProgressCtrl? mProgressCtrl;
    float starttime = Updater.AliveTime;
    bool bStand;

    public AttackCtrl_BombGrid(EntityBase entity)
    {
        m_Entity = entity;
        entity.OnMoveEvent += OnMove;
        if (!entity.IsSelf) return;
        groundlight = Resources.Load<GameObject>("Game/BombGrid/groundlight")?.Instantiate(GameNode.m_Battle.Transform);
        progress = Resources.Load<GameObject>("Game/BombGrid/bomb_progress")?.Instantiate(GameNode.m_InGame);
        if (!progress) return;
        mProgressCtrl = progress.GetComponent<ProgressCtrl>();
        progress.Active = false;
    }

    void OnMove(bool moves)
    {
        bStand = !moves;
        if (bStand) starttime = Updater.AliveTime;
    }

    public void Update()
    {
        var map = GameLogic.Release.MapCreatorCtrl;
        var bombpos = map.GetWorldPosition(map.GetRoomXY(m_Entity.position));
        if (groundlight) groundlight.Transform.Position = bombpos;
        bool free = bStand && map.BombGrid_is_empty(m_Entity.position);
        if (progress) progress.Active = free;
        if (!free) { if (bStand) starttime = Updater.AliveTime; return; }
        float p = MathJix.Clamp01((Updater.AliveTime - starttime) / updatetime);
        if (progress)
        {
            var at = Utils.World2Screen(bombpos);
            progress.Transform.Position = new(at.X, at.Y - 50, 0);
            if (mProgressCtrl) mProgressCtrl.Value = p;
        }
        if (p < 1) return;
        starttime += updatetime;
        GameLogic.Release.Bullet.CreateBullet(null, 3033, bombpos, 0, Armed, false);
    }

    static void Armed(BulletBase bullet)
    {
        bullet.Transform.Rotation = Quaternion.Identity;
        bullet.SetTarget(null, 1);
        bullet.mBulletTransmit.SetAttack(20);
    }

    public void DeInit()
    {
        m_Entity.OnMoveEvent -= OnMove;
        if (groundlight) groundlight.Destroy();
        if (progress) progress.Destroy();
    }
}
