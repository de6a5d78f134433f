using System;
using System.Collections.Generic;
using Jix.Util;

// Summons, and monsters that fall into smaller ones.
public abstract partial class AIBase
{
    public struct RemoveCallData { public int entityId; public Vector3 deadpos; }

    /// <summary>How many of one character may be called, and how far away.</summary>
    sealed class CallData
    {
        public int MaxAliveCount, perCount, radiusmin, radiusmax, CurAliveCount;
        public bool bShield;
    }

    readonly Dictionary<int, CallData> mCallList = new();
    int divideRange;

    /// <summary>Allows calls of that character. A call that a plan makes counts twice, its end once.</summary>
    protected void InitCallData(int monster, int alive, int percount, int radiusmin, int radiusmax, bool shield = false)
    {
        if (!mCallList.TryGetValue(monster, out var data)) mCallList[monster] = data = new();
        (data.MaxAliveCount, data.perCount, data.radiusmin, data.radiusmax, data.bShield) = (alive, percount, radiusmin, radiusmax, shield);
    }

    protected int GetAliveCount(int monster) => mCallList.TryGetValue(monster, out var data) ? data.CurAliveCount : 0;
    protected void AddCallCount(int monster) => mCallList[monster].CurAliveCount++;
    protected bool GetCanCall(int monster) => mCallList.TryGetValue(monster, out var data) && data.CurAliveCount < data.MaxAliveCount;

    /// <summary>Calls as many as may come, then what follows a call; nothing while none may.</summary>
    protected ActionBase CallSome(int monster, ActionBase? after = null)
    {
        int part = (int)(m_Entity.m_AniCtrl.GetAnimationTime("Call") * 200);
        return Seq(Pose("Call"), Wait(part * 2), Do(() => Call(monster)), Wait(part * 3), after).If(() => IsAlive() && GetCanCall(monster));
    }

    void Call(int monster)
    {
        var data = mCallList[monster];
        for (int n = Math.Min(data.perCount, data.MaxAliveCount - data.CurAliveCount); n > 0; n--)
        {
            if (CallPlace(monster, data, out var place)) CallOne(monster, place);
            data.CurAliveCount++;
        }
    }

    /// <summary>Nobody comes out right beside the hero.</summary>
    protected static bool IsBesideHero(Vector3 place) => Hero && Vector3.Distance(place, Hero.position) < 3;

    /// <summary>Along the side walls of a wide room the picture may cut somebody off.</summary>
    static bool IsAtEdge(Vector3 place) => MathF.Abs(place.X) > Map.width / 2f - 1;

    static bool Stands(int monster) => TableTool.LocalModelManager.Instance.Character_Char.GetBeanById(monster)?.Speed == 0;

    /// <summary>Those that stand get a cell of their own.</summary>
    bool CallPlace(int monster, CallData data, out Vector3 place)
    {
        place = default;
        bool stands = Stands(monster);
        for (int tries = 0; tries < 12; tries++)
        {
            float x, z;
            if (!stands) Map.RandomItemSides(m_Entity, data.radiusmin, data.radiusmax + tries / 4, out x, out z);
            else if (Map.GetCanCall(m_Entity, data.radiusmin, data.radiusmax)) Map.RandomCallSide(m_Entity, data.radiusmin, data.radiusmax, out x, out z);
            else return false;
            place = new(x, 0, z);
            if (!IsBesideHero(place) && !IsAtEdge(place)) return true;
            if (stands) Map.CallPositionRecover(place);
        }
        return false;
    }

    /// <summary>What a thrown call brings where it lands.</summary>
    public void CallOne(Vector3 place, bool showeffect = true, int effectID = 0) => CallOne(m_Entity.CallID, place, showeffect, effectID);

    /// <summary>Marks the place; a second later one stands there.</summary>
    public void CallOne(int monster, Vector3 place, bool showeffect = true, int effectID = 0)
    {
        if (monster == 0 || !GetCanCall(monster)) { Debug.LogWarning($"CallOneInternalError:{monster}"); return; }
        GameLogic.PlayEffect(ConstString.Effect.DefenceWave, place with { Y = 0 });
        mSeqPool.Get().Wait(1).Call(() => Bring(monster, place, showeffect, effectID));
    }

    /// <summary>At once, where a mark has been already.</summary>
    protected void Bring(int monster, Vector3 place, bool showeffect = true, int effectID = 0)
    {
        var data = mCallList[monster];
        Map.CreateEntityCall(monster, place.X, place.Z, called =>
        {
            if (!called) return;
            data.CurAliveCount++;
            if (showeffect) GameLogic.PlayEffect(effectID == 0 ? ConstString.Effect.CallID : effectID, place with { Y = 0 });
            called.SetParent(m_Entity);
        }, data.bShield);
    }

    /// <summary>Throws something that brings the character where it lands; nothing while none may come.</summary>
    protected ActionBase? ThrowCall(int monster, int weapon, bool anywhere)
    {
        if (!GetCanCall(monster)) return null;
        Vector3 place;
        int tries = 0;
        do place = anywhere ? NearPlace(mCallList[monster].radiusmax) : FreePlace(monster); while (IsBesideHero(place) && ++tries < 12);
        m_Entity.SetCallID(monster, place);
        return Seq(TurnTo(place), AttackAhead(weapon));
    }

    Vector3 FreePlace(int monster)
    {
        var place = m_Entity.position;
        for (int tries = 0; tries < 20 && (!CallPlace(monster, mCallList[monster], out place) || !Map.IsEmpty(Map.GetRoomXY(place))); tries++) { }
        int w = Map.width / 3, h = Map.height / 3;
        if (MathF.Abs(place.X) >= w) place.X = Rng.Int(-w, w);
        if (MathF.Abs(place.Z) >= h) place.Z = Rng.Int(-h, h);
        return place with { Y = 0 };
    }

    Vector3 NearPlace(int radius)
    {
        var cells = Map.GetNearEmptyList(m_Entity.position, out var center, radius);
        var place = Map.GetWorldPosition(center);
        for (int tries = 0; tries <= cells.Count && cells.Count > 0; tries++)
        {
            place = Map.GetWorldPosition(cells[Rng.Int(0, cells.Count)]);
            if (Vector3.Distance(place, m_Entity.position) <= radius) break;
        }
        return place;
    }

    /// <summary>One of its summons is gone.</summary>
    public void RemoveCall(RemoveCallData data)
    {
        if (!mCallList.TryGetValue(data.entityId, out var called)) return;
        called.CurAliveCount--;
        if (Stands(data.entityId)) Map.CallPositionRecover(data.deadpos);
    }

    // ---- splitting

    /// <summary>Leaves, and that many others stand around its place.</summary>
    protected void Divide(int monster, int count)
    {
        if (m_Entity.IsSoul || m_Entity.IsOnLineEntity) return;
        var (place, group) = (m_Entity.position, m_Entity.DivideID);
        m_Entity.PlayEffect(ConstString.Effect.DivideID, place);
        if (divideRange > 0)
        {
            Map.RandomItem(m_Entity, divideRange, out float x, out float z);
            place = new(x, 0, z);
        }
        GameLogic.Release.Entity.Remove(m_Entity);
        for (int i = 0; i < Math.Max(count, 1); i++)
        {
            float angle = 360f / count * i - 180;
            Map.CreateDivideEntity(m_Entity, monster, place.X, place.Z, part =>
            {
                part.DivideID = group;
                if (count > 1) part.DivideAction(MathJix.Cos(angle), MathJix.Sin(angle));
            });
        }
    }

    /// <summary>What a boss has fallen into goes on in his manner, but only one piece at a time.</summary>
    protected void AsBoss(Action act)
    {
        if (m_Entity.InBossBar && Hero && GameLogic.Release.Entity.GetEntities().Find(one => one && one.InBossBar && !one.GetIsDead()) == m_Entity) act();
    }

    /// <summary>Dies into a soul and the tombstone where that can raise it again.</summary>
    protected void LeaveSoul(int soul, int tombstone)
    {
        divideRange = 3;
        Divide(soul, 1);
        Divide(tombstone, 1);
    }
}
