using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>The gems in the bag, one of them for a socket.</summary>
[Window(Layer.eFrontEvent, Id = WindowID.WindowID_GemPanel, Mediator = "GemMediator", Template = "gemuipanel")]
public sealed class GemUICtrl : MediatorCtrlBase
{
    const int Worn = 1, Bag = 2;

    public Text Text_Empty;
    public ButtonCtrl Button_Close;
    public GemInfinity mInfinity;

    GemUIModuleProxy.Transfer? mTransfer;
    List<LocalSave.EquipOne> GemList = new();

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        Button_Close.onClick = Close_;
        mInfinity.updatecallback = (index, cell) => cell.Init(GemList[index], mTransfer!.one!.Position, Inlay);
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<GemUIModuleProxy.Transfer>();
        GemList = mTransfer?.one == null ? [] : Save.GetProps(EquipType.eGem, false).OrderBy(gem => gem.Type).ThenByDescending(gem => gem.EquipID).ToList();
        Text_Empty.GameObject.Active = GemList.Count == 0;
        mInfinity.Init(GemList.Count);
    }

    /// <summary>The socket shows it when the server has set it.</summary>
    void Inlay(LocalSave.EquipOne gem)
    {
        var (one, bag) = (mTransfer!.one!, Save.mEquip.equipbag_box);
        int place = one.IsWear ? one.WearIndex : bag.GetPosNum(one.ItemGUID), from = bag.GetPosNum(gem.ItemGUID);
        if (place < 0 || from < 0) return;
        Save.base_lg.Item_ItemSlotInset(one.IsWear ? Worn : Bag, place, mTransfer.SoltIdx, Bag, from);
        Close_();
    }

    static void Close_() => WindowUI.CloseWindow(WindowID.WindowID_GemPanel);

    protected override void OnLanguageChange()
    {
        mInfinity.Refresh();
    }
}

public sealed class GemInfinity : InfinityBase<GemOneCtrl>;

/// <summary>A gem of the bag, and what it would give in the piece.</summary>
public sealed class GemOneCtrl : Component
{
    public GemComOneCtrl mGem;
    public Text Text_Name, Text_Attr;
    public ButtonCtrl Com_Button;

    public void Init(LocalSave.EquipOne gem, int position, Action<LocalSave.EquipOne> inlay)
    {
        var gems = LocalModelManager.Instance.Gem_gem;
        mGem.Init(gem.EquipID, gem.Count);
        Text_Name.Value = gem.NameString;
        Text_Attr.Value = string.Join('\n', gems.GetGemAttributes(gem.EquipID, gems.GetGemPos(position), true));
        Com_Button.onClick = () => inlay(gem);
    }
}
