using System.Collections.Generic;
using ClientLogic.ObjClient;

namespace ClientLogic;

/// <summary>The objects of the scene by their id.</summary>
public sealed class LogicObjBox
{
    readonly Dictionary<long, ClientObj> m_ObjMap = new();

    public Dictionary<long, ClientObj> GetObjMap() => m_ObjMap;
    public ClientObj? GetClientObj(long obj_id) => obj_id == -1 ? null : m_ObjMap.GetValueOrDefault(obj_id);
    public ClientPlayer? GetClientPlayer(long obj_id) => GetClientObj(obj_id) as ClientPlayer;

    /// <summary>The first object under an id stays.</summary>
    public void RegisterClientObj(ClientObj obj) => m_ObjMap.TryAdd(obj.GetCharGUID(), obj);
    public void UnRegisterClientObj(ClientObj obj) => m_ObjMap.Remove(obj.GetCharGUID());
    public void CleanUp() => m_ObjMap.Clear();
}
