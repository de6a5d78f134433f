/*
 * Shows the gems of the bag either to set one into a socket or to combine several, depending on
 * the type in the transfer. OnOpen reads the transfer and builds GemList, and the list callback
 * fills each row with the actions of that mode. Inlay and Compose send a request and leave;
 * MakeBetter goes on to the gem making window and stores a way back in the same transfer. OnShown
 * is told of both opening and closing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>The gems in the bag: one of them for a socket, or some to make a better one of.</summary>
[Window(Layer.eFrontEvent, Id = WindowID.WindowID_GemPanel, Mediator = NameConst.GemMediator, Template = "gemuipanel")]
public sealed class GemUICtrl : MediatorCtrlBase
{
    public Text Text_Title, Text_Empty;
    public ButtonCtrl Button_Close;
    public GemInfinity mInfinity;

    GemUIModuleProxy.Transfer? mTransfer;
    List<LocalSave.EquipOne> GemList = new();

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        Button_Close.onClick = Leave;
        mInfinity.updatecallback = (index, cell) => {
            // The transfer and its piece may be taken as present, because OnOpen leaves the list
            // empty when there is neither a piece nor the compose mode.
            if (mTransfer!.type == GemUIModuleProxy.OpenType.eCompose) cell.InitCompose(GemList[index], Compose);
            else cell.Init(GemList[index], mTransfer.one!.Position, Inlay, MakeBetter);
        };
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<GemUIModuleProxy.Transfer>();
        mTransfer?.onShown?.Invoke(true);
        // Sorted by colour, then by falling ID within a colour.
        GemList = mTransfer is not ({ one: not null } or { type: GemUIModuleProxy.OpenType.eCompose }) ? [] : Save.GetProps(EquipType.eGem, false).OrderBy(gem => gem.Type).ThenByDescending(gem => gem.EquipID).ToList();
        Text_Empty.GameObject.Active = GemList.Count == 0;
        mInfinity.Init(GemList.Count);
    }

    protected override void OnClose() => mTransfer?.onShown?.Invoke(false);

    /// <summary>Why there are none: nobody has any, or all are set.</summary>
    public static string Missing => Tell(Save.mEquip.GetWearEquips().Exists(one => Array.Exists(one.GemList.GetBuf(), gem => EquipGemOne.GemOf(gem) > 0)) ? "宝石都镶着" : "暂无宝石");

    /// <summary>The socket shows it when the server has set it.</summary>
    void Inlay(LocalSave.EquipOne gem)
    {
        var (one, bag) = (mTransfer!.one!, Save.mEquip.equipbag_box);
        // A worn piece is addressed by its wear index, one in the bag by its position there. A
        // negative position for the piece or the gem means it was not found: nothing is sent and
        // the window stays open.
        int place = one.IsWear ? one.WearIndex : bag.GetPosNum(one.ItemGUID), from = bag.GetPosNum(gem.ItemGUID);
        if (place < 0 || from < 0) return;
        Save.base_lg.Item_ItemSlotInset(one.IsWear ? ItemBox.Worn : ItemBox.Bag, place, mTransfer.SoltIdx, ItemBox.Bag, from);
        Leave();
    }

    /// <summary>On to the making of gems, which leads back to this socket.</summary>
    void MakeBetter(LocalSave.EquipOne gem)
    {
        // Changed in place, as GemComUICtrl reads the gem from the transfer to choose its first
        // recipe.
        var told = mTransfer!;
        (told.type, told.gem) = (GemUIModuleProxy.OpenType.eCompose, gem.EquipID);
        // Sets the type back before reopening; otherwise the window would come up for combining
        // instead of for the socket.
        told.onCloseback = () =>
        {
            told.type = GemUIModuleProxy.OpenType.eNormal;
            WindowUI.ShowWindow(WindowID.WindowID_GemPanel);
        };
        Leave();
        WindowUI.ShowWindow(WindowID.WindowID_GemComPanel);
    }

    void Compose(ItemCompound recipe)
    {
        Save.base_lg.Item_ItemCompound(recipe.MainItemID);
        Leave();
    }

    protected override void OnLanguageChange()
    {
        Text_Empty.Value = Missing;
        // The title follows the mode, so it depends on the transfer that OnOpen has read.
        Text_Title.Value = Tell(mTransfer?.type == GemUIModuleProxy.OpenType.eCompose ? "宝石合成" : "宝石镶嵌");
        mInfinity.Refresh();
    }
}

public sealed class GemInfinity : InfinityBase<GemOneCtrl>;

/// <summary>A gem of the bag, and what it would give in the piece.</summary>
public sealed class GemOneCtrl : Component
{

    public GemComOneCtrl mGem;
    public Text Text_Name, Text_Attr, Button_Text;
    public ButtonCtrl Com_Button, Make_Button;

    static ItemCompound? Recipe(LocalSave.EquipOne gem) => LocalModelManager.Instance.ItemCompound.GetValueByMatID(gem.EquipID);
    /// <summary>
    /// Needs a recipe with a positive amount, enough gems and the Forge level. With 3 required, a
    /// stack of 3 will do and a stack of 2 will not; a gem without a recipe is refused.
    /// </summary>
    static bool CanMake(LocalSave.EquipOne gem) => Recipe(gem) is { MaterialNum: > 0 } recipe && gem.Count >= recipe.MaterialNum
        && LocalSave.Instance.GetBuildData(Building.Forge).Level >= recipe.LockBuildLv;

    /// <summary>A gem for something better: how many there are of how many.</summary>
    public void InitCompose(LocalSave.EquipOne gem, Action<ItemCompound> make)
    {
        var recipe = Recipe(gem);
        mGem.Init(gem.EquipID, gem.Count);
        Text_Name.Value = gem.NameString;
        Text_Attr.Value = recipe == null ? "" : $"{gem.Count}/{recipe.MaterialNum}";
        Button_Text.Value = Tell("合成");
        Make_Button.GameObject.Active = false;
        Com_Button.SetEnable(CanMake(gem), Tell("材料不足"));
        // The recipe may be null here; the click relies on CanMake having disabled the button in
        // that case.
        Com_Button.onClick = () => make(recipe!);
    }

    public void Init(LocalSave.EquipOne gem, int position, Action<LocalSave.EquipOne> inlay, Action<LocalSave.EquipOne> better)
    {
        Button_Text.Value = Tell("镶嵌");
        // Rows are reused, so both ways of filling one set the state of both buttons, or a row
        // would keep that of its last gem.
        Com_Button.SetEnable(true);
        Make_Button.GameObject.Active = CanMake(gem);
        Make_Button.onClick = () => better(gem);
        var gems = LocalModelManager.Instance.Gem_gem;
        mGem.Init(gem.EquipID, gem.Count);
        Text_Name.Value = gem.NameString;
        // Shows what the gem gives in a piece of this position, one attribute to a line, or a
        // general text when it gives nothing there.
        Text_Attr.Value = string.Join('\n', gems.GetGemAttributes(gem.EquipID, gems.GetGemPos(position), true).DefaultIfEmpty(Tell("可镶嵌宝石")));
        Com_Button.onClick = () => inlay(gem);
    }
}
