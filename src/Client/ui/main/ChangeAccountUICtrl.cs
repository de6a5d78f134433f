using System;

public sealed class ChangeAccountProxy(ChangeAccountProxy.Transfer data) : Proxy(nameof(ChangeAccountProxy), data)
{
    public sealed class Transfer
    {
        /// <summary>Takes the new account, and closes the window itself.</summary>
        public Action? callback_sure;
        /// <summary>After the window has closed by no.</summary>
        public Action? callback_confirm;
    }
}

/// <summary>The server knows this device by another account: go over to it?</summary>
[Window(Layer.eFrontMask, Pop = true, Anywhere = true)]
public sealed class ChangeAccountUICtrl : MediatorCtrlBase
{
    public Text Text_Content;
    public ButtonCtrl Button_Sure, Button_Refuse;

    ChangeAccountProxy.Transfer? mTransfer;

    protected override void OnInit()
    {
        Button_Sure.onClick = () => mTransfer?.callback_sure?.Invoke();
        Button_Refuse.onClick = () =>
        {
            Leave();
            mTransfer?.callback_confirm?.Invoke();
        };
    }

    protected override void OnOpen() => mTransfer = Argument<ChangeAccountProxy.Transfer>();

    protected override void OnLanguageChange() => Text_Content.Value = Tell("changeaccount_content", LocalSave.Instance.GetUserName());
}
