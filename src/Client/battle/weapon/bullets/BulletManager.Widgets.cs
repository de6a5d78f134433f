using System;
using System.Collections.Generic;
using ClientLogic.GameCommon;

// The step list: bullets, pick-ups, goods and whatever else a pause holds.
public sealed partial class BulletManager
{
    readonly Dictionary<uint, PauseObject> live = new();
    readonly List<uint> m_BulletRemoveList = new();
    readonly List<PauseObject> m_BulletUpdateList = new();

    public void AddWidget(PauseObject o)
    {
        live.Remove(o.ObjID);       // one that comes back before it has left steps only once
        o.ObjID = ObjMgr.NewObjID();
        live.TryAdd(o.ObjID, o);
    }

    /// <summary>Leaves after the next logic step.</summary>
    public void RemoveWidget(PauseObject o) { if (live.ContainsKey(o.ObjID)) m_BulletRemoveList.Add(o.ObjID); }

    public void BulletCleanUp()
    {
        live.Clear();
        m_BulletRemoveList.Clear();
    }

    // a step may add and remove; what died with its room leaves here
    void TakeSnapshot()
    {
        m_BulletUpdateList.Clear();
        foreach (var (id, o) in live) if (o) m_BulletUpdateList.Add(o); else live.Remove(id);
    }

    /// <summary>One logic frame.</summary>
    public void HeartBeat_Widget()
    {
        TakeSnapshot();
        foreach (PauseObject o in m_BulletUpdateList) if (o) o.RecordLastPos();
        foreach (PauseObject o in m_BulletUpdateList)
        {
            if (!o) continue;
            try { o.ServerUpdate(); }
            catch (Exception e) { Debug.LogError(e); }
        }
        m_BulletUpdateList.Clear();
        foreach (uint id in m_BulletRemoveList) live.Remove(id);
        m_BulletRemoveList.Clear();
    }

    /// <summary>One render step, the last first. A fault of one does not stop the others.</summary>
    public void HeartBeat_RenderPosition(float m_fInterpolation)
    {
        TakeSnapshot();
        for (int i = m_BulletUpdateList.Count - 1; i >= 0; i--)
        {
            if (!m_BulletUpdateList[i]) continue;
            try { m_BulletUpdateList[i].RenderUpdate(m_fInterpolation); }
            catch (Exception e) { Debug.LogError(e); }
        }
        m_BulletUpdateList.Clear();
    }
}
