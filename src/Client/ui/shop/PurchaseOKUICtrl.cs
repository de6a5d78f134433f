/// <summary>After every accepted payment.</summary>
[Window(Layer.eFrontEvent, Pop = true, Mediator = NameConst.PurChaseOKMediator)]
public sealed class PurchaseOKUICtrl : MediatorCtrlBase
{
    const int Sound = 1060005;

    public ButtonCtrl Button_OK;

    protected override void OnInit() => Button_OK.onClick = Leave;
    protected override void OnOpen() => SoundManager.PlayUI(Sound);
}
