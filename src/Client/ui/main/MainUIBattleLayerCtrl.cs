using System;
using TableTool;

/// <summary>The chest beside the chapters: how far the next one is, and how many can be opened.</summary>
public sealed class MainUIBattleLayerCtrl : Component
{
    const int NoMore = 1000000;

    public Text Text_StageCount;
    public ButtonCtrl Button_Layer;
    public Image BtnImage, BoxImage;
    public RedNodeCtrl mRedCtrl;
    public Animation BoxTween;

    int mMax;
    bool isReady;

    public Action? OnLayerClick { get; set; }

    protected override void Awake() => Button_Layer.onClick = () => OnLayerClick?.Invoke();

    public void SetLayerBtn(bool Interactable)
    {
        Button_Layer.SetEnable(Interactable);
        BtnImage.Material = BoxImage.Material = Interactable ? null : ButtonCtrl.GrayMaterial;
    }

    /// <param name="current">Chapter × 100 + room.</param>
    /// <param name="max">Where the next box opens.</param>
    public void SetLayer(int current, int max)
    {
        mMax = max > current ? max : NoMore;        // behind the last box the table names that one again
        isReady = LocalModelManager.Instance.Box_ChapterBox.GetOpenCount(current, LocalSave.Instance.mStage.BoxLayerID) > 0;
        UpdateStageCount();
        mRedCtrl.Warn(isReady);
        // the chest hops when there is one to open
        if (isReady) BoxTween.Play("Hop");
        else BoxTween.Stop();
    }

    void UpdateStageCount()
    {
        Text_StageCount.GameObject.Active = isReady || mMax < NoMore;
        Text_StageCount.Value = isReady ? Tell("Main_BoxReady")
            : mMax / 100 == GameLogic.Hold.BattleData.Level_CurrentStage ? Tell("Main_StageCount", mMax % 100) : Tell("Main_BoxElsewhere", mMax / 100);
    }

    public void OnLanguageChange() => UpdateStageCount();
}
