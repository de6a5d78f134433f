using System.Collections.Generic;

/// <summary>A window that shows another panel for each mode of the battle. Panels are kept until their window is dropped.</summary>
public abstract class ModeWindowMediator(string path) : WindowMediator(path)
{
    static readonly Dictionary<(string Window, GameMode Mode), MediatorCtrlBase> mModeCtrlList = new();

    protected MediatorCtrlBase? mCurrentModeCtrl { get; private set; }

    /// <summary>The panel of a mode; null when it has none.</summary>
    protected abstract string? PanelName(GameMode mode);

    /// <summary>Shows the panel of the run's mode; false, and reported, when there is none.</summary>
    protected bool FindPanel()
    {
        GameMode mode = GameLogic.Hold.BattleData.GetMode();
        // that of a window dropped a moment ago still lives until the end of the frame
        if (mModeCtrlList.TryGetValue((UIPath, mode), out var kept) && kept && kept.Transform.Parent == MonoView.Transform)
        {
            mCurrentModeCtrl = kept;
            kept.GameObject.Active = true;
            return true;
        }
        if (PanelName(mode) is not { } name || ResourceManager.Load<GameObject>($"UIPanel/{UIPath}/{name}") is not { } template)
        {
            Debug.LogError($"In {Name} the GameNode.{mode} is not achieve!");
            return false;
        }
        var panel = template.Instantiate();
        GameTools.SetParentNormal(panel, MonoView.Transform);
        mCurrentModeCtrl = mModeCtrlList[(UIPath, mode)] = panel.GetComponentInChildren<MediatorCtrlBase>()!;
        mCurrentModeCtrl.Init();
        return true;
    }

    /// <summary>The next run may have another one.</summary>
    protected void ClosePanel()
    {
        if (!mCurrentModeCtrl) return;
        mCurrentModeCtrl.Close();
        mCurrentModeCtrl.GameObject.Active = false;
    }

    protected override void OnHandleNotification(Notification notification) { if (mCurrentModeCtrl) mCurrentModeCtrl.OnHandleNotification(notification); }
    protected override void OnLanguageChange() { if (mCurrentModeCtrl) mCurrentModeCtrl.LanguageChange(); }
    public override object? GetEvent(string eventName) => mCurrentModeCtrl ? mCurrentModeCtrl.OnGetEvent(eventName) : null;
}
