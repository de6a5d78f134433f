using System.Collections.Generic;
using Jix.Util;

public partial class EntityBase
{
    readonly List<EntityCtrlBase> ctrlsList = new();

    protected void SetControls(MoveControl move, AttackControl attack)
    {
        (m_MoveCtrl, m_AttackCtrl) = (move, attack);
        move.Init(this);
        attack.Init(this);
    }

    public void AddController<T>() where T : EntityCtrlBase, new()
    {
        var c = new T();
        c.OnStart(c.mActionsList);
        c.SetEntity(this);
        if (c.UseUpdate) Updater.AddUpdate($"{m_EntityData.CharID}.AddController<{typeof(T).Name}>", c.OnUpdate, false);
        ctrlsList.Add(c);
    }

    public void RemoveController<T>() where T : EntityCtrlBase
    {
        int i = ctrlsList.FindLastIndex(c => c is T);
        if (i < 0) return;
        var found = ctrlsList[i];
        Detach(found);
        ctrlsList.Remove(found);
    }

    void RemoveControllers()
    {
        for (int i = ctrlsList.Count - 1; i >= 0; i--) Detach(ctrlsList[i]);
        ctrlsList.Clear();
    }

    static void Detach(EntityCtrlBase c)
    {
        if (c.UseUpdate) Updater.RemoveUpdate("AddController", c.OnUpdate);
        c.OnRemove();
    }

    /// <summary>Offers a battle command and its record to every controller.</summary>
    public void ExcuteCommend(EBattleAction action, object data)
    {
        int count = ctrlsList.Count;
        for (int i = 0; i < count && i < ctrlsList.Count; i++) ctrlsList[i].ExcuteCommend(action, data);
    }
}
