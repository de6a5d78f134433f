using System.Collections.Generic;
using Com.Base;

namespace Com.Core.UI;

/// <summary>How long a kind of panel is kept: always, until the map changes, or a while after its last one closed.</summary>
public enum UI_CACHE_TYPE { DONT_DELETE = 1, SCENE_DELETE, CLOSE_DELETE }

/// <summary>One kind of panel: either the one main panel, which is hidden and shown again, or any number of copies.</summary>
public sealed class PanelInstance
{
    static readonly Common.IDGenerator m_IDCreator = new();

    readonly GameObject template;
    readonly Dictionary<int, BaseUI> m_UsingPanel = new();
    readonly Stack<BaseUI> m_Pool = new();
    float waited;

    public required int ID { get; init; }
    public required string Name { get; init; }
    public required UI_CACHE_TYPE CacheType { get; init; }
    public int StageType { get; init; }
    public int PoolAmount { get; init; } = 1;
    public float DelayTime { get; init; } = 10;
    public bool IsBreak { get; init; }

    const float SpareTime = 20;
    float idle;

    public BaseUI? MainPanel { get; private set; }
    public bool IsShow => MainPanel && MainPanel.isRender;
    /// <summary>Somebody has opened it and not closed it; it may be out of sight for a while.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>While this kind is kept its template stays loaded, and whatever that needs.</summary>
    int claim;

    public PanelInstance(GameObject template, int claim) => (this.template, this.claim) = (template, claim);

    BaseUI Make(Transform parent)
    {
        var go = template.Instantiate(parent);
        go.Name = template.Name;
        return go.GetComponent<BaseUI>() ?? go.AddComponent<BaseLuaBehaviour>();
    }

    BaseUI Place(BaseUI panel, Transform parent, int id, bool resetPos)
    {
        if (resetPos) GameTools.SetParentNormal(panel.Transform, parent);
        else panel.Transform.SetParent(parent, false);
        (panel.id, panel.panleType, panel.panelName) = (id, ID, Name);
        panel.SetRender(true);
        waited = 0;
        return panel;
    }

    public BaseUI ShowMain(Transform parent, bool resetPos)
    {
        IsOpen = true;
        return Place(MainPanel ? MainPanel : MainPanel = Make(parent), parent, m_IDCreator.GeneratIntID(), resetPos);
    }

    public BaseUI Clone(Transform parent, bool resetPos)
    {
        BaseUI? panel = null;
        while (!panel && m_Pool.TryPop(out panel)) { }      // one may have been destroyed meanwhile
        int id = m_IDCreator.GeneratIntID();
        return m_UsingPanel[id] = Place(panel ? panel : Make(parent), parent, id, resetPos);
    }

    public bool IsExist(int id) => m_UsingPanel.TryGetValue(id, out var panel) && panel;
    public BaseUI? GetClone(int id) => m_UsingPanel.GetValueOrDefault(id);

    public void HideMain()
    {
        IsOpen = false;
        if (MainPanel) MainPanel.SetRender(false);
    }

    /// <summary>Takes a panel back: the main one is hidden, a copy waits for its next use.</summary>
    public void DestroyPanel(BaseUI panel)
    {
        if (panel == MainPanel)
        {
            HideMain();
            return;
        }
        m_UsingPanel.Remove(panel.id);
        panel.SetRender(false);
        if (m_Pool.Count < PoolAmount) m_Pool.Push(panel);
        else Remove(panel);
        idle = 0;
    }

    /// <summary>Of spare copies that nobody takes for a while half are enough.</summary>
    public void Trim(float delta)
    {
        if (m_Pool.Count <= PoolAmount / 2 || (idle += delta) < SpareTime) return;
        idle = 0;
        Remove(m_Pool.Pop());
    }

    /// <summary>Whether its time is over since the last panel closed.</summary>
    public bool IsOver(float delta) => CacheType == UI_CACHE_TYPE.CLOSE_DELETE && !IsOpen && !IsShow && m_UsingPanel.Count == 0 && (waited += delta) >= DelayTime;

    public void Release()
    {
        foreach (var panel in m_UsingPanel.Values) Remove(panel);
        foreach (var panel in m_Pool) Remove(panel);
        if (MainPanel) Remove(MainPanel);
        m_UsingPanel.Clear();
        m_Pool.Clear();
        Com.Res.EngineObjectManager.Instance.ReturnEngineObject(ref claim);
    }

    static void Remove(BaseUI panel)
    {
        if (!panel) return;
        panel.Release();
        panel.GameObject.Destroy();
    }
}
