/*
 * Lets the player type or draw a name and has the server accept it. Sure checks the name here
 * first and then sends it; the outcome comes back as a notification, which either refuses the
 * name, draws and sends another, or stores it and closes the window. drawn and isDrawn tell a name
 * from the dice from a typed one, and Shorten keeps isDrawn up to date with the field.
 */
using ClientLogic.Common.Base;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

/// <summary>The player chooses a name, or takes one from the dice.</summary>
[Window(Layer.eFrontEvent, Pop = true, Template = "CreatName/CreatNamePanel")]
[Hears(Update_CharName_Exist_Same, Update_CharName_INVALID2, Update_CharName_Change_Success)]
public sealed class CreateNameUICtrl : MediatorCtrlBase
{
    const int PopUp = 1000013, Longest = 48, SlotNamed = (int)IsCreateName;

    public InputField Name_InputField;
    public ButtonCtrl TrueButton, Random_Button;
    public Text InputTips_Text;

    /// <summary>What the dice gave: if somebody has it, they are thrown again. Who types over it means a name of his own.</summary>
    string drawn = "";
    bool isDrawn;

    protected override void OnInit()
    {
        Name_InputField.Changed = Shorten;
        Random_Button.onClick = RandomName;
        TrueButton.onClick = Sure;
    }

    protected override void OnOpen()
    {
        SoundManager.PlayUI(PopUp);
        Name_InputField.Text = "";
        InputTips_Text.GameObject.Active = true;
    }

    /// <summary>24 letters, or 16 wide ones.</summary>
    void Shorten(string text)
    {
        // Typing behind an untouched drawn name replaces it: with "Anna" drawn, "Annab" becomes
        // "b". isDrawn falls before the field is written, so a further call of Shorten does not
        // cut again.
        if (isDrawn && text.Length > drawn.Length && text.StartsWith(drawn))
        {
            isDrawn = false;
            Name_InputField.Text = text[drawn.Length..];
            return;
        }
        isDrawn = text == drawn;
        InputTips_Text.GameObject.Active = text == "";
        string fitting = LuaInterfaces.UIInterface.GetUtf8ByAscii(text, Longest);
        if (fitting != text) Name_InputField.Text = fitting;
    }

    void RandomName()
    {
        var names = TableTool.LocalModelManager.Instance.Name_NickName;
        int last = names.GetAllBeans().Count;       // the last one is never drawn
        string name = names.GetBeanById(Rng.Int(1, last))?.LastName + names.GetBeanById(Rng.Int(1, last))?.FirstName;
        // drawn is assigned before the field, so that Shorten already finds the two equal and sets
        // isDrawn. If neither bean is found the name is "" and the field stays as it is.
        if (name != "") Name_InputField.Text = drawn = name;
    }

    void Sure()
    {
        if (Name_InputField.Text == "") RandomName();
        if (!StringChecker.Instance.Check(CHECK_TYPE.CHK_CHAR_NAME, Name_InputField.Text))
        {
            Refuse("Mask_Word_Tip");
            return;
        }
        LocalSave.Instance.base_lg.ReCharName_Request(Name_InputField.Text, 0);
    }

    static void Refuse(string reason) => WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell(reason), null, false);

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            // Must stand before the plain case of the same name, which refuses a name that the
            // player typed.
            case Update_CharName_Exist_Same when Name_InputField.Text == drawn:
                RandomName();
                Sure();
                break;
            case Update_CharName_Exist_Same: Refuse("角色名重复"); break;
            case Update_CharName_INVALID2: Refuse("角色名违规"); break;
            case Update_CharName_Change_Success:
                LocalSave.Instance.base_lg.UpdateCustomData(SlotNamed, 1, false);
                LocalSave.Instance.SetUserName(Name_InputField.Text);
                Leave();
                GameLogic.Hold.Guide.ShowGuideChat(16, true, 0, 5);
                Mvc.Send(PUB_UI_UPDATE_CURRENCY);
                break;
        }
    }
}
