using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>One step of a song: a mark, and while the player plays the note he chose.</summary>
public sealed class MusicSlotCtrl : Component
{
    const float Faint = .35f;

    public ButtonCtrl DayBtn;
    public Image NumIcon, YinFu;
    public GameObject CheckObj;
    public Text DayLabel;
    public RedNodeCtrl RedNode;

    /// <param name="faint">It cannot be learnt yet.</param>
    public void Show(string label, bool waits = false, bool learnt = false, bool faint = false)
    {
        NumIcon.GameObject.Active = false;
        YinFu.GameObject.Active = true;
        YinFu.Color = YinFu.Color with { A = faint ? Faint : 1 };
        CheckObj.Active = learnt;
        DayLabel.Value = label;
        RedNode.Warn(waits);
    }

    public void ShowNote(int note)
    {
        Show("");
        YinFu.GameObject.Active = false;
        NumIcon.GameObject.Active = true;
        NumIcon.Sprite = SpriteManager.GetMain(Utils.FormatString("Music_Num0{0}", note));
    }
}

/// <summary>A panel over the window: a story, the chest or the rules, with what there is to take.</summary>
public sealed class MusicPanelCtrl : Component
{
    const float Tall = 390, Short = 230;

    public Text TitleText, DescText, GetRewardText;
    public ButtonCtrl GetRewardBtn, CloseRewardBtn;
    public Transform RewardItemTran;
    public Action? closed { get; set; }

    RewardCells cells;
    List<LocalSave.RewardData> rewards = new();
    Action? take;

    protected override void Awake()
    {
        cells = new(Transform);
        GetRewardBtn.onClick = () =>
        {
            take?.Invoke();
            Close();
        };
        CloseRewardBtn.onClick = Close;
    }

    public void Open(string title, string text, List<LocalSave.RewardData> rewards, string button, Action? take = null, bool enabled = true)
    {
        (this.rewards, this.take) = (rewards, take);
        GameObject.Active = true;
        (TitleText.Value, DescText.Value, GetRewardText.Value) = (title, text, button);
        DescText.RectTransform.SizeDelta = DescText.RectTransform.SizeDelta with { Y = rewards.Count > 0 ? Short : Tall };
        GetRewardBtn.SetEnable(enabled);
        cells.Show(rewards, RewardItemTran);
    }

    void Close()
    {
        GameObject.Active = false;
        closed?.Invoke();
    }

    /// <summary>What is about to be paid flies from here.</summary>
    public void PrepareFlights() => LocalSave.Instance.PrepareFlights(rewards, cells.Place);
}
