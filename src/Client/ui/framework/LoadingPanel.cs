using System;
using Com.Base;
using Jix.Util;

namespace Com.Core.UI;

/// <summary>Covers the screen while the game starts. Its bar runs after the target that the steps of the start give it.</summary>
public sealed class LoadingPanel : BaseUI
{
    const float Step = 0.08f;

    public Text ProgressText;
    public Text Text_Tips;
    public RectTransform Handle;
    public GameObject Background;

    float _value = -1, nextProgress, m_ProgressDelayTime, maxWidth;
    bool m_Simulation = true, m_isShow;
    Action? m_ProgressCallBack;

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get => _value;
        set
        {
            float v = Math.Clamp(value, 0, 1);
            if (v != 1 && v == _value) return;
            _value = v;
            ProgressText.Value = $"{v * 100:0.00}%";
            if (maxWidth == 0) maxWidth = Handle.Rect.Width;
            Handle.SizeDelta = new(Math.Max(v * maxWidth, MinWidth), Handle.SizeDelta.Y);
            Handle.GameObject.Active = v > 0;
        }
    }

    /// <summary>A shorter bar would lose its round ends.</summary>
    const float MinWidth = 26;

    public bool IsShow() => m_isShow;
    public void Show() => SetRender(true);
    public void Hide() => SetRender(false);

    public override void SetRender(bool isShow)
    {
        if (isShow && !m_isShow) Value = 0;
        m_isShow = isShow;
        base.SetRender(isShow);
    }

    public void ShowProgressBar(bool active)
    {
        ProgressText.GameObject.Active = active;
        Background.Active = active;
    }

    /// <summary>The bar runs on to the next target, unless an update shows its own progress.</summary>
    public void UpdateProgress(float current, float next)
    {
        if (!Facade.GameMgr.startUpdate) nextProgress = next;
    }

    /// <summary>Says what is going on. Without simulation the bar stands where Value puts it.</summary>
    public void ShowTips(string tips, bool simulation)
    {
        Text_Tips.Value = tips;
        if (simulation == m_Simulation) return;
        m_Simulation = simulation;
        Value = 0;
    }

    /// <summary>Its picture alone, as behind a film.</summary>
    public void ShowGameCG()
    {
        ShowProgressBar(false);
        Text_Tips.Value = "";
        Show();
    }

    public void ShowGameLoading()
    {
        ShowProgressBar(true);
        Show();
    }

    public void CloseWait(float delay)
    {
        UpdateProgress(delay, 1);
        SetRender(false);
    }

    /// <summary>Called once, when the bar has been full for that many seconds.</summary>
    public void SetEndCallBack(Action call_back, float delay_time) => (m_ProgressCallBack, m_ProgressDelayTime) = (call_back, delay_time);

    protected override void Update()
    {
        if (_value >= 1 && m_ProgressCallBack != null && (m_ProgressDelayTime -= Updater.deltaIgnoreTime) <= 0)
        {
            var call = m_ProgressCallBack;
            m_ProgressCallBack = null;
            call();
        }
        if (m_isShow && m_Simulation && _value < nextProgress) Value = Math.Min(nextProgress, _value + Step);
    }
}
