/*
 * Turns what the game reports into lines of the debug log, and keeps a login count and a first
 * setup time in PlayerPrefsEncrypt. Events pass through Event and then Log, which are silent
 * unless bLogEnable is set. Bugly_Report takes its own path: it ignores that switch and writes a
 * given message once per process. All state is static, so these methods need no set-up call first.
 * Several methods have empty bodies, so callers can report or ask for a login without checking
 * whether anything listens.
 */
using System;
using System.Collections.Generic;

public enum EquipSource { EEquip_page, EMain_battle, EBlack_shop, EDiamond_box_normal, EDiamond_box_large, EEquip_Combine }
public enum ShopOpenSource { ESHOP_PAGE, EREBORN, EBLACK_SHOP, EEQUIP_UPGRADE, ETALENT, EFIRST_SHOP, EACTIVE }
public enum ADSource { eKey, eTurntable, eDiamondNormal }
public enum BattleEndType { EMAIN_GAMEOVER, EPAUSE }

/// <summary>Where the game reports to outside services. None is connected: events are lines of the log, when it is switched on.</summary>
public static class SdkManager
{
    public const string app_start = "app_start", app_end = "app_end";
    const string FirstSetup = "set_first_setup_time", Logins = "gamecenter_login_count";
    /// <summary>
    /// Off until something sets it. It governs the event lines only; Bugly_Report and the
    /// login_check methods write without it.
    /// </summary>
    public static bool bLogEnable;

    /// <summary>What another platform's login would tell.</summary>
    public sealed class LoginData
    {
        public bool bSuccess;
        public string userid = "", username = "";
    }

    public static class GAEventType { public const string DEAD_LAYER = "dead_layer"; }

    /// <summary>
    /// Adds the fixed prefix, so send_event("x") ends up as "ShuShu TGAnalysis : shushu send_event:
    /// eventId:x".
    /// </summary>
    public static void Log(string value) { if (bLogEnable) Debug.Log("ShuShu TGAnalysis : " + value); }

    // ---- what the player does

    static void Event(FormattableString line) { if (bLogEnable) Log("shushu send_event" + line); }

    public static void send_event(string eventId) => Event($": eventId:{eventId}");
    public static void send_event_page_show(WindowID windowid, string step) => Event($"_page_show: page_name:{windowid} step:{step}");
    public static void send_event_revival(string result, int stage, int layer, int gems) => Event($"_revival: result:{result} stage:{stage} layer:{layer} gems:{gems}");
    public static void send_event_game_start(BattleSource source, int chapter) => Event($"_game_start: source:{source} chapter:{chapter}");
    public static void send_event_equipment(string step, int equipment, int count, int target_level, EquipSource source, int coins) =>
        Event($"_equipment: step:{step} equipment:{equipment} count:{count} target_level:{target_level} source:{source} coins:{coins}");
    public static void send_event_talent(string step, int talent, int target_level, int coins) =>
        Event($"_talent: step:{step} talentid:{talent} target_level:{target_level} coins:{coins}");
    public static void send_event_exchange(CoinExchangeSource source, int coins, int gems) => Event($"_exchange: source:{source} coins:{coins} gems:{gems}");
    public static void send_event_strength(string step, KeyBuySource source, string result, string reason, int gems) =>
        Event($"_strength: step:{step} source:{source} result:{result} reason:{reason} gems:{gems}");
    public static void send_event_iap(string step, ShopOpenSource source, string product, string result, string reason) =>
        Event($"_iap: step:{step} source:{source} product:{product} result:{result} reason:{reason}");
    public static void send_event_ad(ADSource source, string step, int coins, int gems, string result, string reason) =>
        Event($"_ad_key: source:{source} step:{step} coins:{coins} gems:{gems} result:{result} reason:{reason}");
    public static void send_event_equip_combine(string step, int equipment, string result, string reason) =>
        Event($"_equip_combine: step:{step} equipment:{equipment} result:{result} reason:{reason}");
    public static void send_event_harvest(string step, string result, string reason, int coins, int gems) =>
        Event($"_harvest: step:{step} result:{result} reason:{reason} coins:{coins} gems:{gems}");

    // told to nobody
    public static void send_deadlayer(int layer) { }
    public static void send_event_http(string step) { }
    public static void send_app_end() { }
    public static void send_event_game_end(int survive_times, BattleSource source, BattleEndType end_type, int coins, int equipment, int end_stage,
        int end_layer, int newbest, int exp, int levelupcount, int level) { }
    public static void send_event_mysteries(string step, int shoptype, int index, int equipment, int equipment1, int equipment2, int equipment3, int equipment4,
        int equipment5, int equipment6, int equipment7, int equipment8, int coins, int gems, string result, string reason) { }

    // ---- what looks wrong to its caller but does not stop it is a line of the log, once

    static readonly HashSet<string> reported = new();
    /// <summary>
    /// Only the message decides whether a report is new. The same message under a second name is
    /// dropped, so the log shows the first name alone.
    /// </summary>
    public static void Bugly_Report(string name, string message)
    {
        // HashSet is not safe for several threads at once, and the lock makes the test and the
        // insertion one step: of two threads with the same message, one logs it. The writing
        // itself happens outside the lock.
        lock (reported)
            if (!reported.Add(message)) return;
        Debug.Log($"{name}: {message}");
    }
    public static void Bugly_Report(bool excute, string name, string message) { if (excute) Bugly_Report(name, message); }
    /// <summary>
    /// The stack trace is dropped, and does not make a repeated message count as new.
    /// </summary>
    public static void Bugly_Report(string name, string message, string stackTrace) => Bugly_Report(name, message);
    /// <summary>
    /// The caller's text becomes the name and the exception's own text the key. Two exceptions with
    /// equal Message therefore give one line, even when the caller's texts differ.
    /// </summary>
    public static void Bugly_Report(Exception e, string message) => Bugly_Report(message, e.Message);

    // ---- other platforms' logins: there are none, so nobody is called back

    public static void InitSdks() { }
    public static void Login(Action<LoginData> callback) { }
    public static void TryLogin(Action<LoginType, LoginData> callback) { }
    public static void ShuShu_Login(string name) { }
    public static void login_check() => Debug.Log("SdkManager_GameCenter.login_check do nothing...");
    public static void login_check_start() => Debug.Log("SdkManager_GameCenter.login_check_start do nothing...");
    public static LoginType GetLoginType() => LoginType.eWeiXin;

    /// <summary>
    /// Closing comes first, since the other order would close the login window along with the rest.
    /// </summary>
    public static void OnLogin()
    {
        WindowUI.CloseAllWindows();
        WindowUI.ShowWindow(WindowID.WindowID_Login);
    }

    public static int GameCenter_get_login_count() => PlayerPrefsEncrypt.GetInt(Logins);
    /// <summary>
    /// Reads, adds one and writes back, so the count lives in the stored preferences and not in a
    /// field.
    /// </summary>
    public static void GameCenter_add_login_count() => PlayerPrefsEncrypt.SetInt(Logins, GameCenter_get_login_count() + 1);
    public static void GameCenter_clear_login_count() => PlayerPrefsEncrypt.SetInt(Logins, 0);

    public static void set_first_setup_time()
    {
        // The key is written only while it is absent, so later calls leave the first time as it
        // was. The value is in UTC ticks of 100 nanoseconds; read it back as UTC, not as local
        // time.
        if (!PlayerPrefsEncrypt.HasKey(FirstSetup)) PlayerPrefsEncrypt.SetLong(FirstSetup, DateTime.UtcNow.Ticks);
    }

    public static long get_first_setup_time() => PlayerPrefsEncrypt.GetLong(FirstSetup);
}
