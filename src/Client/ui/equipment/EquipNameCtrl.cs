using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>The name above a dropped piece of equipment or skill.</summary>
public sealed class EquipNameCtrl : Component
{
    const float Above = 70, Margin = 20, Line = 38;
    /// <summary>The hero's bar with its number.</summary>
    static readonly Vector2 Life = new(130, 54);
    static readonly List<EquipNameCtrl> names = new();

    public Image Image_BG;
    public Text Text_Name;
    FoodBase? item;

    protected override void OnEnable() => names.Add(this);
    protected override void OnDisable() => names.Remove(this);

    public void Init(FoodEquipBase equip)
    {
        item = equip;
        LocalSave.EquipOne one = equip.equipone!;
        Text_Name.Value = one.Overlying ? Utils.FormatString("{0} x{1}", one.NameString, one.Count) : one.NameString;
        Text_Name.Color = LocalSave.QualityColors.GetValueOrDefault(one.data?.Quality ?? 0, Color.White);
        AutoSetBg();
    }
    public void InitSkill(FoodSkillBase skill, int skillid)
    {
        item = skill;
        Text_Name.Value = LanguageManager.GetSkillName(skillid);
        AutoSetBg();
    }
    void AutoSetBg() => Image_BG.RectTransform.SizeDelta = Image_BG.RectTransform.SizeDelta with { X = Text_Name.PreferredWidth + Margin };

    protected override void LateUpdate()
    {
        if (!item) return;
        // names wait until the fight is over
        Transform.LocalScale = new(GameLogic.Release.Entity.GetActiveEntityCount() > 0 ? 0 : 1);
        Vector3 at = Utils.WorldToUIPoint(item.Transform.Position) + new Vector3(0, Above * GameLogic.HeightScale, 0);
        float room = (Screen.Width - Image_BG.RectTransform.SizeDelta.X) / 2;
        at.X = Math.Clamp(at.X, -room, room);
        // the thing flies to the hero: his life stays seen
        if (GameLogic.Self && GameLogic.Self.m_Body)
        {
            var way = at - new Vector3(GameLogic.Self.m_Body.GetTopPoint(GameLogic.Self.position), 0);
            if (Math.Abs(way.X) < (Image_BG.RectTransform.SizeDelta.X + Life.X) / 2 && way.Y > -Line / 2 && way.Y < Life.Y) at.Y += Life.Y - way.Y;
        }
        at = GoodsEventEmojiCtrl.Above(at, Image_BG.RectTransform.SizeDelta.X, Line);
        // above the names that were there before
        for (int i = 0; names[i] != this; i++)
        {
            if (!names[i].Covers(at, Image_BG.RectTransform.SizeDelta.X)) continue;
            at.Y = names[i].Transform.LocalPosition.Y + Line;
            i = -1;
        }
        Transform.LocalPosition = at;
    }

    bool Covers(Vector3 at, float width)
    {
        var way = Transform.LocalPosition - at;
        return Math.Abs(way.Y) < Line - .5f && Math.Abs(way.X) < (Image_BG.RectTransform.SizeDelta.X + width) / 2;
    }
}
