using System;
using TableTool;

public sealed class RoleInfoModuleProxy(RoleInfoModuleProxy.Transfer data) : Proxy(nameof(RoleInfoModuleProxy), data)
{
    public sealed class Transfer
    {
        public Action? closecallback;
        public bool IsOtherPlayer;
    }
}

/// <summary>Everything that makes the hero strong, one line each. Without a proxy it is the player's own hero.</summary>
[Window(Layer.eFrontEvent, Template = "roleinfopanel")]
public sealed class RoleInfoUICtrl : MediatorCtrlBase
{
    public ButtonCtrl SureBtn;
    public Transform ItemTran;
    public GameObject AttributeItem;

    RoleInfoModuleProxy.Transfer? transfer;

    protected override void OnInit()
    {
        AttributeItem.Active = false;
        SureBtn.onClick = Leave;
    }

    protected override void OnOpen() => transfer = Mvc.Told<RoleInfoModuleProxy.Transfer>();
    protected override void OnClose()
    {
        Mvc.RemoveProxy(nameof(RoleInfoModuleProxy));
        transfer?.closecallback?.Invoke();
    }

    protected override void OnLanguageChange()
    {
        GameTools.DestroyChildren(ItemTran);
        var sheet = (transfer is { IsOtherPlayer: true } ? GameLogic.OtherPlayerAttributeShow(true) : GameLogic.SelfAttributeShow(true)).attribute;
        foreach (string name in LocalModelManager.Instance.RoleInfo_Attr.GetAttrList())
        {
            var line = AttributeItem.Instantiate(ItemTran);
            line.Active = true;
            line.Transform.Find("Text_Attribute")!.GetComponent<Text>()!.Value = Tell("Attr_" + name);
            line.Transform.Find("Text_Value")!.GetComponent<Text>()!.Value = sheet.GetAttrValue(name) + (name.Contains('%') ? "%" : "");
        }
    }
}

/// <summary>Who the player is, and how far the next level is.</summary>
[Window(Layer.eFrontEvent, Template = "roleinfo2panel")]
public sealed class RoleInfo2UICtrl : MediatorCtrlBase
{
    public Text Text_Title, Text_Content, ExpText;
    public ButtonCtrl Button_Sure;
    public ProgressCtrl mProgressCtrl;

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit() => Button_Sure.onClick = Leave;

    protected override void OnOpen()
    {
        long exp = Save.GetExp(), need = Save.GetExpByLevel(Save.GetLevel());
        mProgressCtrl.Value = need > 0 ? Math.Clamp((float)exp / need, 0, 1) : 1;
        ExpText.Value = LocalModelManager.Instance.Character_Level.GetBeanById(Save.GetLevel() + 1) == null ? "" : Tell("到下一级", exp, need);
        Text_Title.Value = Tell("%s1级", Save.GetLevel());
    }

    protected override void OnLanguageChange() => Text_Content.Plain = $"{Tell("设置_玩家ID")}{Tell("：")}{Save.CharName}\n{Tell("设置_服务器")}{Tell("：")}{Save.GetServerUserID()}";
}
