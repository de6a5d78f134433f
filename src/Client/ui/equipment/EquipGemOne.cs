using System;
using ClientNet.Common;
using TableTool;

/// <summary>A socket of a piece: its gem and what that gives, or room for one.</summary>
public sealed class EquipGemOne : Component
{
    const int NewGem = 10008055;

    public Text Text_Attr, Quality_Text;
    public ButtonCtrl Com_Button, Icon_Btn;
    public Image Gem_Icon;

    /// <summary>Takes the gem of a socket out.</summary>
    public Action<int>? OnClickEvent { get; set; }
    bool IsCanClick = true;
    int m_Index;
    (Vector2 At, Vector2 Size) beside;

    protected override void Awake()
    {
        beside = (Text_Attr.RectTransform.AnchoredPosition, Text_Attr.RectTransform.SizeDelta);
        Com_Button.onClick = () => { if (IsCanClick) OnClickEvent?.Invoke(m_Index); };
        Icon_Btn.onClick = OpenGems;
    }

    void OpenGems()
    {
        if (!IsCanClick || Mvc.Told<GemUIModuleProxy.Transfer>() is not { } gems) return;
        gems.type = GemUIModuleProxy.OpenType.eNormal;
        gems.SoltIdx = m_Index;
        WindowUI.ShowWindow(WindowID.WindowID_GemPanel);
    }

    /// <summary>The gem in a socket, nothing where there is none.</summary>
    public static int GemOf(uint stored) => stored != 0 && ValueHelper.IS_VALID(stored) ? (int)stored : 0;
    public static Sprite? IconOf(uint stored) =>
        GemOf(stored) is var gem and > 0 && LocalModelManager.Instance.Equip_equip.GetBeanById(gem) is { } row ? SpriteManager.GetEquip(row.EquipIcon) : null;

    public void SetBtnCanClick(bool value)
    {
        IsCanClick = Icon_Btn.Enabled = value;
        // Without the button its text has that room as well.
        (Text_Attr.RectTransform.AnchoredPosition, Text_Attr.RectTransform.SizeDelta) = value ? beside : (new(36, 0), new(-86, 0));
    }

    public void Init(uint stored, int gemPos, int index, bool isNew)
    {
        int gem = GemOf(stored);
        m_Index = index;
        Com_Button.GameObject.Active = gem > 0 && IsCanClick;
        Gem_Icon.Sprite = IconOf(stored);
        Gem_Icon.Enabled = Gem_Icon.Sprite != null;
        Quality_Text.Value = Gem_Icon.Enabled ? Tell("%s1级", gem % 100) : "";
        Text_Attr.Value = gem < 1 ? Tell("可镶嵌宝石")
            : string.Join('\n', LocalModelManager.Instance.Gem_gem.GetGemAttributes(gem, gemPos, false));
        if (gem > 0 && isNew) GameLogic.PlayUIEffect(NewGem, Transform, null);
    }
}
