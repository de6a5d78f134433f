using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using TableTool;

public sealed class EquipContrastProxy(EquipContrastProxy.Transfer data) : Proxy(nameof(EquipContrastProxy), data)
{
    public sealed class Transfer
    {
        public required LocalSave.EquipOne one;
        public DItem? ditem;
        /// <summary>Wears it with the opener's own motion.</summary>
        public Action? wearcallback;
        public bool IsOtherPlayer, IsShowRandomAttr, IsOwn;
    }
}

/// <summary>What is worn, and beside it what could be.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true, Template = "MainUI/EquipNew/EquipContrastPanel")]
public sealed class EquipContrastUICtrl : MediatorCtrlBase
{
    /// <summary>How high the lists may be, and what is around them.</summary>
    const float Least = 150, Most = 570, Around = 468, Button = 112;

    public ButtonCtrl mCloseBtn;
    public RectTransform Window;
    public EquipInfoContentOne mWearEquip, NowEquip;
    public Text Text_Stays, Text_Changes;

    protected override void OnInit() => mCloseBtn.onClick = Leave;

    protected override void OnOpen()
    {
        if (Argument<EquipContrastProxy.Transfer>() is not { } transfer || LocalSave.Instance.Get_WearEquipByPos(transfer.one.Position) is not { EquipID: > 0 } worn) return;
        float room = Math.Max(mWearEquip.Init(worn, worn.DItemData, transfer.one, false, false), NowEquip.Init(transfer.one, transfer.ditem, worn, true, transfer.IsShowRandomAttr));
        mWearEquip.Foot = NowEquip.Foot = transfer.IsOwn ? Button : 0;
        Window.SizeDelta = Window.SizeDelta with { Y = Math.Clamp(room, Least, Most) + Around + NowEquip.Foot };
        NowEquip.SetWear(!transfer.IsOwn ? null : () =>
        {
            if (transfer.wearcallback != null) transfer.wearcallback();
            else LocalSave.Instance.EquipWear(transfer.one, transfer.one.Position);
            WindowUI.CloseWindow(WindowID.WindowID_EquipInfo);
            Leave();
        });
        mWearEquip.SetWear(null);
        Text_Changes.Value = transfer.IsOtherPlayer ? "" : Changes(worn, transfer.one);
        Text_Stays.Value = Tell("对比_部位等级", LocalSave.Instance.GetEquipSlotLevel(worn.WearIndex));
    }

    /// <summary>What rises and falls with the change, gems included: those of the worn piece go with it.</summary>
    public static string Changes(LocalSave.EquipOne worn, LocalSave.EquipOne next)
    {
        var (before, after) = (Gives(worn), Gives(next));
        return string.Join("   ", before.Keys.Union(after.Keys).Select(key => (Key: key, More: after.GetValueOrDefault(key) - before.GetValueOrDefault(key)))
            .Where(one => MathF.Abs(one.More) >= .01f)
            .Select(one => EquipLine.Colored($"{Tell("Attr_" + one.Key)} {(one.More > 0 ? "+" : "-")}{Goods_goods.Number(MathF.Abs(one.More))}{(one.Key.Contains('%') ? "%" : "")}", one.More > 0 ? EquipLine.Rises : EquipLine.Falls)));
    }

    static Dictionary<string, float> Gives(LocalSave.EquipOne piece)
    {
        var gems = Enumerable.Range(0, piece.OpenSoltNum).Where(socket => ClientNet.Common.ValueHelper.IS_VALID(piece.GemList[socket]))
            .SelectMany(socket => LocalModelManager.Instance.Gem_gem.GetAttributes((int)piece.GemList[socket], piece.Position)).Select(one => (Key: one.goodType, Amount: one.percent ? one.value / 100f : one.value));
        return EquipLine.Of(piece, piece.DItemData, false).Select(line => (line.Key, line.Amount)).Concat(gems).GroupBy(one => one.Key).ToDictionary(group => group.Key, group => group.Sum(one => one.Amount));
    }
}

/// <summary>One of two compared pieces.</summary>
public sealed class EquipInfoContentOne : Component
{
    /// <summary>Between the lines of its list, and around them.</summary>
    const float Gap = 4, Edge = 24, Rim = 10;
    /// <summary>In the dark of the list.</summary>
    const string Won = "93DA4E", Lost = "FF9C8F";

    public EquipOneCtrl equipctrl;
    public Text NameText, EquipDescText, Text_Strength;
    public Transform EquipAttrParent;
    public GameObject mWearFlag;
    public ButtonCtrl ApplyBtn;
    public RectTransform Ground;

    /// <summary>Room for the button.</summary>
    public float Foot { get => Ground.OffsetMin.Y - Rim; set => Ground.OffsetMin = Ground.OffsetMin with { Y = Rim + value }; }

    /// <summary>Tells how high its list is.</summary>
    /// <param name="isNext">It may take the rival's place: arrows tell where it gives less or more. What only one of both can do has its colour.</param>
    public float Init(LocalSave.EquipOne piece, DItem? item, LocalSave.EquipOne rival, bool isNext, bool showRandom)
    {
        equipctrl.Init(piece);
        equipctrl.SetButtonEnable(false);
        equipctrl.UpdateUpShow(0);
        NameText.Value = piece.NameOnlyString;
        mWearFlag.Active = piece.IsWear;
        Text_Strength.Value = Strength(piece, isNext ? rival : piece);
        for (int i = EquipAttrParent.ChildCount - 1; i >= 0; i--)
            if (EquipAttrParent.GetChild(i) is var old && old != EquipDescText.Transform) old.GameObject.DestroyNow();
        var worn = isNext ? EquipLine.Of(rival, rival.DItemData, false) : [];
        float height = 0;
        var lines = EquipLine.Of(piece, item, showRandom);
        foreach (var line in lines)
        {
            var one = CInstance<UIResourceCreator>.Instance.Get<EquipInfoAttributeOne>("UIPanel/CharUI/EquipInfoAttributeOne", EquipAttrParent);
            one.Init(line, line.Compare(lines, worn));
            height += one.RectTransform.SizeDelta.Y + Gap;
        }
        var others = Special(rival, rival.DItemData);
        EquipDescText.Value = string.Join('\n', Special(piece, item).Select(text => others.Contains(text) ? text : EquipLine.Colored(text, isNext ? Won : Lost)));
        EquipDescText.GameObject.Active = EquipDescText.Value != "";
        EquipDescText.Transform.SiblingIndex = -1;
        if (EquipDescText.GameObject.Active)
        {
            EquipDescText.RectTransform.SizeDelta = EquipDescText.RectTransform.SizeDelta with { Y = EquipDescText.PreferredHeight };
            height += EquipDescText.PreferredHeight + Gap;
        }
        for (int i = 0; i < piece.OpenSoltNum; i++)
        {
            var socket = CInstance<UIResourceCreator>.Instance.Get<EquipGemOne>("UIPanel/CharUI/equipgemone", EquipAttrParent);
            socket.RectTransform.SizeDelta = socket.RectTransform.SizeDelta with { X = ((RectTransform)EquipAttrParent).Rect.Width };
            socket.SetBtnCanClick(false);
            socket.Init(piece.GemList[i], LocalModelManager.Instance.Gem_gem.GetGemPos(piece.Position), i, false);
            height += socket.RectTransform.SizeDelta.Y + Gap;
        }
        var list = (RectTransform)EquipAttrParent;
        list.SizeDelta = list.SizeDelta with { Y = height };
        return height + Edge;
    }

    /// <summary>How strong it is, and why there is no arrow although it is stronger.</summary>
    public static string Strength(LocalSave.EquipOne piece, LocalSave.EquipOne rival)
    {
        int strength = LocalSave.GetStrength(piece), more = strength - LocalSave.GetStrength(rival);
        return $"{Tell("战斗力")} {strength}" + (more == 0 ? "" : EquipLine.Colored($" {more:+0;-0}", more > 0 ? EquipLine.Rises : EquipLine.Falls))
            + (more > 0 && LocalSave.Reservation(piece, rival) is { } why ? Tell(why) : "");
    }

    static List<string> Special(LocalSave.EquipOne piece, DItem? item) =>
        LocalModelManager.Instance.Equip_equip.GetEquipShowSkillAttributes(item!, piece).Prepend(piece.SpecialInfoString).Where(text => text != "").ToList();

    public void SetWear(Action? wear)
    {
        ApplyBtn.GameObject.Active = wear != null;
        ApplyBtn.onClick = wear;
    }
}
