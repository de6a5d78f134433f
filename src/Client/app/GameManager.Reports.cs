using System.Collections.Generic;
using Com.Config;

namespace Com.Manager;

// What the main web server hears about this machine, and what a publisher's login may tell.
public sealed partial class GameManager
{
    /// <summary>Sends a report; nobody waits for it.</summary>
    public static void PostUpdateInfo(string updateFlag, string failureDes) =>
        WebRequest.Post(ServerConfig.Question("Device", "collectDeviceInfo"), new Dictionary<string, string>
        {
            ["platformID"] = GameConfig.PLATFORM_ID, ["deviceID"] = AssetsPath.ReportID, ["deviceName"] = Device.Name,
            ["deviceModel"] = Device.Model, ["operatingSystem"] = Device.System, ["graphicsDeviceName"] = Device.Graphics,
            ["systemMemorySize"] = $"{Device.Memory}", ["updateFlag"] = updateFlag, ["curVersion"] = ServerConfig.LocalResVersion,
            ["failureDes"] = failureDes, ["runPlatform"] = $"{AssetsPath.RunPlatform}",
        }, ServerConfig.HttpRequestTimeout);

    public void ReportMessage(string mainMessage, string error)
    {
        if (mainMessage != "") PostUpdateInfo(mainMessage, error);
    }

    // ---- called by name

    public void OnLoginResult(string result)
    {
        Sdk.SdkManager.Instance.SetIsLoginSuccess(true);
        Sdk.SdkManager.Instance.SetSdkUID(result);
    }

    public void OnGetUUID(string uuid) => Sdk.SdkManager.Instance.SetUUID(uuid);

    public void OnSdkResult(string result)
    {
        Debug.LogWarning("OnSdkResult");        // the text may hold a login
        Sdk.SdkManager.Instance.CallGameFunc(result);
    }

    public void OnSmsResult(string result) => Debug.LogWarning("OnSmsResult");
    public void OnVeritySmsResult(string result) { }
    public void OnInputResult(string result) { }
    public void OnAppQuit(string result) => Application.Quit();
}
