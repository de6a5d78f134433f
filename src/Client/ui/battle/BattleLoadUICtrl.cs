/// <summary>The curtain between two rooms, and between camp and battle. What happens behind it is done when it is quite closed.</summary>
[Window(Layer.eFrontMask, Anywhere = true)]
[Hears(BATTLE_ON_MAPLOADED)]
public sealed class BattleLoadUICtrl : MediatorCtrlBase
{
    const float Before = .01f, Cover = .15f, Covered = .25f, Thin = .15f, ThinAlpha = .6f, Rise = .15f;

    public CanvasGroup ani_canvasgroup;
    public GameObject loadingparent;
    public Text Text_Content;

    BattleLoadProxy.BattleLoadData? loaddata;
    bool bStartClose, done, waits;
    Tween? fade;

    protected override void OnOpen()
    {
        GameLogic.ResetPause();
        loaddata = Argument<BattleLoadProxy.BattleLoadData>();
        if (loaddata == null)
        {
            Leave();
            return;
        }
        loadingparent.Active = loaddata.showLoading;
        // on the way into a chapter, also from the last lesson
        bool begins = (loaddata.showLoading || GameLogic.Self && GameLogic.Release.Mode.RoomGenerate is RoomGenerateLevelGuide) && !GameLogic.Hold.Guide.GetNeedGuide();
        Text_Content.Value = begins ? loaddata.Title ?? Tell("ChapterName_" + GameLogic.Hold.BattleData.Level_CurrentStage) : "";
        PlayOpen();
    }

    void PlayOpen()
    {
        bStartClose = done = waits = false;
        Transform.Parent!.SiblingIndex = -1;
        ani_canvasgroup.Alpha = 0;
        fade?.Kill();
        fade = new Tween().Wait(Before).Then(ani_canvasgroup.FadeTo(1, Cover)).Call(Do).Wait(Covered).Call(PlayClose).Real();
    }

    void Do()
    {
        done = true;
        loaddata!.LoadingDo?.Invoke();
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == BATTLE_ON_MAPLOADED && done) PlayClose();
    }

    void PlayClose()
    {
        if (bStartClose) return;
        bStartClose = waits = true;
        Lift();
    }

    protected override void Update() { if (waits) Lift(); }

    /// <summary>As soon as there is a room to see; until then nobody fights in it.</summary>
    void Lift()
    {
        if (!Ground.IsShown)
        {
            Time.Scale = 0;
            return;
        }
        StopWaiting();
        var data = loaddata!;
        GameLogic.UpdateResolution();
        data.LoadEnd1Do?.Invoke();
        fade = ani_canvasgroup.FadeTo(ThinAlpha, Thin).Then(ani_canvasgroup.FadeTo(0, Rise)).Call(() =>
        {
            show_camera(true);
            Leave();
            data.LoadEnd2Do?.Invoke();
        }).Real();
    }

    void StopWaiting()
    {
        if (!waits) return;
        waits = false;
        Time.Scale = GameLogic.Paused ? 0 : 1;
    }

    protected override void OnClose()
    {
        fade?.Kill();       // what was to happen behind it does not
        StopWaiting();
    }

    void show_camera(bool value)
    {
        if (loaddata!.showLoading) GameNode.m_Camera.Enabled = GameNode.m_UICamera.Enabled = value;
        if (CameraControlM.Instance) CameraControlM.Instance.SetCameraEndSize(0);
    }
}
