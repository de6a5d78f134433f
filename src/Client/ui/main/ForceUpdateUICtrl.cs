/// <summary>The server no longer speaks with this version: there is no way past this window.</summary>
[Window(Layer.eFrontMask, Pop = true, Anywhere = true)]
public sealed class ForceUpdateUICtrl : MediatorCtrlBase
{
    public ButtonCtrl Button_Sure;

    protected override void OnInit() => Button_Sure.onClick = Application.Quit;
}
