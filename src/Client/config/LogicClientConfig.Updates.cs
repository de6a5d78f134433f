namespace ClientLogic;

// Cells that the server changes while the game runs.
public sealed partial class LogicClientConfig
{
    /// <summary>Changes one cell in place; what does not exist is left alone.</summary>
    public void UpdateTableData(string tableName, int RowIndex, string col_index_name, string col_value) => Later();
}
