using System;
using System.Collections.Generic;
using Client;
using ClientLogic;
using Com.Base;
using Com.Core.UI;
using Com.Event;

namespace Com.Manager;

/// <summary>Where a panel lies.</summary>
public enum UI_LAYER { DEFAULT, LOADING, STORY, TOP, MIDDLE, BOTTOM, WORD, DIALOG, INVALID }

/// <summary>Keeps the panels of the start, which lie over everything, and those that scripts open: the table "UIRes" names them.</summary>
public sealed class PanelManager : BaseManager
{
    const string Folder = "UI/Default/Panel/";

    readonly Dictionary<string, PanelInstance> m_Panels = new();
    LoadingPanel? loading;
    UpdatePanel? updateTips;

    public LoadingPanel Loading => Find(ref loading, "LoadingPanel");
    /// <summary>The dialog of updates and of what stops the start.</summary>
    public UpdatePanel UpdateTips => Find(ref updateTips, "UpdatePanel");
    /// <summary>The pad of a game that a script has brought.</summary>
    public ControlPanel? Control => GetPanel(nameof(ControlPanel)) as ControlPanel;

    static T Find<T>(ref T? kept, string name) where T : BaseUI
    {
        if (kept) return kept;
        var layer = GetLayer(UI_LAYER.LOADING);
        var panel = layer.Find(name)?.GameObject ?? ResourceManager.Load<GameObject>(Folder + name)!.Instantiate(layer);
        panel.Name = name;
        panel.Active = true;
        return kept = panel.GetComponent<T>()!;
    }

    public void Init()
    {
        Loading.Show();
        UpdateTips.Hide();
    }

    /// <summary>When the content is there.</summary>
    public void OnInitialize()
    {
        var events = EventManager.Instance;
        if (events) events.Register(GLOBAL_EVENT_TYPE.GAME_STAGE_EXIT, HandleStageExit);
    }

    public void ShowGameLoading() => Loading.ShowGameLoading();
    public void ShowLoading() => Loading.Show();
    public void CloseLoading(float delay = 0) => Loading.CloseWait(delay);

    public static Transform GetLayer(UI_LAYER layer) => layer switch
    {
        UI_LAYER.LOADING => GameObject.Find("LoadingUI")!.Transform,
        UI_LAYER.STORY => GameNode.m_Front3,
        UI_LAYER.TOP => GameNode.m_Front2,
        UI_LAYER.BOTTOM => GameNode.m_UIMain,
        UI_LAYER.WORD => GameObject.Find("3DCanvas")!.Transform,
        UI_LAYER.DIALOG => GameNode.m_FrontEvent,
        _ => GameNode.m_Front,
    };

    // ---- panels of scripts

    PanelInstance? GetPanelInstance(string name, bool create)
    {
        if (int.TryParse(name, out int type)) name = GetUINameByName(type);
        if (m_Panels.TryGetValue(name, out var known) || !create) return known;
        var row = LogicClientConfig.Instance.GetUIResConf(name);
        int resource = int.Parse(AssetsPath.GetResId(Package.File(Folder + name, Package.Template)));
        if (row == null || Com.Res.ResourceManager.Instance.LoadNow(resource) is not GameObject template)
        {
            Debug.LogWarningFormat("{0} UIResConf is null!", name);
            return null;
        }
        return m_Panels[name] = new(template, Com.Res.EngineObjectManager.Instance.GetEngineObject<GameObject>(resource, out _))
        {
            ID = row.GetInt("SystemID", -1), Name = name, CacheType = (UI_CACHE_TYPE)row.GetInt("SaveType", 2), StageType = row.GetInt("Stage", 0),
            PoolAmount = row.GetInt("PoolAmount", 1), DelayTime = row.GetFloat("AndroidDelayTime", 10), IsBreak = row.GetBool("IsBreak", false),
        };
    }

    /// <summary>Shows the panel of a name, or of a row's number, and gives the script its object; nothing when there is none.</summary>
    public void CreatePanel(string name, UI_LAYER uiLayer, Action<object?>? func, bool resetPos = true, Transform? parent = null) =>
        func?.Invoke(GetPanelInstance(name, true)?.ShowMain(parent ?? GetLayer(uiLayer), resetPos).GameObject);
    public void CreatePanel(string name, Action<object?>? func, bool resetPos = true, Transform? parent = null) => CreatePanel(name, UI_LAYER.MIDDLE, func, resetPos, parent);
    public void CreateTopPanel(string name, Action<object?>? func) => CreatePanel(name, UI_LAYER.TOP, func);
    public void CreateBottomPanel(string name, Action<object?>? func) => CreatePanel(name, UI_LAYER.BOTTOM, func);

    /// <summary>One more panel of this kind; its number, or -1 when there is none of the name.</summary>
    public int ClonePanel(string name, UI_LAYER uiLayer, Action<object?>? func, bool resetPos = true, Transform? parent = null)
    {
        var panel = GetPanelInstance(name, true)?.Clone(parent ?? GetLayer(uiLayer), resetPos);
        func?.Invoke(panel?.GameObject);
        return panel?.id ?? -1;
    }

    public int ClonePanel(string name, Action<object?>? func, bool resetPos = true, Transform? parent = null) => ClonePanel(name, UI_LAYER.INVALID, func, resetPos, parent);

    public int CloneDefaultPanel(int panelType, Action<object?>? func) => ClonePanel($"{panelType}", func);
    public void CloseDefaultPanel(int panelType, int id) => ClosePanel($"{panelType}", id);
    public void DestroyUIGameObject(BaseUI ui) { if (m_Panels.ContainsKey(ui.panelName)) DestroyUI(ui); }
    public int GetInputInstanceID(GameObject? go) => go ? go.Transform.Id : 0;

    public void ClosePanel(string name) => GetPanelInstance(name, false)?.HideMain();
    public void ClosePanel(GameObject? go) { if (go) { if (go.GetComponent<BaseUI>() is { } panel) DestroyUI(panel); else go.Destroy(); } }
    public void RecyclePanel(string name) => ClosePanel(name);
    public void RecyclePanel(string name, int id) => ClosePanel(name, id);
    public void RecyclePanel(GameObject? go) => ClosePanel(go);
    public void RecyclePanel(BaseUI? ui) { if (ui) DestroyUI(ui); }
    /// <summary>With everything that it holds.</summary>
    public void DestroyPanel(string name, bool flag = false) { if (GetPanelInstance(name, false) is { } kind) Drop(one => one == kind); }
    public bool IsCloneActive(string name, int id) => GetPanelInstance(name, false)?.GetClone(id) is { isRender: true };
    public void SetCloneActive(string name, int id, bool active) => GetPanelInstance(name, false)?.GetClone(id)?.SetRender(active);
    public void SetAllPanelActive(bool active) { foreach (var kind in m_Panels.Values) if (kind.MainPanel) kind.MainPanel.GameObject.Active = active && kind.IsShow; }
    public void SeAllPanelActive(bool active) => SetAllPanelActive(active);

    public int GetResIdByName(string name) => LogicClientConfig.Instance.GetUIResConf(name)?.GetInt("ResId", -1) ?? 0;
    public string GetUINameByName(int panelType)
    {
        foreach (var row in LogicClientConfig.Instance.GetTable("UIRes")?.AllData ?? [])
            if (row.GetInt("SystemID", -1) == panelType) return row.GetString("Name") ?? "";
        return "";
    }

    /// <summary>Gives a script something by number; it hands the request back when it is done.</summary>
    public int GetRes(int res_id, Action<object?> func) => res_id <= 0 ? -1 : Com.Res.ResourceRequestManager.Instance.GetRequest(res_id, (_, res, _) => func(res));
    public void RecycleRes(int requestID) => Com.Res.ResourceRequestManager.Instance.ReturnRequest(requestID);
    public void RecycleSprit(int requestID) => Com.Res.SpritRequestManager.Instance.ReturnRequest(requestID);
    /// <summary>The bundles that one needs.</summary>
    public int[] FindRefrenceResID(int res_id) => Com.Res.ManifestConfig.GetAllDependencies(res_id);
    public void DeserializeTable(string tableName) => GameTable.Instance.DeserializeTable(tableName);
    public void DeserializeTable(int tableType) => GameTable.Instance.DeserializeTable(tableType);
    /// <summary>What the game draws is fitted into its window as a whole.</summary>
    public float GetScaleFactor() => 1;

    // ---- empty objects, to hang things on

    readonly Dictionary<int, RectTransform> empty = new();

    public RectTransform CreatEmpty()
    {
        var made = new GameObject("Empty", MiddleParent).RectTransform;
        return empty[made.Id] = made;
    }

    public int CreatEmptyReturnInt() => CreatEmpty().Id;
    public RectTransform? GetEmptyRectTrans(int id) => empty.GetValueOrDefault(id);
    public void DestroyEmpty(int id) { if (empty.Remove(id, out var made) && made) made.GameObject.Destroy(); }
    public void DestroyEmpty(RectTransform? rect) { if (rect is not null) DestroyEmpty(rect.Id); }

    // ---- layers

    public Transform FirstParent => GameObject.Find("Canvas")!.Transform;
    public Transform LoadingParent => GetLayer(UI_LAYER.LOADING);
    public Transform StoryParent => GetLayer(UI_LAYER.STORY);
    public Transform TopParent => GetLayer(UI_LAYER.TOP);
    public Transform MiddleParent => GetLayer(UI_LAYER.MIDDLE);
    public Transform BottomParent => GetLayer(UI_LAYER.BOTTOM);
    public Transform WordParent => GetLayer(UI_LAYER.WORD);
    public Transform DialogParent => GetLayer(UI_LAYER.DIALOG);
    public void ClosePanel(string name, int id) { if (GetPanelInstance(name, false)?.GetClone(id) is { } panel) DestroyUI(panel); }
    public BaseUI? GetPanel(string name) => GetPanelInstance(name, false)?.MainPanel;
    public bool IsCreated(string name) => GetPanelInstance(name, false) is { IsOpen: true };
    public bool IsCreated(string name, int instance_id) => GetPanelInstance(name, false)?.IsExist(instance_id) ?? false;
    public bool IsActive(string name) => GetPanelInstance(name, false)?.IsShow ?? false;
    public bool IsHide(string name) => !IsActive(name);
    public void ActivePanel(string name, bool active = true) { if (GetPanel(name) is { } panel && panel) panel.SetRender(active); }

    public bool IsShowBreakPanel()
    {
        foreach (var kind in m_Panels.Values) if (kind.IsBreak && kind.IsShow) return true;
        return false;
    }

    public void DestroyUI(BaseUI ui)
    {
        if (m_Panels.TryGetValue(ui.panelName, out var kind)) kind.DestroyPanel(ui);
        else ui.GameObject.Destroy();
    }

    public void LoadSence(string mapID) => Core.Facade.ScenesMgr.LoadScene(mapID);

    // ---- until when they are kept

    protected override void Update()
    {
        if (m_Panels.Count == 0) return;
        foreach (var kind in m_Panels.Values) kind.Trim(Time.RealDelta);
        Drop(kind => kind.IsOver(Time.RealDelta));
    }

    void Drop(Predicate<PanelInstance> isOver)
    {
        foreach (var (name, kind) in m_Panels)
            if (isOver(kind))
            {
                kind.Release();
                m_Panels.Remove(name);
            }
    }

    void HandleStageExit(object? sender, EventParam param) => Drop(kind => kind.StageType != 0 && kind.StageType == (byte)param.IntParam);

    public void OnMessageSceneLoad(object? sender, MSGArgs args)
    {
        if (args is ArgsSceneLoad { State: ArgsSceneLoad.SCENE_LOAD_STATE.EXIT }) Drop(kind => kind.CacheType == UI_CACHE_TYPE.SCENE_DELETE);
    }

    /// <summary>All but the start's own.</summary>
    public void CloseAllPanel() => Drop(_ => true);
}
