using System;
using Jix.Util;

/// <summary>A gem with its level, or the place where one would lie.</summary>
public sealed class GemComOneCtrl : Component
{
    public Image gem_Icon, Bg_Icon;
    public ButtonCtrl gem_Btn;
    public Text Num_Text, LevelText;
    /// <summary>It could be made now.</summary>
    public GameObject Tip;

    public Action? OnClickEvent { get; set; }

    protected override void Awake() => gem_Btn.onClick = () => OnClickEvent?.Invoke();

    /// <param name="gem">0: none.</param>
    /// <param name="count">Not told when it is negative.</param>
    public void Init(int gem, int count, bool ready = false)
    {
        var one = gem > 0 ? LocalSave.GetNewEquipByID(gem, 1) : null;
        gem_Icon.GameObject.Active = one != null;
        gem_Icon.Sprite = one?.Icon;
        Bg_Icon.Sprite = one == null ? SpriteManager.GetCharUI("Equip_Back_01_21") : SpriteManager.GetCharUI(Utils.FormatString("CharUI_Quality{0}", one.Quality));
        LevelText.Value = one == null ? "" : (gem % 100).ToString();
        LevelText.Transform.Parent!.GameObject.Active = one != null;
        Num_Text.Value = one != null && count >= 0 ? "x" + count : "";
        Tip.Active = ready;
    }
}
