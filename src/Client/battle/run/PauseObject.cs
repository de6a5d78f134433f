using System.Collections.Generic;
using System.Globalization;

/// <summary>The base of what a battle steps and pauses beside its entities: bullets, pick-ups, goods, body masks, the camera.</summary>
public abstract class PauseObject : Component
{
    /// <summary>Its id in the step list.</summary>
    public uint ObjID { get; set; }

    /// <summary>Texts that the room or the weapon hands over, such as "hp:10".</summary>
    public string[]? Args { get; private set; }
    readonly Dictionary<string, int> DicArgsInt = new();
    readonly Dictionary<string, float> DicArgsFloat = new();
    readonly Dictionary<string, string> DicArgsStr = new();

    protected virtual void OnAwake() { }
    public virtual void RecordLastPos() { }
    protected virtual void UpdateProcess(float m_fInterpolation) { }
    protected virtual void ServerUpdateProcess() { }

    public void InitAwake() => OnAwake();

    /// <summary>Of a key given twice the first value counts.</summary>
    public void SetArgs(string[]? args)
    {
        Args = args;
        if (args == null) return;
        foreach (string arg in args)
        {
            string[] parts = arg.Split(':');
            if (parts.Length < 2) continue;
            if (int.TryParse(parts[1], CultureInfo.InvariantCulture, out int whole)) DicArgsInt.TryAdd(parts[0], whole);
            else if (float.TryParse(parts[1], CultureInfo.InvariantCulture, out float number)) DicArgsFloat.TryAdd(parts[0], number);
            else DicArgsStr.TryAdd(parts[0], parts[1]);
        }
    }

    public int GetInputParamInt(string key, int define_val) => DicArgsInt.GetValueOrDefault(key, define_val);
    public float GetInputParamFloat(string key, float define_val) =>
        DicArgsFloat.TryGetValue(key, out float value) ? value : DicArgsInt.TryGetValue(key, out int whole) ? whole : define_val;
    public string GetInputParamStr(string key, string define_val) => DicArgsStr.GetValueOrDefault(key, define_val);
    public string GetInputParamStr(int index, string define_val) => Args != null && index < Args.Length ? Args[index] : define_val;

    /// <summary>One logic step of the battle.</summary>
    public void ServerUpdate()
    {
        if (!GameLogic.Paused) ServerUpdateProcess();
    }
    /// <summary>One frame of the picture.</summary>
    public void RenderUpdate(float m_fInterpolation)
    {
        if (!GameLogic.Paused) UpdateProcess(m_fInterpolation);
    }
}
