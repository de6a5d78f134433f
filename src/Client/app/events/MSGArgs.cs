using Common;

/// <summary>The base of what pooled messages carry; each clears its own fields.</summary>
public class MSGArgs : IPoolObject
{
    int argsType;
    bool free;

    public int ArgsType => argsType;
    public bool Free => free;
    public void SetArgsType(int type) => argsType = type;

    public virtual void Spwan() => free = false;

    public virtual void Recycle()
    {
        Clear();
        free = true;
    }

    public virtual void Release()
    {
        Clear();
        free = true;
    }

    public virtual void SetActive(bool isactive) { }
    public virtual void Clear() { }
}

/// <summary>A map is entered or left.</summary>
public sealed class ArgsSceneLoad : MSGArgs
{
    public enum SCENE_LOAD_STATE { ENTER, EXIT }

    public SCENE_LOAD_STATE State { get; private set; }
    public void SetData(SCENE_LOAD_STATE state) => State = state;
}
