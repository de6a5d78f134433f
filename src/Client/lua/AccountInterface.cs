using System.Collections.Generic;
using System.Net;
using System.Net.Sockets;
using ClientLogic;

namespace LuaInterfaces;

/// <summary>The account and the chosen server, as the login's scripts set them.</summary>
public static class AccountInterface
{
    const string Secret = "Account_Secret", UserName = "Account_UserName", Password = "Account_UserPassword", IP = "Account_LastLoginIP", Port = "Account_LastLoginPort",
        Server = "Account_LastServerID";

    public static string GetServerID() => Preferences.Get(Server, "0");
    public static string GetUserName() => Preferences.Get(UserName, "");
    public static int GetRunPlatform() => AssetsPath.RunPlatform;
    public static bool IsConnectNet() => LogicClient.GetSingleton().GetMainPlayer().GetIsConnected();
    public static bool IsNeedConnectNet() => LocalSave.Instance.IsCanShowNetDoing;

    public static string GetPassWord()
    {
        // older versions left it readable
        if (Preferences.Has(Password))
        {
            PlayerPrefsEncrypt.SetString(Password, Preferences.Get(Password, ""));
            Preferences.Delete(Password);
        }
        return PlayerPrefsEncrypt.GetString(Password);
    }

    /// <summary>What scripts send in place of a password.</summary>
    public static string GetPWD(string? input) =>
        ClientNet.Common.EncryptAPI.MD5Encrypt(input + Com.Config.ServerConfig.GetGameConfig("PASSWORD_SALT", "vd3Kq8_wTz6Rn1e"));

    static void Store(string name, string password)
    {
        Preferences.Set(UserName, name);
        Preferences.Delete(Password);
        PlayerPrefsEncrypt.SetString(Password, password);
    }

    /// <summary>Whether the player has typed no name; that of the account is a long code then.</summary>
    public static bool IsGuest => GetUserName() is var name && (name == "" || name == AssetsPath.GetDeviceUniqueID());

    /// <summary>An account of this device, for who has typed none.</summary>
    public static void RandRegAccount()
    {
        // who learns the device's id must not have the account with it
        if (PlayerPrefsEncrypt.GetString(Secret) == "") PlayerPrefsEncrypt.SetString(Secret, System.Security.Cryptography.RandomNumberGenerator.GetHexString(32));
        Store(AssetsPath.GetDeviceUniqueID(), PlayerPrefsEncrypt.GetString(Secret));
        if (!Preferences.Save()) CInstance<TipsUIManager>.Instance.Say(Tell("disk_full"));        // the server will know it, so it must outlive a crash
    }

    /// <summary>The name as others may hear it: a guest's is the device's id.</summary>
    public static string ShownName => IsGuest ? "" : GetUserName();

    public static void DoReconnect()
    {
        if (LocalSave.Instance.IsCanShowNetDoing) LogicClient.GetSingleton().Reconect();
    }

    public static void SelectServer(string ip, string port, string server_id, int view_control_mask, int state, string tips)
    {
        var save = LocalSave.Instance;
        if (Preferences.Get(Server, "") != server_id) save.BattleIn_Leave();
        Preferences.Set(IP, ip);
        Preferences.Set(Port, int.TryParse(port, out int number) ? number : 0);
        Preferences.Set(Server, server_id);
        (save.view_control_mask, save.ServerState, save.ServerTips) = (view_control_mask, state, tips);
    }

    public static void RegAccountLogin(string userName, string passWord, bool auto_login) => RegAccountLogin2(userName, passWord, auto_login, 0);

    public static void RegAccountLogin2(string userName, string passWord, bool auto_login, int login_type)
    {
        Store(userName, passWord);
        Mvc.Send(AccountSdkLoginOnCall, login_type);
    }

    public static void CallLogin() => Mvc.Send(AccountLoginOnCall);

    /// <summary>Connects to the chosen server and logs in.</summary>
    public static void AccountLogin()
    {
        if (!Sdk.SdkManager.Instance.IsLoginSuccess()) return;
        if (IsGuest) RandRegAccount();
        LocalSave.Instance.IsCanShowNetDoing = true;        // who gave up waiting tries anew
        string name = GetUserName();
        string address = Preferences.Get(IP, "");
        if (IPAddress.TryParse(address, out var ip)) Connect(ip, name);
        else Man.Coroutine.StartRoutine(LookUp(address, name));
    }

    /// <summary>A slow name server must not hold the window up.</summary>
    static IEnumerator<Wait> LookUp(string address, string name)
    {
        var found = Dns.GetHostAddressesAsync(address, AddressFamily.InterNetwork);
        while (!found.IsCompleted) yield return Wait.Frame;
        if (found is { IsCompletedSuccessfully: true, Result: [var ip, ..] }) Connect(ip, name);
        else TellUnreachable();
    }

    public static void TellUnreachable() => ClientLogic.Logic.BaseLogic.TellError((int)ClientLogic.GameCommon.GameError.ERR_WORLD_SERVER_FAIL);

    static void Connect(IPAddress ip, string name)
    {
        LogicClient.GetSingleton().Start(ip.ToString(), Preferences.Get(Port, 0), name, GetPassWord(),
            ushort.TryParse(GameConfig.PLATFORM_ID, out ushort platform) ? platform : (ushort)0, AssetsPath.RunPlatform, int.TryParse(GetServerID(), out int server) ? server : 0);
    }
}
