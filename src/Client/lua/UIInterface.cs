using System;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;

namespace LuaInterfaces;

/// <summary>How scripts hear and place the controls of their panels. A call without its object or its function does nothing.</summary>
public static partial class UIInterface
{
    // ---- the pointer on an object

    /// <summary>What the script wants to hear again: one value as it is, several as a table.</summary>
    static object? Chosen(object?[] parameters) => parameters.Length > 1 ? parameters : parameters.FirstOrDefault();

    public static void AddFunc(GameObject? go, PointerKind kind, LuaFunction? luafunc, params object?[] parameters)
    {
        if (go && luafunc != null) EventTriggerListener.AddEventHandle(go, kind, e => luafunc.Call(go, e, Chosen(parameters)));
    }

    public static void RemoveFunc(GameObject? go, PointerKind kind) { if (go) EventTriggerListener.RemoveHandle(go, kind); }
    public static void RemoveClick(GameObject? go) => RemoveFunc(go, PointerKind.Click);
    public static void AddClick(GameObject? go, LuaFunction? luafunc, params object?[] parameters) => AddFunc(go, PointerKind.Click, luafunc, parameters);
    public static void AddPressDown(GameObject? go, LuaFunction? luafunc, params object?[] parameters) => AddFunc(go, PointerKind.Down, luafunc, parameters);
    public static void AddPressUp(GameObject? go, LuaFunction? luafunc, params object?[] parameters) => AddFunc(go, PointerKind.Up, luafunc, parameters);
    public static void AddPointerExit(GameObject? go, LuaFunction? luafunc, params object?[] parameters) => AddFunc(go, PointerKind.Exit, luafunc, parameters);
    public static void AddExit(GameObject? go, LuaFunction? luafunc, params object?[] parameters) => AddPointerExit(go, luafunc, parameters);
    public static void AddDrag(GameObject? go, LuaFunction? luafunc, params object?[] parameters) => AddFunc(go, PointerKind.Drag, luafunc, parameters);
    public static void AddDragEnd(GameObject? go, LuaFunction? luafunc, params object?[] parameters) => AddFunc(go, PointerKind.EndDrag, luafunc, parameters);

    public static void AddClick(Image? image, LuaFunction? luafunc, params object?[] parameters)
    {
        if (image) AddClick(image.GameObject, luafunc, parameters);
        else Debug.LogWarning("Click Image is null!");
    }

    /// <summary>One more handler beside the others.</summary>
    public static void AddOwnClick(GameObject? go, LuaFunction? luafunc, params object?[] parameters)
    {
        if (go && luafunc != null) go.GetOrAdd<ClickEventTrigger>().triggers.Add((PointerKind.Click, _ => luafunc.Call(go, Chosen(parameters))));
    }

    /// <summary>For the next touch only.</summary>
    static void Once(GameObject? go, PointerKind kind, Action? call)
    {
        if (!go || call == null) return;
        var triggers = go.GetOrAdd<ClickEventTrigger>().triggers;
        Action<PointerEvent> once = null!;
        once = _ =>
        {
            triggers.Remove((kind, once));
            call();
        };
        triggers.Add((kind, once));
    }

    public static void AddClick(GameObject? go, Action? call) => Once(go, PointerKind.Click, call);
    public static void AddDown(GameObject? go, Action? call) => Once(go, PointerKind.Down, call);

    // ---- the pointer on a trigger that the script holds

    static void Hear(EventTrigger? trigger, PointerKind kind, LuaFunction? luafunc)
    {
        if (!trigger || luafunc == null) return;
        trigger.triggers.RemoveAll(t => t.Kind == kind);
        trigger.triggers.Add((kind, e => luafunc.Call(e)));
    }

    public static void AddClick(EventTrigger? trigger, LuaFunction? luafunc) => Hear(trigger, PointerKind.Click, luafunc);
    public static void AddPressDown(EventTrigger? trigger, LuaFunction? luafunc) => Hear(trigger, PointerKind.Down, luafunc);
    public static void AddPressUp(EventTrigger? trigger, LuaFunction? luafunc) => Hear(trigger, PointerKind.Up, luafunc);
    public static void ClearTrigger(Trigger? trigger) { if (trigger) trigger.triggers.Clear(); }

    // ---- controls

    public static void AddClick(Button? button, LuaFunction? luafunc, object? parameter = null) { if (button && luafunc != null) button.Clicked = () => luafunc.Call(button); }
    public static void InputField_OnValueChanged(InputField? input, LuaFunction? lua_func) { if (input && lua_func != null) input.Changed += _ => lua_func.Call(input); }
    public static void OnEndEdit(InputField? input, LuaFunction? lua_func) { if (input && lua_func != null) input.Submitted = _ => lua_func.Call(input); }
    public static void Toggle_OnValueChanged(Toggle? toggle, LuaFunction? lua_func, int sound_id = 0) { if (toggle && lua_func != null) toggle.Changed = _ => lua_func.Call(toggle); }
    public static void Slider_OnValueChanged(GameObject? go, LuaFunction? lua_func) { if (go && lua_func != null && go.GetComponent<Slider>() is { } slider) slider.Changed = value => lua_func.Call(value); }
    public static void Slider_OnValueChanged(Slider? slider, LuaFunction? lua_func, int sound_id = 0) { if (slider) slider.Changed = value => lua_func?.Call(slider, value); }
    public static void OnValueChanged(ScrollRect? scroll, LuaFunction? luafunc) { if (scroll && luafunc != null) scroll.Changed += at => luafunc.Call(at); }
    public static void SetSliderValue(GameObject? go, float value) { if (go && go.GetComponent<Slider>() is { } slider) slider.Value = value; }
    /// <summary>The controls of the game make their own sounds.</summary>
    public static void PlayClickSound(object? parameters = null) { }

    // ---- texts: how much room they take, and codes for small pictures in them

    public static int GetUtf8Len(string input) => input.EnumerateRunes().Count();

    static int Count(this StringRuneEnumerator runes)
    {
        int count = 0;
        foreach (var _ in runes) count++;
        return count;
    }

    /// <summary>A letter of the alphabet counts 2, any other as many as it has bytes.</summary>
    static int Width(Rune letter) => Math.Max(2, letter.Utf8SequenceLength);

    public static int GetUtf8LenNew(string input)
    {
        int width = 0;
        foreach (var letter in input.EnumerateRunes()) width += Width(letter);
        return width;
    }

    /// <summary>The beginning of a text that fits into a width.</summary>
    public static string GetUtf8ByAscii(string input, int limit_num)
    {
        int width = 0, length = 0;
        foreach (var letter in input.EnumerateRunes())
        {
            if ((width += Width(letter)) > limit_num) break;
            length += letter.Utf16SequenceLength;
        }
        return input[..length];
    }

    public static void UIInputLimit_SetLimit(InputField? input, int limit_num)
    {
        if (!input) return;
        input.Changed = text =>
        {
            string fitting = TextToKeyboard(GetUtf8ByAscii(KeyboardToText(text), limit_num));
            if (fitting != text) input.Text = fitting;
        };
    }

    public static string TextToKeyboard(string msg) => Tag().Replace(msg, code => $"#{int.Parse(code.Groups[1].Value):00}");
    public static string KeyboardToText(string msg) => Typed().Replace(msg, code => $"<x={int.Parse(code.Groups[1].Value)}>");

    [GeneratedRegex("<x=([0-9]{1,2})>")]
    private static partial Regex Tag();
    [GeneratedRegex("#([0-9]{2})")]
    private static partial Regex Typed();

    // ---- where things are

    static RectTransform? Rect(Component? comp) => comp ? comp.Transform as RectTransform : null;

    public static bool IsMouseInTransform(Component? comp) => Rect(comp)?.Contains(Input.Pointer) ?? false;

    public static Vector3 GetPosition(GameObject? go)
    {
        if (!go) return default;
        var at = Com.Core.Facade.CameraMgr.WorldToUIPoint(go.Transform.Position);
        return new(at.X, at.Y, 0);
    }

    public static Vector3 GetPosition(Component? comp) => comp ? GetPosition(comp.GameObject) : default;

    /// <summary>From the lower left corner on, clockwise.</summary>
    public static Vector3 GetWorldCorner(RectTransform? rect, int index)
    {
        if (!rect) return default;
        var r = rect.Rect;
        return index is < 0 or > 3 ? rect.Position : rect.TransformPoint(new(index < 2 ? r.X : r.X + r.Width, index is 1 or 2 ? r.Y + r.Height : r.Y, 0));
    }

    static bool Inner(ScrollRect? scroll, out RectTransform content, out float hidden)
    {
        (content, hidden) = (null!, 0);
        if (!scroll || !scroll.Content) return false;
        content = scroll.Content;
        hidden = Math.Max(0, content.Rect.Height - scroll.RectTransform.Rect.Height);
        return true;
    }

    public static void ScrollRect_SetPosition(ScrollRect? scroll, float x, float y)
    {
        if (!Inner(scroll, out var content, out _)) return;
        scroll!.Velocity = default;
        content.AnchoredPosition = new(x, y);
    }

    public static void ScrollRect_SetToEnd(ScrollRect? scroll) { if (Inner(scroll, out var content, out float hidden)) ScrollRect_SetPosition(scroll, content.AnchoredPosition.X, hidden); }
    public static bool ScrollRect_IsNearEnd(ScrollRect? scroll) => Inner(scroll, out var content, out float hidden) && (hidden == 0 || content.AnchoredPosition.Y >= hidden - 0.1f);
    public static float GetScrollEdgeLength(ScrollRect? scroll) => Inner(scroll, out var content, out _) ? Math.Max(0, content.Rect.Height) - content.AnchoredPosition.Y : 0;
    public static void SetVerticalLayoutGroup(LayoutGroup? vertical, int top, int bottom, int left, int right) { if (vertical) vertical.Padding = new(left, right, top, bottom); }

    public static void Transform_Normalize(Transform? tran)
    {
        if (!tran) return;
        (tran.LocalPosition, tran.LocalRotation) = (default, Quaternion.Identity);
        if (tran.LocalScale != default) tran.LocalScale = Vector3.One;      // what has no size keeps none
    }

    /// <summary>Everything is laid out when it is drawn; who wants to measure before that asks for one.</summary>
    public static void ForceUpdateCanvases() { }
    public static void ForceRebuildLayoutImmediate(Component? comp) => Rect(comp)?.LayoutNow();

    public static RectTransform? GetRectTransform(Component? tran) => Rect(tran);
    public static RectTransform? GetRectTransform(GameObject? go) => go ? go.Transform as RectTransform : null;
    public static void SetRectTransform(GameObject? go, Vector2 sizeDelta) { if (GetRectTransform(go) is { } rect) rect.SizeDelta = sizeDelta; }
    public static void SetRectPosition(GameObject? go, Vector3 pos) { if (GetRectTransform(go) is { } rect) rect.LocalPosition = pos; }

    // ---- what is seen

    public static void SetActive(GameObject? go, bool is_active) { if (go) go.Active = is_active; }
    public static void SetActive(Component? comp, bool is_active) { if (comp) comp.GameObject.Active = is_active; }
    public static void SetEnable(Component? comp, bool is_active) { if (comp) comp.Enabled = is_active; }
    public static bool IsActive(Component? comp) => comp && comp.GameObject.Active;
    public static void ChangeActive(GameObject? go) { if (go) go.Active = !go.Active; }
    public static void ChangeActive(Component? component) { if (component) ChangeActive(component.GameObject); }
    public static bool IsNull(object? obj) => obj is null || obj is EngineObject known && !known;

    public static void SetParent(Transform? tran, Transform? parent, bool is_normalize = false)
    {
        if (!tran || tran.Parent == parent) return;
        tran.SetParent(parent);
        if (is_normalize) (tran.LocalPosition, tran.LocalRotation, tran.LocalScale) = (default, Quaternion.Identity, Vector3.One);
    }

    public static void SetParentAndPos(Transform? tran, Transform? parent, Vector3 pos, Vector3 rot, Vector3 scale)
    {
        if (!tran || !parent || tran.Parent == parent) return;
        tran.SetParent(parent);
        (tran.LocalPosition, tran.LocalEulerAngles, tran.LocalScale) = (pos, rot, scale);
    }

    public static void SetSpriteRenderer(GameObject? go, int sortingOrder)
    {
        if (!go) return;
        foreach (var renderer in go.GetComponentsInChildren<SpriteRenderer>()) renderer.SortingOrder = sortingOrder;
    }

    public static void SetSpriteRenderer(Transform? tf, int sortingOrder) { if (tf) SetSpriteRenderer(tf.GameObject, sortingOrder); }
    public static void SetCanvasOrderLayer(Canvas canvas, int order) => canvas.Order = order;
    public static int GetCanvasOrderLayer(Canvas canvas) => canvas.Order;
}
