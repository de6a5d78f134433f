/// <summary>A question: yes or no, perhaps for a price.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true)]
public sealed class PopWindowUICtrl : MediatorCtrlBase
{
    const int Effect = 10008075;
    const float Aside = 150, Height = -158;

    public Text Text_Title, Text_Content, Text_Sure, Text_Refuse, Price_Text;
    public RectTransform SureParent;
    public ButtonCtrl Button_Sure, Button_Refuse;
    public GameObject GoldTran;
    public Image GoldIcon;

    PopWindowProxy.Transfer? mTransfer;
    Color TextColor;
    GameObject? mEffectObj;

    protected override void OnInit()
    {
        TextColor = Price_Text.Color;
        Button_Refuse.onClick = Leave;
        Button_Sure.onClick = Sure;
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<PopWindowProxy.Transfer>();
        if (mTransfer == null) return;
        (Text_Title.Value, Text_Content.Value) = (mTransfer.title, mTransfer.content);
        Text_Content.Size = mTransfer.fontSize >= 1 ? mTransfer.fontSize : mTransfer.isShowCanel ? 30 : 40;
        Button_Refuse.GameObject.Active = mTransfer.isShowCanel;
        SureParent.AnchoredPosition = new(mTransfer.isShowCanel ? Aside : 0, Height);
        Text_Sure.Style = mTransfer.IsLoss ? "button-red" : "button-green";
        Button_Sure.GetComponent<Image>()!.Sprite = ResourceManager.GetSprite("buttons", Text_Sure.Style);
        ShowPrice(mTransfer);
        if (mTransfer.PlayEffect) mEffectObj = GameLogic.PlayUIEffect(Effect, Transform, mEffectObj);
        TryGuideForge();
    }

    void ShowPrice(PopWindowProxy.Transfer question)
    {
        bool money = question.MoneyNum >= 1, things = !money && question.MatItemNum >= 1;
        GoldTran.Active = money || things;
        Text_Sure.GameObject.Active = !GoldTran.Active;
        if (money && question.MoneyType >= 1)
        {
            Price(question.MoneyNum, LocalSave.Instance.CurrencyData[question.MoneyType]);
            Price_Text.Value = CurrencyUICtrl.Price(question.MoneyType, question.MoneyNum);
            GoldIcon.Sprite = SpriteManager.GetUICommonSlot(question.MoneyType);
        }
        else if (money) Price(question.MoneyNum, question.MoneyNum);
        else if (things)
        {
            Price(question.MatItemNum, LocalSave.Instance.GetPropByID(question.MatItemID)?.Count ?? 0);
            GoldIcon.Sprite = LocalSave.GetNewEquipByID(question.MatItemID, 1)?.Icon;
        }
    }

    void Price(int price, int owned)
    {
        Price_Text.Value = price.ToString();
        Price_Text.Color = owned < price ? GoldTextCtrl.redColor : TextColor;
    }

    // ---- the forge's first job is a lesson

    const int Forge = 7;
    static GuideManager.GuideUIBase Guide => GameLogic.Hold.Guide.mTribe;
    bool IsLesson => mTransfer is { IsNeedGuide: true } && LocalSave.Instance.GetForgeGuide() < 1;

    void TryGuideForge()
    {
        if (!IsLesson) return;
        Guide.CurrentOver(Forge);
        Guide.AddNext(Forge, Button_Sure.Transform, null, WindowID.WindowID_PopWindow, WindowID.WindowID_TribeInfo);
        Guide.StartGuide();
        Guide.CheckGuide();
        Guide.TryGoNext(Forge);
    }

    /// <summary>What follows may open the next question, so this one closes first.</summary>
    void Sure()
    {
        if (IsLesson)
        {
            LocalSave.Instance.SetForgeGuide(1);
            Guide.CurrentOver(Forge);
        }
        Leave();
        mTransfer?.callback?.Invoke();
    }

    protected override void OnClose() => GameTools.Drop(ref mEffectObj);

    protected override void OnLanguageChange()
    {
        Text_Sure.Value = Tell(mTransfer is { sureName: not "" } ? mTransfer.sureName : "popwindow_sure");
        Text_Refuse.Value = Tell(mTransfer is { canelName: not "" } ? mTransfer.canelName : "popwindow_cancel");
    }
}
