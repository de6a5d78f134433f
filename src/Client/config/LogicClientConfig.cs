/*
 * Holds the config tables in one registry and reads each file only when its table is first asked
 * for. AddSourceTable stores raw bytes under the hash of the name; GetTable looks for a finished
 * table, then has the source make one and stores it by name and by hash. Rows of the UI and shop
 * tables get their own indexes on first use, and these are not rebuilt when tables change later.
 * The text pool stands apart: TryAddStringData gives out its keys and GetString resolves them.
 */
using System.Collections.Generic;
using ClientLogic.Common.ConfigBase;
using ClientNet.Common;

namespace ClientLogic;

#nullable disable

/// <summary>Every config table by name, and the pool of texts that their cells point into.</summary>
public sealed partial class LogicClientConfig
{
    /// <summary>
    /// This word stands for "no text": it is the first entry of a pool that was empty, and
    /// GetTableDBCKey passes over it as a key.
    /// </summary>
    public const string EMPTY_STRING = "null";

    public static LogicClientConfig Instance { get; set; } = new();

    Dictionary<int, string> m_StringDataEx = new();
    readonly Dictionary<int, SourceTable> m_SourceTableCollection = new();
    readonly Dictionary<string, ConfigTable> tableCollection = new();
    readonly Dictionary<int, ConfigTable> tableCollectionIntKey = new();

    Dictionary<string, RowData> m_UIResConfList;
    Dictionary<int, RowData> m_ShopConfList;
    Dictionary<int, List<RowData>> m_RandShopConfList;

    /// <summary>Starts over with an empty registry; who holds the old one keeps it.</summary>
    public static void CleanUp() => Instance = new();

    /// <summary>
    /// The live dictionary, not a copy. SetStringDataEx likewise keeps the caller's own map, so
    /// ClearTempData empties that map too.
    /// </summary>
    public Dictionary<int, string> StringDataEx => m_StringDataEx;
    public void SetStringDataEx(Dictionary<int, string> map) => m_StringDataEx = map;
    public void ClearTempData() => m_StringDataEx.Clear();
    public string GetString(int key) => m_StringDataEx.GetValueOrDefault(key);

    /// <summary>
    /// Texts and table names are both hashed here, so a hash made in another way finds nothing in
    /// the pool or among the tables.
    /// </summary>
    public static int LocalStringConvert(string text) => (int)EncryptAPI.CRC(text);

    /// <summary>The pool's key of a text, 0 for none. Texts whose hashes meet take the next free keys.</summary>
    public int TryAddStringData(string text)
    {
        if (text == null) return 0;
        if (m_StringDataEx.Count == 0) m_StringDataEx.Add(LocalStringConvert(EMPTY_STRING), EMPTY_STRING);
        int key = LocalStringConvert(text);
        // If a text hashes to 5, and 5 holds another text while 6 is free, it gets 6; asking again
        // passes 5 and finds itself at 6. The key therefore depends on the order of adding, and
        // must be kept rather than computed anew.
        for (; ; key++)
        {
            // 0 is the answer for a null text, so no real text may have it.
            if (key == 0) continue;
            if (!m_StringDataEx.TryGetValue(key, out string known)) m_StringDataEx.Add(key, text);
            else if (known != text) continue;
            return key;
        }
    }

    /// <summary>Keeps a table's file until the table is asked for; the first file of a name counts.</summary>
    public void AddSourceTable(string name, byte[] data) =>
        m_SourceTableCollection.TryAdd(LocalStringConvert(name), new SourceTable { m_TableName = name, m_SourceData = data });

    public SourceTable GetSourceTable(string name) => GetSourceTable(LocalStringConvert(name));
    public SourceTable GetSourceTable(int hash) => m_SourceTableCollection.GetValueOrDefault(hash);
    public void ConvertSourceTable(string name) => GetSourceTable(name)?.GetDataObject();
    public void ConvertSourceTable(int hash) => GetSourceTable(hash)?.GetDataObject();

    /// <summary>A table, read from its file the first time; nothing when there is none or it cannot be read.</summary>
    public ConfigTable GetTable(string name) => tableCollection.TryGetValue(name, out var table) ? table : GetTable(LocalStringConvert(name));

    public ConfigTable GetTable(int hash)
    {
        if (tableCollectionIntKey.TryGetValue(hash, out var table)) return table;
        if (GetSourceTable(hash) is not { } source) return null;
        table = source.GetDataObject() as ConfigTable;
        // Both indexes are filled together so that either kind of lookup finds the table. A null
        // result is stored as well, and the source is then not asked again.
        tableCollectionIntKey[hash] = tableCollection[source.m_TableName] = table;
        return table;
    }

    public void AddTable(ConfigTable table)
    {
        // The hash index changes only when the name was new, so both indexes keep the first table.
        if (table != null && tableCollection.TryAdd(table.name, table)) tableCollectionIntKey[LocalStringConvert(table.name)] = table;
    }

    public void RemoveTable(string name)
    {
        int hash = LocalStringConvert(name);
        tableCollection.Remove(name);
        tableCollectionIntKey.Remove(hash);
        // The source has to go too, or the next GetTable would build the table again from it.
        m_SourceTableCollection.Remove(hash);
    }

    public RowData GetRow(string tableName, int key) => GetTable(tableName)?.GetRow(key);
    /// <summary>
    /// Lists only the names already read or added, not sources still waiting. It is a live view: a
    /// GetTable that stores a new table breaks a running enumeration.
    /// </summary>
    public ICollection<string> GetTableNames() => tableCollection.Keys;

    /// <summary>The keys of a table's sets: text to number.</summary>
    public Dictionary<string, int> GetTableDBCKey(string tableName)
    {
        Dictionary<string, int> keys = null;
        foreach (var row in GetTable(tableName)?.AllData ?? [])
            foreach (object cell in row.objectValues ?? [])
                foreach (var e in cell as DBCKeyValue[] ?? [])
                {
                    // Created at the first set element, so null means that the table has no sets,
                    // while an empty map means that their elements have no usable keys. The first
                    // number of a repeated key stays.
                    keys ??= new();
                    if (e.KeyStr is { } key && key != EMPTY_STRING) keys.TryAdd(key, e.KeyInt);
                }
        return keys;
    }

    public ConfigTable GetUIResTB() => GetTable("UIRes");

    /// <summary>The row of a window's template by its name.</summary>
    public RowData GetUIResConf(string ui_res_name)
    {
        if (m_UIResConfList == null)
        {
            // Stored even when the table is missing, so the search is not repeated. Of several
            // rows with one name the last wins.
            m_UIResConfList = new();
            foreach (var row in GetUIResTB()?.AllData ?? [])
                if (row.GetString("Name") is { } name) m_UIResConfList[name] = row;
        }
        return m_UIResConfList.GetValueOrDefault(ui_res_name);
    }

    public RowData GetShopConf(int shop_id)
    {
        LoadShop();
        return m_ShopConfList.GetValueOrDefault(shop_id);
    }

    public List<RowData> GetRandShopConf(byte shop_type)
    {
        LoadShop();
        return m_RandShopConfList.GetValueOrDefault(shop_type);
    }

    public RowData GetFirstRandShopConf(byte shop_type) => GetRandShopConf(shop_type) is { Count: > 0 } rows ? rows[0] : null;

    void LoadShop()
    {
        // This one field tells whether both shop indexes are built; they must be set together.
        if (m_ShopConfList != null) return;
        m_ShopConfList = new();
        m_RandShopConfList = new();
        foreach (var row in GetTable("Shop")?.AllData ?? [])
        {
            int id = row.GetInt("ID", -1), type = row.GetInt("ShopType", -1);
            if (id == -1) continue;
            // For a repeated ID the first row answers GetShopConf, yet each such row still joins
            // the list of its type. Type -1 is a group that the byte argument of GetRandShopConf
            // cannot reach.
            m_ShopConfList.TryAdd(id, row);
            if (!m_RandShopConfList.TryGetValue(type, out var rows)) m_RandShopConfList[type] = rows = new();
            rows.Add(row);
        }
    }
}
