using System.Collections.Generic;
using System.Linq;
using TableTool;

public sealed class EquipCombineUpProxy(EquipCombineUpProxy.Transfer data) : Proxy(nameof(EquipCombineUpProxy), data)
{
    public sealed class Transfer
    {
        public LocalSave.EquipOne equip, before;
        /// <summary>What it ate, and the gems that sat in there.</summary>
        public int[] spares = [];
        public List<uint> gems = new();
    }
}

/// <summary>Celebrates a finer piece: the old ones become one, and its lines tell what it gives now.</summary>
[Window(Layer.eFront2)]
public sealed class EquipCombineUpUICtrl : MediatorCtrlBase
{
    const float Shakes = 1, Joins = .7f, Step = .3f, Apart = 200;

    public Text Text_Name, Text_Quality;
    /// <summary>A gift that it did not have before.</summary>
    public Text Text_Skill;
    public CanvasGroup successparent;
    /// <summary>The old piece, one that it ate, and a third.</summary>
    public List<EquipOneCtrl> iconparent;
    public EquipOneCtrl afterparent;
    public GameObject effect_rotate;
    public List<EquipCombineAttCtrl> attparent;
    public TapToCloseCtrl mCloseCtrl;

    Tween? show;
    EquipCombineUpProxy.Transfer? mTransfer;

    protected override void OnInit() => mCloseCtrl.OnClose = Leave;

    protected override void OnOpen()
    {
        mTransfer = Argument<EquipCombineUpProxy.Transfer>();
        if (mTransfer is not { } told) return;
        Text_Name.Value = told.equip.NameOnlyString;
        Text_Quality.Value = told.equip.QualityString;
        Text_Name.Color = Text_Quality.Color = told.equip.qualityColor;
        var gifts = LocalModelManager.Instance.Equip_equip;
        string gift = string.Join("\n", gifts.GetEquipShowAddAttributes(told.equip).Except(gifts.GetEquipShowAddAttributes(told.before)));
        Text_Skill.Value = gift == "" ? "" : $"{Tell("equip_combine_unlock_newatt")}{Tell("：")}{gift}";
        afterparent.Init(told.equip);
        afterparent.SetButtonEnable(false);
        afterparent.GameObject.Active = effect_rotate.Active = false;
        successparent.Alpha = 0;
        mCloseCtrl.Show(false);
        var lines = Lines(told.before, told.equip);
        for (int i = 0; i < attparent.Count; i++)
        {
            attparent[i].GameObject.Active = i < lines.Count;
            if (i < lines.Count) attparent[i].UpdateUI(lines[i]);
            attparent[i].Transform.LocalScale = Vector3.Zero;
        }

        var joining = new Tween();
        for (int i = 0; i < iconparent.Count; i++)
        {
            var icon = iconparent[i];
            icon.GameObject.Active = i <= told.spares.Length;
            if (i <= told.spares.Length) icon.Init(i == 0 ? told.before : LocalSave.GetNewEquipByID(told.spares[i - 1], 1)!);
            icon.SetButtonEnable(false);
            icon.Transform.LocalPosition = new(i == 0 ? -Apart : i == 1 ? Apart : 0, i == 2 ? Apart : 0, 0);
            icon.Transform.ShakeRotation(5, Shakes).Real();
            joining.With(icon.Transform.LocalMoveTo(default, Joins).Ease(Ease.InBack));
        }
        show = new Tween().Wait(Shakes).Then(joining).Call(Reveal).Real();
    }

    void Reveal()
    {
        SoundManager.PlayUI(1060013);
        foreach (var icon in iconparent) icon.GameObject.Active = false;
        afterparent.GameObject.Active = effect_rotate.Active = true;
        afterparent.Transform.LocalScale = new(.3f);
        show = afterparent.Transform.ScaleTo(new(1.9f), Step).Ease(Ease.OutBack).Then(successparent.FadeTo(1, Step));
        foreach (var line in attparent) if (line.GameObject.Active) show.Then(line.Transform.ScaleTo(Vector3.One, Step).Ease(Ease.OutBack));
        show.Call(() => mCloseCtrl.Show(true)).Real();
    }

    static List<(string Name, string Before, string After)> Lines(LocalSave.EquipOne before, LocalSave.EquipOne after)
    {
        var lines = new List<(string, string, string)> { (Tell("EquipUI_MaxLevel"), before.CurrentMaxLevel.ToString(), after.CurrentMaxLevel.ToString()) };
        for (int i = 0; i < before.data?.Attributes?.Length && i < after.data?.Attributes?.Length; i++)
            lines.Add((after.GetAttName(i), before.GetCurrentAttributeString(i), after.GetCurrentAttributeString(i)));
        return lines;
    }

    /// <summary>What sat in the eaten pieces has come back.</summary>
    protected override void OnClose()
    {
        show?.Kill();
        if (mTransfer is { gems.Count: > 0 } told) WindowUI.ShowRewardSimple(told.gems.ConvertAll(gem => new Drop_DropModel.DropData(PropType.eEquip, (int)gem, 1)));
    }
}

/// <summary>One line of what has changed.</summary>
public sealed class EquipCombineAttCtrl : Component
{
    public Text Text_Name, Text_Before, Text_After;

    public void UpdateUI((string Name, string Before, string After) line) => (Text_Name.Value, Text_Before.Value, Text_After.Value) = line;
}
