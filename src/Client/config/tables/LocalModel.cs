using System;
using System.Collections.Generic;
using ClientLogic;

namespace TableTool;

#nullable disable

/// <summary>A table's rows, in table order and by key. The key is the first column unless the model says otherwise.</summary>
public abstract class LocalModel<T, Key> where T : LocalBean, new()
{
    protected readonly List<T> BeanList = new();
    protected readonly Dictionary<Key, T> BeanMap = new();
    protected readonly List<Key> BeanKeyList = new();

    protected LocalModel()
    {
        try { GetBeanList(); }
        catch (Exception e) { Debug.LogWarning($"Table:{Filename},Exception:{e}"); }
        ArrangeBeans();
        LocalModelManager.Instance.RegisterConfig(Filename, Reload);
    }

    /// <summary>The table's name in the registry.</summary>
    public virtual string Filename => Columns.Of(typeof(T)).Table;

    /// <summary>Every row, always the same list object.</summary>
    public List<T> GetAllBeans() => BeanList;
    public Dictionary<Key, T> GetBeanDic() => BeanMap;
    public List<Key> GetBeanKeyList() => BeanKeyList;

    /// <summary>The row of a key, nothing when there is none. Of rows that share a key the last one counts.</summary>
    public T GetBeanById(Key key) => key != null && BeanMap.TryGetValue(key, out var row) ? row : null;

    public T CreateBean() => new();

    /// <summary>Reads the rows anew into the same list.</summary>
    public virtual List<T> GetBeanList()
    {
        var table = LogicClientConfig.Instance.GetTable(Filename);
        if (table == null)
        {
            Debug.LogWarning("table is missing:" + Filename);
            return BeanList;
        }
        BeanList.Clear();
        var columns = Columns.Of(typeof(T)).List;
        var slots = columns.ConvertAll(c => c.Slots(table));
        foreach (var data in table.AllData)
        {
            var row = new T();
            for (int i = 0; i < columns.Count; i++) columns[i].Fill(row, data, slots[i]);
            row.OnRead();
            BeanList.Add(row);
        }
        return BeanList;
    }

    protected virtual Key GetBeanKey(T row) => (Key)Columns.Of(typeof(T)).Key.GetValue(row);

    void ArrangeBeans()
    {
        foreach (var row in BeanList)
        {
            var key = GetBeanKey(row);
            if (key == null)
            {
                Debug.LogWarning($"beanKey is null Filename:{Filename},Type:{typeof(T).Name}");
                continue;
            }
            BeanMap[key] = row;
            BeanKeyList.Add(key);
        }
    }

    void Reload()
    {
        GetBeanList();
        BeanMap.Clear();
        BeanKeyList.Clear();
        ArrangeBeans();
        Forget();
    }

    /// <summary>Drops what was worked out from the old rows.</summary>
    protected virtual void Forget() { }
}

/// <summary>Base of every row: its public fields are the table's columns, properties are built from them.</summary>
public abstract partial class LocalBean
{
    /// <summary>Runs once the columns are filled.</summary>
    public virtual void OnRead() { }

    /// <summary>Another row with the same columns, and what is worked out from them.</summary>
    public LocalBean Copy()
    {
        var copy = (LocalBean)Activator.CreateInstance(GetType())!;
        foreach (var column in Columns.Of(GetType()).List) column.Field.SetValue(copy, column.Field.GetValue(this));
        copy.OnRead();
        return copy;
    }
}
