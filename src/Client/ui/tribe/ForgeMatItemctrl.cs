using System;
using System.Collections.Generic;

/// <summary>How much of one material goes in: three digits that one turns, beside a pile that grows.</summary>
public sealed class ForgeMatItemctrl : Component
{
    const int Most = 999;
    const float updateTime = .2f, Smallest = .75f;

    public Text NameText, HaveText;
    public Image Icon;
    public ButtonCtrl mCurrencyBtn;
    /// <summary>Hundreds, tens, units.</summary>
    public List<Text> InputText;
    public List<ButtonCtrl> AddBtnList, ReduceBtnList;

    int mMatType, minNum, number;
    Action? step;

    public Action? onChange { get; set; }

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake()
    {
        mCurrencyBtn.onClick = () => Save.ShowCurrencyInfo(mMatType);
        for (int i = 0; i < InputText.Count; i++)
        {
            int worth = i == 0 ? 100 : i == 1 ? 10 : 1;
            Turn(AddBtnList[i], worth, 9, 1);
            Turn(ReduceBtnList[i], worth, 0, -1);
        }
    }

    /// <summary>A digit turns once at a touch, and on and on while it is held.</summary>
    void Turn(ButtonCtrl button, int worth, int last, int by) => button.onDown = () =>
    {
        StopRepeats();
        step = () =>
        {
            if (!button.IsDown || number / worth % 10 == last) StopRepeats();
            else
            {
                number += by * worth;
                RefreshInputText();
                onChange?.Invoke();
            }
        };
        Repeat(() => step!(), updateTime, updateTime);
        step();
    };

    /// <param name="matNum">Below 1 it is the least.</param>
    public void Init(int matType, int matNum, int least)
    {
        (mMatType, minNum) = (matType, least);
        number = Math.Min(Most, matNum < 1 ? least : matNum);
        NameText.Value = Tell(matType switch { Slot.Stone => "石料", Slot.Wood => "木材", _ => "锻造石" });
        Icon.Sprite = SpriteManager.GetUICommonSlot(matType);
        HaveText.Value = Save.CurrencyData[matType].ToString();
        RefreshInputText();
    }

    public int GetInPutNum() => number;
    public bool IsEnough() => Save.CurrencyData[mMatType] >= number;

    void RefreshInputText()
    {
        for (int i = 0, rest = number; i < InputText.Count; i++)
        {
            InputText[^(i + 1)].Value = (rest % 10).ToString();
            InputText[^(i + 1)].Color = IsEnough() && number >= minNum ? Color.White : GoldTextCtrl.redColor;
            rest /= 10;
        }
        Icon.Transform.LocalScale = new(Smallest + (1 - Smallest) * 2 * MathF.Sqrt(number / (float)Most));
    }
}
