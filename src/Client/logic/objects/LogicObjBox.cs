using System.Collections.Generic;
using ClientLogic.Common.Base;
using ClientLogic.ObjClient;
using ClientNet.Common.Base;
using static ClientLogic.ObjClient.OBJ_TYPE;

namespace ClientLogic;

/// <summary>The objects of the scene by their id, and spare ones of each type.</summary>
public sealed class LogicObjBox
{
    readonly Dictionary<long, ClientObj> m_ObjMap = new();
    readonly TickTimer m_HeartBeatTick = new();
    readonly Dictionary<OBJ_TYPE, ClientObjectPool<ClientObj>> pools = new()
    {
        [OBJ_PLAYER] = new(30, false, 1, () => new ClientPlayer()),
        [OBJ_MONSTER] = new(100, false, 1, () => new ClientMonster()),
        [OBJ_SPECIAL_OBJ] = new(200, false, 1, () => new ClientSpecialObj()),
        [OBJ_DISPLAY_BOX] = new(100, false, 1, () => new ClientDisplayBox()),
    };

    public Dictionary<long, ClientObj> GetObjMap() => m_ObjMap;
    public ClientObj? GetClientObj(long obj_id) => obj_id == -1 ? null : m_ObjMap.GetValueOrDefault(obj_id);
    public ClientLogicObj? GetClientLogicObj(uint obj_id) => GetClientObj(obj_id) as ClientLogicObj;
    public ClientPlayer? GetClientPlayer(long obj_id) => GetClientObj(obj_id) as ClientPlayer;
    public ClientMonster? GetClientMonster(uint obj_id) => GetClientObj(obj_id) as ClientMonster;
    public ClientSpecialObj? GetClientSpecialObj(uint obj_id) => GetClientObj(obj_id) as ClientSpecialObj;

    /// <summary>A clean object that is not registered yet; nothing for a type without a class.</summary>
    public ClientObj? NewClientObj(OBJ_TYPE obj_type) => pools.GetValueOrDefault(obj_type)?.New();

    /// <summary>Cleans the object and keeps it for the next one. Who registered it takes it out first.</summary>
    public void DeleteClientObj(ClientObj obj)
    {
        obj.CleanUp();
        if (!obj.IsMainPlayer()) pools.GetValueOrDefault(obj.GetObjType())?.Delete(obj);
    }

    /// <summary>The first object under an id stays.</summary>
    public void RegisterClientObj(ClientObj obj) => m_ObjMap.TryAdd(obj.GetCharGUID(), obj);
    public void UnRegisterClientObj(ClientObj obj) => m_ObjMap.Remove(obj.GetCharGUID());

    public void HeartBeat(uint tick)
    {
        foreach (var obj in m_ObjMap.Values) obj.HeartBeat(tick);
        if (!m_HeartBeatTick.IsTimeout(tick, 5000, true)) return;
        foreach (var pool in pools.Values) pool.HeartBeat(tick);
    }

    public void CleanUp()
    {
        m_ObjMap.Clear();
        foreach (var pool in pools.Values) pool.CleanUp();
    }
}
