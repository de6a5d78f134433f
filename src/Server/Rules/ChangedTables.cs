using System.Collections.Generic;
using System.IO;
using System.Linq;
using ClientLogic;
using ClientLogic.NetPacket;
using TableTool;

namespace Server;

/// <summary>Client and server have the same tables, but for what this server wants otherwise: the lines of changes.txt, "TABLE ROW COLUMN VALUE".</summary>
static class ChangedTables
{
    public sealed record Cell(string Table, int Row, string Column, string Value);

    /// <summary>Changes the server's own tables, and answers what players have to be told.</summary>
    public static List<Cell> Read(Settings settings, Journal journal)
    {
        var cells = new List<Cell>();
        string file = Path.Combine(settings.Data, "changes.txt");
        foreach (string line in File.Exists(file) ? File.ReadAllLines(file) : [])
        {
            if (line.StartsWith('#') || line.Trim() == "") continue;
            if (line.Trim().Split(' ', 4) is [var table, var key, var column, var value] && int.TryParse(key, out int row)
                && LogicClientConfig.Instance.UpdateTableData(table, row, column, value)) cells.Add(new(table, row, column, value));
            else journal.Write($"changes.txt: {line}: there is no such cell, or it cannot hold that");
        }
        foreach (string table in cells.Select(cell => cell.Table).Distinct()) LocalModelManager.Instance.ReloadConfig(table);
        return cells;
    }

    /// <summary>Asked at each login.</summary>
    [On(Cmd.CMD_LOAD_DBC_CONFIG_DATA)]
    static void Tell(Player player, Request _)
    {
        foreach (var cell in player.World.Changes)
            player.Tell<LuaPDDBCConfigDataInfoSC>(PacketId.PE_DBC_CONFIG_DATA_INFO_LIST_SC, body =>
            {
                var info = new LuaDBCConfigDataInfo { RowIndex = cell.Row };
                info.ClientDBCID.SetString(cell.Table);
                info.ColIndex.SetString(cell.Column);
                info.ClientValue.SetString(cell.Value);
                body.LastUpdateTime = player.Now;
                body.InfoList.Add(info);
            });
    }
}
