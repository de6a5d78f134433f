using Jix.Util;

/// <summary>The rival who turns up at the two towers.</summary>
public sealed class EntitySoldier4301 : EntityHeroAI;

/// <summary>A hero whom the computer plays, on the monsters' side: short walks with a drift, and a shot after each.</summary>
public class EntityHeroAI : EntityBase
{
    AIHero? m_AIBase;
    JoyData mJoyData = new() { name = "MoveJoy", action = "Run" };
    Vector2Int mPrevV;
    float mMoveStartAngle, mMoveEnd, mJoyMoveAngle, mJoyEnd;
    bool bAttack;

    protected override void OnInitBefore() => SetEntityType(EntityType.Soldier);

    protected override void OnInit()
    {
        base.OnInit();
        GameLogic.Release.Entity.Add(this);
        SetControls(new(), new AIHeroAttackControl());
        m_EntityData.HittedInterval = 0;
        m_AttackCtrl.SetRotate(0);
    }

    protected override void StartInit()
    {
        InitWeapon(m_Data.WeaponID);
        RandomMove();
        Event_OnAttack += OnAttackStartEnd;       // the script changes weapons
        m_AIBase = new();
        m_AIBase.SetEntity(this);
        m_AIBase.Init(false);
    }

    protected override void OnDeInitLogic()
    {
        m_AIBase?.DeInit();
        m_AIBase = null;
        base.OnDeInitLogic();
    }

    protected override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        m_AttackCtrl.UpdateProgress();
        UpdateMove();
    }

    protected override void UpdateFixed(float delta) => m_MoveCtrl.UpdateProgress(delta);

    void OnAttackStartEnd()
    {
        m_MoveCtrl.OnMoveStart(mJoyData);
        RandomMove();
        bAttack = false;
    }

    void UpdateMove()
    {
        if (Updater.AliveTime > mMoveEnd)
        {
            if (!bAttack) m_MoveCtrl.OnMoveEnd(mJoyData);
            bAttack = true;
            return;
        }
        var map = GameLogic.Release.MapCreatorCtrl;
        var cell = map.GetRoomXY(position);
        if (Border(cell.x, map.width) != 0 && Border(mPrevV.x, map.width) == 0 || Border(cell.y, map.height) != 0 && Border(mPrevV.y, map.height) == 0) RandomMove();
        mPrevV = cell;
        Drift();
        mJoyData.UpdateDirectionByAngle(mMoveStartAngle += mJoyMoveAngle);
        m_MoveCtrl.OnMoving(mJoyData);
    }

    static int Border(int at, int count) => at <= 0 ? -1 : at >= count - 1 ? 1 : 0;

    /// <summary>From a border it always leads back into the room.</summary>
    void RandomMove()
    {
        if (Updater.AliveTime >= mMoveEnd) mMoveEnd = Updater.AliveTime + (GameLogic.Random(0, 100) < 80 ? GameLogic.Random(0.3f, 0.6f) : GameLogic.Random(0.6f, 1));
        var map = GameLogic.Release.MapCreatorCtrl;
        var cell = map.GetRoomXY(position);
        var (from, to) = (Border(cell.x, map.width), Border(cell.y, map.height)) switch
        {
            (-1, -1) => (90f, 180f), (-1, 1) => (0, 90), (-1, _) => (0, 180),
            (1, -1) => (180, 270), (1, 1) => (270, 360), (1, _) => (180, 360),
            (_, 1) => (-90, 90), (_, -1) => (90, 270), _ => (0, 360)
        };
        mMoveStartAngle = GameLogic.Random(from, to);
    }

    void Drift()
    {
        if (Updater.AliveTime <= mJoyEnd) return;
        float time = 0.5f;
        mJoyMoveAngle = 0;
        if (GameLogic.Random(0, 100) > 69)
        {
            bool strong = GameLogic.Random(0, 100) > 59;
            mJoyMoveAngle = (strong ? GameLogic.Random(2f, 4f) : GameLogic.Random(0.5f, 1.5f)) * MathJix.RandomSymbol();
            time = strong ? 0.15f : 0.2f;
        }
        mJoyEnd = Updater.AliveTime + GameLogic.Random(0, time);
    }
}
