using System;

namespace Sdk;

/// <summary>The way to a publisher's login and device services. This platform has none: calls do nothing, and questions get the empty answer.</summary>
public sealed class SdkManager : CInstance<SdkManager>
{
    bool m_IsLoginSuccess;

    /// <summary>Hears results, when a script has registered for them.</summary>
    public Action<string>? m_CallBackFunc { get; set; }
    public string UUID { get; private set; } = "";

    public void Init() => m_IsLoginSuccess = false;

    /// <summary>Whether the player may log in at the game's server.</summary>
    public bool IsLoginSuccess() => m_IsLoginSuccess;
    public void SetIsLoginSuccess(bool is_res) => m_IsLoginSuccess = is_res;
    public void SetUUID(string uid) => UUID = uid;
    public void CallGameFunc(string func_data) => m_CallBackFunc?.Invoke(func_data);

    public void Login() { }
    public void ReLogin() { }
    public void SetCharGUID(string char_guid) { }
    public void SetServerID(string server_id) { }
    public void SetSdkUID(string uid) { }

    /// <summary>Empty: the client makes an id of its own.</summary>
    public string GetDeviceUniqueID() => "";
    public string GetSdkUID() => "";
    public string GetCurrentChanelID() => "";
    public string GetGetNetInfo() => "";
    public string GetGameID() => "";
    public string GetGameChannel() => "";
}
