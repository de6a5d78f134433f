using System;
using System.IO;
using ClientLogic;
using ClientLogic.Data;
using ClientLogic.GameCommon;
using ClientLogic.Logic;

/// <summary>The player's data with the game's own tables, and item boxes that the test fills as the server would.</summary>
sealed class SaveFixture : IDisposable
{
    readonly OtherTables tables = new(GameTables.Registry);
    public readonly Errors Errors = new();
    readonly string folder = Directory.CreateTempSubdirectory("player").FullName;
    ulong guid = 100;

    public static LocalSave Save => LocalSave.Instance;
    public readonly ItemLogic Items = LogicClient.GetSingleton().GetLogicBox().GetLogic<ItemLogic>(ItemLogic.GetLogicType());

    public SaveFixture()
    {
        Host.Start(typeof(GameLogic).Assembly, Stage.Content, folder);
        new GameObject("Hold").AddComponent<HoldManager>();
        LogicClient.GetSingleton().OnLeaveScene(1);
        Save.GetGameRunData().CleanUp();
        Save.Init_equiplist();
    }

    public void Dispose()
    {
        Save.InitPreRewardData(new(1));
        LogicClient.GetSingleton().OnLeaveScene(1);
        Save.Init_equiplist();
        Host.Reset();
        Directory.Delete(folder, true);
        tables.Dispose();
        Errors.Dispose();
    }

    /// <summary>Lays an item into a slot and answers its id.</summary>
    public string Put(ITEM_BOX_TYPE box, int slot, int id, int count = 1, int sockets = 0)
    {
        var item = new DItem { ItemGUID = ++guid, ItemID = (uint)id, StackCount = count };
        item.ItemSlots.OpenSlotNum = sockets;
        Items.GetItemBox((int)box)!.Update(slot, item);
        return guid.ToString();
    }
}
