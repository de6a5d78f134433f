/// <summary>The badge itself.</summary>
public sealed class RedNodeOneCtrl : Component
{
    public RectTransform child;
    public Text text_count;
    public Image image, image_icon;

    const float Sign = 26, Arrow = 46;

    RedNodeType mType;

    public int Value { set => SetText(value < 1 ? "" : value.ToString()); }

    /// <summary>Only the badges that count show a text of their own.</summary>
    public void SetText(string value)
    {
        if (mType is RedNodeType.eGreenCount or RedNodeType.eRedCount) text_count.Value = value;
    }

    public void SetType(RedNodeType type)
    {
        if (type == mType) return;
        mType = type;
        if (type == RedNodeType.eInvalid) return;       // it keeps its look
        string? icon = type switch
        {
            RedNodeType.eRedWear => "UICommon_RedNode_Wear",
            RedNodeType.eRedUp or RedNodeType.eGreenUp => "UICommon_RedNode_Up",
            RedNodeType.eWarning => "UICommon_RedNode_Combine",
            _ => null,
        };
        bool green = type is RedNodeType.eGreenCount or RedNodeType.eGreenEmpty or RedNodeType.eGreenUp;
        image.Sprite = SpriteManager.GetUICommon(green ? "UICommon_GreenNode" : "UICommon_RedNode");
        // what can grow has the arrow that it has everywhere
        image.Enabled = type != RedNodeType.eGreenUp;
        image_icon.RectTransform.SizeDelta = new(image.Enabled ? Sign : Arrow);
        image_icon.Enabled = icon != null;
        if (icon != null) image_icon.Sprite = SpriteManager.GetUICommon(icon);
        text_count.Enabled = type is RedNodeType.eRedCount or RedNodeType.eGreenCount or RedNodeType.eRedNew;
        if (type == RedNodeType.eRedNew) text_count.Id = new("red_new");
        SetAniEnable(!green);
    }

    /// <summary>What is green stands still.</summary>
    public void SetAniEnable(bool value)
    {
        child.GetComponent<Animation>()!.Enabled = value;
        if (!value) child.AnchoredPosition = Vector2.Zero;
    }
}
