using System.Collections.Generic;

namespace Com.Base;

/// <summary>A panel that belongs to no window: the start's own, and those that scripts open. Its parts are found by path, and remembered.</summary>
public class BaseUI : BaseMonoBehaviour
{
    readonly Dictionary<(string, System.Type), EngineObject?> ComponentList = new();
    readonly Dictionary<string, GameObject> registered = new();

    public bool isRender { get; private set; } = true;
    public List<UIEffectObject> UIEffectObjects { get; } = new();
    /// <summary>Which of the panel manager's panels it is: its request, its row, its name.</summary>
    public int id { get; set; }
    public int panleType { get; set; }
    public string panelName { get; set; } = "";

    public virtual void SetRender(bool isShow)
    {
        GameObject.Active = isRender = isShow;
        if (isShow) Transform.SiblingIndex = -1;
    }

    /// <summary>Before it goes.</summary>
    public virtual void Release() => ClearEffectObjectInfo();
    public void ClearEffectObjectInfo() => UIEffectObjects.RemoveAll(effect => effect.effectMode == UIEFFECT_BIND_TYPE.UBT_DYN);
    public virtual void DestroyUI() => Core.Facade.PanelMgr.DestroyUI(this);

    // ---- its parts

    /// <summary>A part by its path, which may begin with the panel's own name: "/Panel/Btn/Text".</summary>
    public Transform? GetTransform(string key)
    {
        int second = key.StartsWith('/') ? key.IndexOf('/', 1) : -1;
        return Transform.Find(second > 0 ? key[(second + 1)..] : key);
    }

    public GameObject? GetGameObject(string key) => GetTransform(key)?.GameObject;

    T? Part<T>(string key) where T : Component
    {
        if (!ComponentList.TryGetValue((key, typeof(T)), out var part) && GetTransform(key) is { } node)
            ComponentList[(key, typeof(T))] = part = node.GetComponent<T>();
        return part as T;
    }

    public Text? GetText(string key) => Part<Text>(key);
    public Image? GetImage(string key) => Part<Image>(key);
    public Button? GetButton(string key) => Part<Button>(key);
    public LuaInterfaces.EventTrigger? GetEventTrigger(string key) => GetGameObject(key)?.GetOrAdd<LuaInterfaces.EventTrigger>();
    public Toggle? GetToggle(string key) => Part<Toggle>(key);
    public InputField? GetInputField(string key) => Part<InputField>(key);
    public Slider? GetSlider(string key) => Part<Slider>(key);
    public ScrollRect? GetScrollRect(string key) => Part<ScrollRect>(key);
    public RectTransform? GetRectTransform(string key) => Part<RectTransform>(key);
    public Animation? GetAnimator(string key) => Part<Animation>(key);
    public Canvas? GetCanvas(string key) => Part<Canvas>(key);
    public SpriteRenderer? GetSpriteRenderer(string key) => Part<SpriteRenderer>(key);
    public Image? GetRawImage(string key) => Part<Image>(key);
    public LayoutGroup? GetGridLayoutGroup(string key) => Part<LayoutGroup>(key);
    public LayoutGroup? GetHorizontalLayoutGroup(string key) => Part<LayoutGroup>(key);
    public LayoutGroup? GetVerticalLayoutGroup(string key) => Part<LayoutGroup>(key);
    public Component? GetObjComponent(string key, string typeName) => GetTransform(key)?.GetComponent(typeName);
    // the engine has none of these yet
    public Component? GetCanvasRenderer(string key) => GetObjComponent(key, "CanvasRenderer");
    public Component? GetToggleGroup(string key) => GetObjComponent(key, "ToggleGroup");
    public Component? GetDropdown(string key) => GetObjComponent(key, "Dropdown");
    public Component? GetScrollBar(string key) => GetObjComponent(key, "Scrollbar");
    public void CleanupCache()
    {
        ComponentList.Clear();
        registered.Clear();
    }

    /// <summary>Keeps an object under a name; the first one counts while it lives.</summary>
    public void AddGameObject(string key, GameObject? go)
    {
        if (go && !(registered.TryGetValue(key, out var known) && known)) registered[key] = go;
    }

    public void AddGameObject(string key, Component? part) => AddGameObject(key, Of(part));

    public GameObject? GetWizardObject(string key) => registered.GetValueOrDefault(key);

    // ---- parts made by code

    /// <summary>A new control of plain shapes: a button with a caption, a text, or an object with that component alone.</summary>
    public T CreateUI<T>(string txt = "") where T : Component, new()
    {
        var made = new GameObject(typeof(T).Name, Transform);
        if (typeof(T) == typeof(Button) || typeof(T) == typeof(InputField)) made.AddComponent<Image>().Color = Color.Hex("#FFF4D6");
        var control = made.GetComponent<T>() ?? made.AddComponent<T>();
        Text? text = control as Text;
        if (control is Button or InputField)
        {
            text = CreateUI<Text>();
            text.GameObject.Name = "Text";
            text.Transform.SetParent(made.Transform, false);
            (text.RectTransform.AnchorMin, text.RectTransform.AnchorMax, text.RectTransform.SizeDelta) = (Vector2.Zero, Vector2.One, new(-12, -8));
            text.Color = Color.Hex("#3A2032");
        }
        if (text) (text.Size, text.Align, text.Plain) = (26, Align.Center, txt);
        return control;
    }

    /// <summary>Puts a part into this panel, counted from its middle.</summary>
    protected T Place<T>(T part, Vector2 size, Vector2 at) where T : Component
    {
        part.Transform.SetParent(Transform, false);
        (part.RectTransform.SizeDelta, part.RectTransform.AnchoredPosition) = (size, at);
        return part;
    }

    // ---- for scripts, which hold objects or their parts

    public void AddChild(GameObject? go, GameObject? parent)
    {
        if (!go || !parent)
        {
            Debug.LogWarning($"{(go ? go.Name : "")}is null!");
            return;
        }
        GameTools.SetParentNormal(go, parent);
        TransformTool.SetLayerChildren(go.Transform, parent.Layer);
    }

    public RectTransform? Trans => Transform as RectTransform;
    public GameObject? GetGameObjectInternal(string key) => GetGameObject(key);
    public GameObject? GetWizardGameObject(string key) => GetWizardObject(key);
    public RectTransform? GetRectTransform(GameObject? go) => go ? go.Transform as RectTransform : null;
    public RectTransform? GetRectTransform(Component? part) => GetRectTransform(Of(part));
    public void RemoveChild(GameObject? go) { if (go) go.Destroy(); }
    static GameObject? Of(Component? part) => part ? part.GameObject : null;
    public void AddChild(Component? part, Component? parent) => AddChild(Of(part), Of(parent));
    public void AddChild(GameObject? go, Component? parent) => AddChild(go, Of(parent));
    public void AddChild(Component? part, GameObject? parent) => AddChild(Of(part), parent);
    public void RemoveChild(Component? part) => RemoveChild(Of(part));
    public void SetActive(Component? part, bool active) => SetActive(Of(part), active);
    public void SetPosition(GameObject? go, Vector2 at) => SetPosition(go, at.X, at.Y);
    public void SetSizeDelta(GameObject go, Vector2 size) => SetSizeDelta(go, size.X, size.Y);
    public void RemoveAllChild(Component? part) => RemoveAllChild(Of(part));
    public void RemoveAllChild(GameObject? go) { if (go) GameTools.DestroyChildren(go.Transform); }
    public void SetActive(GameObject? go, bool active) { if (go) go.Active = active; }
    public void SetParent(GameObject? go, Transform? parent) { if (go && parent) go.Transform.SetParent(parent); }
    public void SetPosition(GameObject? go, float x, float y) { if (go && go.Transform is RectTransform rect) rect.AnchoredPosition = new(x, y); }
    public void SetPosition3D(GameObject? go, float x, float y, float z)
    {
        SetPosition(go, x, y);
        if (go) go.Transform.LocalPosition = go.Transform.LocalPosition with { Z = z };
    }
    public void SetRotation(GameObject? go, float x, float y, float z) { if (go) go.Transform.LocalEulerAngles = new(x, y, z); }
    public void SetSizeDelta(GameObject go, float w, float h) => go.RectTransform.SizeDelta = new(w, h);
    public void SetOffsetMin(GameObject go, float w, float h) => go.RectTransform.OffsetMin = new(w, h);
    public void SetOffsetMax(GameObject go, float w, float h) => go.RectTransform.OffsetMax = new(w, h);

    /// <summary>Fills its place.</summary>
    public void AutoSize() => RectTransform.AnchoredPosition = RectTransform.SizeDelta = default;
}

/// <summary>A panel that a script drives.</summary>
public sealed class BaseLuaBehaviour : BaseUI;
