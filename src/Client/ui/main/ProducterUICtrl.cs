using System;

/// <summary>Who made the game.</summary>
[Window(Layer.eFront2, Pop = true, Id = WindowID.WindowID_Producer, Mediator = NameConst.ProducterMediator, Template = "ProducterUIPanel")]
public sealed class ProducterUICtrl : MediatorCtrlBase
{
    static readonly string[] mProducters = ["制作_团队", "制作_早", "制作_你"];

    public ButtonCtrl Button_Close;
    public ProducterOneCtrl[] mList;

    protected override void OnInit() => Button_Close.onClick = Leave;

    protected override void OnOpen()
    {
        for (int i = 0; i < Math.Min(mList.Length, mProducters.Length); i++) mList[i].Init(Tell(mProducters[i]));
    }
}

public sealed class ProducterOneCtrl : Component
{
    public Text Text_Name;
    public void Init(string name) => Text_Name.Value = name;
}
