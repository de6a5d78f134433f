using System;
using Com.Base;
using Common;

namespace Com.Core.UI;

// Windows made of plain shapes by code alone. They need no template, so they still speak when the content does not: see GameManager.

/// <summary>A bar with a title and a button that closes.</summary>
public sealed class UPanelTitle : BaseUI
{
    public const float Height = 45;

    public Text textField { get; private set; }
    public Image background { get; private set; }
    public Image forground { get; private set; }
    public Button closeBtn { get; private set; }

    protected override void Awake()
    {
        background = Place(CreateUI<Image>(), new(Screen.Width, Height), new(0, (Screen.Height - Height) / 2));
        forground = Place(CreateUI<Image>(), new(Screen.Width, Height - 5), new(0, (Screen.Height - Height + 5) / 2));
        textField = Place(CreateUI<Text>(), new(Screen.Width - 120, Height), new(0, (Screen.Height - Height) / 2));
        closeBtn = Place(CreateUI<Button>("X"), new(40, 40), new((Screen.Width - 40) / 2, (Screen.Height - 40) / 2));
        (background.Color, forground.Color, textField.Color) = (Color.Hex("#8A8178"), Color.Hex("#F2C14E"), Color.Hex("#3A2032"));
    }

    public void SetTitle(string title) => textField.Plain = title;
    public void ShowClose(bool showClose) => closeBtn.GameObject.Active = showClose;
}

/// <summary>A full screen with a title bar.</summary>
public class UWin : BaseUI
{
    public Image panelBackground { get; private set; }
    public UPanelTitle titlePanel { get; private set; }

    protected override void Awake()
    {
        panelBackground = Place(CreateUI<Image>(), new(Screen.Width, Screen.Height), default);
        panelBackground.Color = Color.Hex("#25124AF0");
        titlePanel = Place(CreateUI<UPanelTitle>(), new(Screen.Width, Screen.Height), default);
        titlePanel.closeBtn.Clicked = CloseWin;
    }

    public void SetTitle(string title) => titlePanel.SetTitle(title);
    public void ShowTitlePanel(bool active) => titlePanel.SetRender(active);
    public void ShowBackGround(bool active) => panelBackground.GameObject.Active = active;

    public void CloseWin()
    {
        SetRender(false);
        GameObject.Destroy();
    }
}

public sealed class UPanel : UWin;

/// <summary>A message with a row of buttons; any of them closes it.</summary>
public sealed class UAlert : UWin
{
    public const int WARNNING = 1, NOTICE = 2, QUESTION = 3;
    public const string OK = "确定", YES = "是", NO = "不是", CANCEL = "取消", CLOSE = "关闭";
    const float Width = 160, Below = -200;

    /// <summary>The caption of the button that was pressed.</summary>
    public string _clickBtnName { get; private set; } = "";

    /// <summary>Shows one over everything.</summary>
    public static UAlert Show(string title, string content, string[]? button = null, Action? callback = null, int type = NOTICE)
    {
        var alert = new GameObject("UAlert", Com.Manager.PanelManager.GetLayer(Com.Manager.UI_LAYER.LOADING)).AddComponent<UAlert>();
        alert.Fill(title, content, button is { Length: > 0 } ? button : [LanguageManager.Choose(OK, "OK")], callback, type);
        return alert;
    }

    void Fill(string title, string content, string[] labels, Action? callback, int type)
    {
        SetTitle(title);
        titlePanel.ShowClose(false);
        if (type == WARNNING) titlePanel.forground.Color = Color.Hex("#FF8A70");
        Place(CreateUI<Text>(), new(Screen.Width - 120, 300), default).Plain = content;
        for (int i = 0; i < labels.Length; i++)
        {
            string label = labels[i];
            var made = Place(CreateUI<Button>(label), new(Width, 60), new(PosX(Screen.Width, Width, i, labels.Length) - (Screen.Width - Width) / 2, Below));
            made.Clicked = () =>
            {
                _clickBtnName = label;
                callback?.Invoke();
                CloseWin();
            };
        }
    }

    /// <summary>From the left edge: the gaps beside and between the buttons are alike.</summary>
    public static float PosX(float W, float w, int i, int n) => i * w + (W - n * w) / (n + 1) * (i + 1);
}

/// <summary>Nothing but a place for tips.</summary>
public sealed class TipsPanel : BaseUI
{
    public void ShowTips(bool active) { }
}

/// <summary>A pad that stands where the finger lands, for games that scripts bring: which way it is pushed, and how far.</summary>
public sealed class ControlPanel : BaseUI
{
    const float offsetX = 240, offsetY = 240, Rest = 0.05f;

    public float m_radius = 100, m_radiusP = 1;

    readonly TouchAndMouseInput touch = new();
    Image m_backTrans, m_buttonTrans;
    Vector2 direction;

    public float GetCurrentDistance() => Vector2.Distance(m_buttonTrans.RectTransform.AnchoredPosition, m_backTrans.RectTransform.AnchoredPosition) / m_radius;
    /// <summary>Of length 1, or nothing while the finger rests in the middle.</summary>
    public Vector2 GetCurrentDirection() => direction;
    public Vector3 GetCurrentDirectionValue() => new(direction * m_radiusP, 0);

    protected override void Awake()
    {
        m_backTrans = Place(CreateUI<Image>(), new(2 * m_radius, 2 * m_radius), default);
        m_buttonTrans = Place(CreateUI<Image>(), new(m_radius, m_radius), default);
        (m_backTrans.Color, m_buttonTrans.Color) = (Color.Hex("#FFFFFF40"), Color.Hex("#FFFFFFA0"));
        m_backTrans.Touchable = m_buttonTrans.Touchable = false;
        SetEndPos();
    }

    /// <summary>Begins or ends to listen, and shows itself.</summary>
    public void InitListener(bool isShow)
    {
        touch.OnStart = isShow ? pos => ResetPos(pos) : null;
        touch.OnHold = isShow ? (pos, _) => SetCurrentPos(pos) : null;
        touch.OnEnd = isShow ? _ => SetEndPos() : null;
        touch.ignorUI = !isShow;
        SetRender(isShow);
        if (isShow) return;
        SetEndPos();
        touch.InterruptTouch();
    }

    static Vector2 Middle(Vector2 screen) => screen - new Vector2(Screen.Width, Screen.Height) / 2;

    void ResetPos(Vector2 screen)
    {
        m_backTrans.RectTransform.AnchoredPosition = m_buttonTrans.RectTransform.AnchoredPosition = Middle(screen);
        direction = default;
    }

    void SetCurrentPos(Vector2 screen)
    {
        var pushed = Middle(screen) - m_backTrans.RectTransform.AnchoredPosition;
        float length = pushed.Length();
        direction = length <= Rest * m_radius ? default : pushed / length;
        m_buttonTrans.RectTransform.AnchoredPosition = m_backTrans.RectTransform.AnchoredPosition + direction * Math.Min(length, m_radius);
    }

    void SetEndPos()
    {
        m_backTrans.RectTransform.AnchoredPosition = m_buttonTrans.RectTransform.AnchoredPosition = new(offsetX - Screen.Width / 2, offsetY - Screen.Height / 2);
        direction = default;
    }

    protected override void Update() { if (isRender) touch.UpdateInput(); }
}
