using System;
using System.Collections.Generic;

/// <summary>What makes an entity act: a list of steps that goes round.</summary>
public abstract partial class AIBase : ActionBasic
{
    protected EntityBase m_Entity;

    public struct RemoveCallData { public int entityId; public Vector3 deadpos; }

    static readonly Dictionary<string, Type> scripts = Find();

    static Dictionary<string, Type> Find()
    {
        var found = new Dictionary<string, Type>();
        foreach (var type in typeof(AIBase).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(AIBase)) && !type.IsAbstract) found[type.Name] = type;
        return found;
    }

    /// <summary>The script of that name; none when nobody wrote it.</summary>
    public static AIBase? Create(string name) => scripts.TryGetValue(name, out var type) ? (AIBase)Activator.CreateInstance(type)! : null;

    public void SetEntity(EntityBase entity) => m_Entity = entity;
    public virtual void SetActionInfo(string info) { }

    /// <summary>Ends a movement at once.</summary>
    public void RemoveMove() => Later();
    public void DeadBefore() => Later();
    public void CallOne(Vector3 place, bool showeffect = true, int effectID = 0) => Later();

    /// <summary>One of its summons is gone.</summary>
    public void RemoveCall(RemoveCallData data) => Later();
}
