using System.Collections.Generic;

public enum DEVICE_LEVEL { Low, Medium, High, Highest, Default }

/// <summary>What the machine can do.</summary>
public sealed class DeviceSettings : Common.Singleton<DeviceSettings>
{
    const int Android = 11;

    public DEVICE_LEVEL DeviceLevel = Classify(AssetsPath.RunPlatform, Device.Processors, Device.Frequency, Device.Memory);

    public string GraphicsDeviceName => Device.Graphics;
    public int ProcessorCount => Device.Processors;
    public int ProcessorFrequency => Device.Frequency;
    public int SystemMemorySize => Device.Memory;
    public int GetFrameRate() => 60;

    /// <summary>Frequency in MHz, memory in MB.</summary>
    public static DEVICE_LEVEL Classify(int platform, int processors, int frequency, int memory)
    {
        int power = processors * frequency;
        if (platform != Android) return DEVICE_LEVEL.High;
        if (processors <= 4 && power <= 8999 && memory <= 2048 && frequency < 2000) return DEVICE_LEVEL.Low;
        if (power is >= 9001 and <= 17999 && processors >= 4 && memory > 2048) return DEVICE_LEVEL.Medium;
        if (power >= 18000 && processors >= 6 && memory > 3072 && frequency > 2000) return DEVICE_LEVEL.High;
        if (memory <= 1024 || processors < 4) return DEVICE_LEVEL.Low;
        return power > 18000 || memory > 4096 && processors >= 8 && frequency > 2000 ? DEVICE_LEVEL.High : DEVICE_LEVEL.Medium;
    }
}

/// <summary>Keeps the text of the latest error, once the start is over.</summary>
public sealed class ErrorLog : Component
{
    public string message = "";

    protected override void Start() => StartRoutine(Listen());

    IEnumerator<Wait> Listen()
    {
        yield return Wait.Seconds(5.5f);
        Engine.Log.Written += MyLogCallback;
    }

    protected override void OnDisable() => Engine.Log.Written -= MyLogCallback;

    void MyLogCallback(LogKind type, string condition, string stackTrace)
    {
        if (type == LogKind.Warning) return;
        message = type == LogKind.Log ? "" : $"      receive an {(type == LogKind.Assert ? "assert" : type)} log,condition={condition},stackTrace={stackTrace}";
    }
}
