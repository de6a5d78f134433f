using System.Collections.Generic;

public interface ILocalConfig
{
    void Load();
    object[]? GetInstanceData(int id);
    ILocalConfig GetInstance();
    void SetFlag(string s);
    void Init();
}

/// <summary>A configuration of a class of its own: one object, made and loaded on first use.</summary>
public abstract class CLocalConfig<T> : ILocalConfig where T : CLocalConfig<T>, new()
{
    static T? _instance;
    protected string flag = "";

    public static T Instance
    {
        get
        {
            if (_instance != null) return _instance;
            _instance = new T();
            _instance.Load();
            _instance.Init();
            return _instance;
        }
    }

    public static void Destrory() => _instance = null;

    public ILocalConfig GetInstance() => Instance;
    public void SetFlag(string s) => flag = s;
    public object[]? GetInstanceData(int id) => GetDataObject(id);
    public virtual object[]? GetDataObject(int id) => null;
    public virtual void Load() => Debug.LogWarning("NotImplementedException:" + GetType().Name);
    public virtual void Init() { }
}

/// <summary>The system's messages by number. Whoever has some fills them in.</summary>
public sealed class SysMessageConfig : CLocalConfig<SysMessageConfig>
{
    public readonly Dictionary<int, SysMessageData> mDatas = new();

    public override void Load() { }
}

public sealed class SysMessageData
{
    public int id, messageID, soundID, StyleID;

    /// <summary>False when the line has too few cells.</summary>
    public bool ReadLine(string[] line)
    {
        if (line.Length < 4) return false;
        id = Utility.Convert.ToInt(line[0]);
        messageID = Utility.Convert.ToInt(line[1]);
        soundID = Utility.Convert.ToInt(line[2]);
        StyleID = Utility.Convert.ToInt(line[3]);
        return true;
    }
}
