using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>Puts what the player owns in order, by quality or by place, and remembers which.</summary>
public sealed class CharSortCtrl : Component
{
    const string Choice = "charui_sort_local";
    static readonly string[] sortstrings = ["EquipUI_Sort_Quality", "EquipUI_Sort_Position"];

    public ButtonCtrl Button_Sort;
    public Text Text_Sort;
    public Action? OnButtonClick { get; set; }

    static int mSortType
    {
        get => PlayerPrefsEncrypt.GetInt(Choice);
        set => PlayerPrefsEncrypt.SetInt(Choice, value);
    }

    protected override void Awake() => Button_Sort.onClick = () =>
    {
        mSortType = (mSortType + 1) % sortstrings.Length;
        OnLanguageChange();
        OnButtonClick?.Invoke();
    };

    public void OnLanguageChange() => Text_Sort.Value = Tell(sortstrings[mSortType]);

    public static List<LocalSave.EquipOne> GetList(EquipType kind)
    {
        var all = LocalSave.Instance.GetProps(kind, false).OrderBy(one => one.PropType);
        if (mSortType == 1) all = all.ThenBy(one => one.Position);
        return all.ThenByDescending(one => one.Quality).ThenByDescending(one => one.data?.StepLevel).ThenBy(one => one.EquipID).ToList();
    }
}
