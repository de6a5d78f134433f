using System.Collections.Generic;
using Com.Base;
using Com.Core;
using Com.Define;

namespace Com.Manager;

/// <summary>Loads a map for the scripts: the last one's objects go, and they hear when the new one stands.</summary>
public sealed class ScenesManager : BaseManager
{
    public const string MAP_OBJ_NAME = "Map";
    const string m_SceneName = "10000";

    readonly Dictionary<string, GameObject> mapGoList = new();
    string? m_CurrentName;

    public bool IsLoading { get; set; }
    /// <summary>What the map's objects hang on.</summary>
    public GameObject mapObj => GameObject.Find(MAP_OBJ_NAME) is { } map ? map : new GameObject(MAP_OBJ_NAME);

    public void InitStart() => LoadScene(m_SceneName);

    public void LoadScene(string mapID)
    {
        if (IsLoading || mapID == m_CurrentName)
        {
            Debug.Log("IsLoading: " + mapID);
            return;
        }
        m_CurrentName = mapID;
        Debug.Log("LoadScene: " + mapID);
        IsLoading = true;
        ClearMapGo();
        StartRoutine(Load());
    }

    IEnumerator<Wait> Load()
    {
        yield return Scene.Load(m_SceneName);
        if (!IsLoading) yield break;
        IsLoading = false;
        Facade.PanelMgr.CloseLoading();
        Facade.UIEventMgr.OnGameEvent(UI_EVENT_TYPE.UI_EVENT_STAGE_ENTER);
    }

    /// <summary>The first object of an id counts.</summary>
    public void AddMapGo(string id, GameObject go) => mapGoList.TryAdd(id, go);

    public void ClearMapGo()
    {
        foreach (var go in mapGoList.Values) if (go) go.Destroy();
        mapGoList.Clear();
    }

    public void ClearCurrentMapData() => ClearMapGo();
}
