/// <summary>Something to know, and one button.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true)]
public sealed class PopWindowOneUICtrl : MediatorCtrlBase
{
    public Text Text_Title, Text_Content, Text_Sure;
    public ButtonCtrl Button_Sure, Button_Close;

    PopWindowOneProxy.Transfer? mTransfer;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        Button_Sure.onClick = () =>
        {
            Leave();
            mTransfer?.callback?.Invoke();
        };
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<PopWindowOneProxy.Transfer>();
        if (mTransfer == null) return;
        (Text_Title.Value, Text_Content.Value, Text_Sure.Value) = (mTransfer.title, mTransfer.content, mTransfer.sure);
        Button_Close.GameObject.Active = mTransfer.showclosebutton;
    }
}
