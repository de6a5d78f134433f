using Com.Base;
using Com.Core.UI;

namespace Com.Manager;

/// <summary>Keeps the panels of the start, which lie over everything.</summary>
public sealed class PanelManager : BaseManager
{
    LoadingPanel? loading;
    UpdatePanel? updateTips;

    public LoadingPanel Loading => Find(ref loading, "LoadingPanel");
    /// <summary>The dialog of updates and of what stops the start.</summary>
    public UpdatePanel UpdateTips => Find(ref updateTips, "UpdatePanel");

    static T Find<T>(ref T? kept, string name) where T : BaseUI
    {
        if (kept) return kept!;
        var layer = GameObject.Find("LoadingUI")!.Transform;
        var panel = layer.Find(name)?.GameObject ?? ResourceManager.Load<GameObject>("UI/Default/Panel/" + name)!.Instantiate(layer);
        panel.Name = name;
        panel.Active = true;
        return kept = panel.GetComponent<T>()!;
    }

    public void Init()
    {
        Loading.Show();
        UpdateTips.Hide();
    }

    public void ShowLoading() => Loading.Show();
    public void CloseLoading(float delay = 0) => Loading.CloseWait(delay);
}
