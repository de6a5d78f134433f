using System.Globalization;

/// <summary>An amount beside the icon of its currency, both in the middle.</summary>
public class GoldTextCtrl : Component
{
    public static readonly Color redColor = new(1, 0.3019608f, 0.3019608f);

    public Text Text;
    public Image Image;
    public bool bIconFront = true;
    public float Interval;

    Color textColor;
    float allwidth;
    int gold;
    CurrencyType type;
    bool useTextRed;

    protected override void Awake() => textColor = Text.Color;

    public float GetWidth() => allwidth;

    public void SetValue(int value) { gold = value; Write("x" + value); UpdateTextRed(); }
    /// <summary>With how much the player has, where the bar at the top does not show it. Both fit on the button.</summary>
    public void SetPrice(int price)
    {
        const float Edges = 4;
        SetValue(price);
        if (CurrencyUICtrl.IsOfCamp(slot)) Write(CurrencyUICtrl.Price(slot, price));
        Transform.LocalScale = new(System.MathF.Min(1, (((RectTransform)Transform.Parent!).Rect.Width - Edges) / allwidth));
    }
    /// <summary>Red where it is more than the player has; 0 is free.</summary>
    public void SetPrice(CurrencyType type, int price)
    {
        SetCurrencyType(type);
        UseTextRed();
        if (price > 0) SetPrice(price);
        else SetFree();
    }
    public void SetValue(float value) => SetValue(value.ToString(CultureInfo.InvariantCulture));
    public void SetValue(string value) { Write(value); UpdateTextRed(); }
    /// <summary>"Free", without an icon until a currency is set again.</summary>
    public void SetFree()
    {
        gold = 0;
        Image.GameObject.Active = false;
        SetValue(Tell("BoxChoose_Free"));
    }
    public void SetAdd(int value) => Write("+" + value);
    public void SetReduce(int value) => Write("-" + value);

    public void SetCurrencyType(int type) => SetCurrencyType((CurrencyType)type);
    public void SetCurrencyType(CurrencyType type)
    {
        this.type = type;
        Image.Sprite = SpriteManager.GetUICommonCurrency(type);
        Image.GameObject.Active = true;
    }

    void Write(string value)
    {
        Text.Value = value;
        float size = Image.RectTransform.Rect.Width, letters = Text.PreferredWidth, icon = Image.GameObject.Active ? size + Interval : 0;
        allwidth = icon + letters;
        Put(Image, size, bIconFront ? 0 : letters + Interval);
        Put(Text, letters, bIconFront ? icon : 0);
        RectTransform.SizeDelta = new(allwidth, Image.RectTransform.Rect.Height);
    }

    /// <summary>Side by side whatever their pivots.</summary>
    void Put(Graphic part, float width, float left)
    {
        var rect = part.RectTransform;
        if (part == Text) rect.SizeDelta = new(width, rect.SizeDelta.Y);
        rect.AnchoredPosition = new(left - allwidth / 2 + width * rect.Pivot.X, rect.AnchoredPosition.Y);
    }

    /// <summary>From now on the amount is red while the player has less.</summary>
    public void UseTextRed()
    {
        useTextRed = true;
        UpdateTextRed();
    }

    public void UpdateTextRed() { if (useTextRed) SetTextRed(Lacks); }
    public void SetButtonEnable(bool value) => SetTextRed(value && Lacks);
    public void SetTextRed(bool red) => Text.Color = red ? redColor : textColor;

    bool Lacks => type switch
    {
        CurrencyType.Gold => LocalSave.Instance.GetGold() < gold,
        CurrencyType.Diamond => LocalSave.Instance.GetDiamond() < gold,
        _ => CurrencyUICtrl.IsOfCamp(slot) && LocalSave.Instance.CurrencyData[slot] < gold,
    };
    int slot => LocalSave.GetCurrencySlot((int)type);
}
