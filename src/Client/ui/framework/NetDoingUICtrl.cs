/// <summary>Keeps the player waiting for the server, with a way back to the login.</summary>
[Window(Layer.eFrontNet, Anywhere = true)]
public sealed class NetDoingUICtrl : MediatorCtrlBase
{
    public Text Text_Loading, ReturnText;
    public ButtonCtrl ReturnBtn;

    static readonly string[] dots = ["", ".", "..", "..."];
    NetDoingProxy.Transfer? mTransfer;
    /// <summary>Half seconds until he learns that it may take longer.</summary>
    const int Long = 16;

    Tween? seq_load;
    int loadingindex;

    protected override void OnInit() => ReturnBtn.onClick = Return;

    protected override void OnOpen()
    {
        mTransfer = Argument<NetDoingProxy.Transfer>();
        loadingindex = 0;
        seq_load = new Tween().Wait(.5f).Call(() =>
        {
            loadingindex++;
            ShowLoading();
        }).Loop().Real();
    }

    protected override void OnClose() => seq_load?.Kill();

    /// <summary>Waiting does not help against everything: then the reason is told.</summary>
    void ShowLoading() => Text_Loading.Value = LocalServer.Explain(LocalServer.Own?.Problem ?? "") is { Length: > 0 } reason ? reason
        : loadingindex >= Long ? Tell("netdoing_long") : Tell((mTransfer?.type ?? NetDoingType.netdoing_http).ToString()) + dots[loadingindex % dots.Length];

    void Return()
    {
        var save = LocalSave.Instance;
        bool login = WindowUI.IsWindowOpened(WindowID.WindowID_Account);
        if (!GameLogic.Self && login)
        {
            WindowUI.ShowNetDoing(false, NetDoingType.netdoing_http);
            save.IsCanShowNetDoing = false;
            return;
        }
        Com.Core.Facade.GameMgr.ReturnToLogin();
    }

    protected override void OnLanguageChange()
    {
        ReturnText.Value = Tell(WindowUI.IsWindowOpened(WindowID.WindowID_Account) ? "关闭" : "返回登录");
        ShowLoading();
    }
}
