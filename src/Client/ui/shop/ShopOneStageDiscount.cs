using System.Collections.Generic;

/// <summary>The offer for a chapter that was won: some currencies together, for a day.</summary>
public sealed class ShopOneStageDiscount : ShopOneBase
{
    static readonly Color[] mLightColors = [Color.Hex("#FFE431B4"), Color.Hex("#B9FF6EB4"), Color.Hex("#DC7FFFB4")];
    const int First = 101;

    public Text Text_Title, Text_New, Text_Time;
    public Image Image_Light;
    public ButtonCtrl Button_Click;
    public List<PropOneEquip> mList;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake() => Button_Click.onClick = () =>
    {
        Save.ClearFly();
        var rewards = Save.StageDiscount_GetList();
        for (int i = 0; i < rewards.Count; i++)
            Save.AddFlyCurrency(new() { flyCurrencyType = LocalSave.GetCurrencySlot(rewards[i].id), flyCurrencyNum = rewards[i].count, flystartpos = mList[i].GetMiddlePosition() });
        Save.base_lg.PreciseGift_Opt(1, Save.StageDiscount_GetCurrentID());
    };

    public override void OnInit()
    {
        var rewards = Save.StageDiscount_GetList();
        for (int i = 0; i < mList.Count; i++)
        {
            mList[i].GameObject.Active = i < rewards.Count;
            if (i < rewards.Count) mList[i].InitProp(rewards[i]);
        }
        StopRepeats();
        Repeat(ShowTime, 0, 1);
        OnLanguageChange();
    }
    public override void OnDeinit() => StopRepeats();

    void ShowTime() => Text_Time.Value = Save.StageDiscount_IsValid() ? LocalSave.UpdateTimeText(Save.StageDiscount_GetLeft()) : "";

    public override void OnLanguageChange()
    {
        int offer = Save.StageDiscount_GetCurrentID();
        if (offer < First) return;
        Image_Light.Color = mLightColors[(offer - First) % mLightColors.Length];
        Text_Title.Value = Tell("discount_package_" + offer);
        Text_New.Value = Tell($"discount_package_{offer}描述");
    }
}

/// <summary>Stars that come and go.</summary>
public sealed class ShopUI_Discount_StarCtrl : Component
{
    public float delaytime_min, delaytime_max;

    protected override void Start()
    {
        Transform.LocalScale = Vector3.Zero;
        new Tween().Wait(Rng.Float(delaytime_min, System.Math.Max(delaytime_min, delaytime_max))).Call(Twinkle).Real();
    }

    void Twinkle()
    {
        if (!this) return;
        Transform.ScaleTo(Vector3.One, 1).Then(Transform.ScaleTo(Vector3.Zero, 1)).Then(new Tween().Wait(.33f)).Loop().Real();
        Transform.RotateTo(new(0, 0, 180), 1).Real();
    }
}
