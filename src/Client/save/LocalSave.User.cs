using System;
using System.Text.Json.Serialization;
using ClientNet.Common.Base;
using TableTool;

public enum LoginType { eInvalid, eWeiXin, eGP, eGameCenter }

// Who plays: account, level, experience.
public sealed partial class LocalSave
{
    /// <summary>The members are the file's, in its order.</summary>
    public class UserInfo : LocalSaveBase
    {
        public string UserID = "";
        [JsonIgnore] public string UserID_Temp = "";
        public string UserName = "", UserName_Temp = "";
        public ulong ServerUserID;
        public LoginType loginType;
        public long NetID, Gold, Diamond, ForgeKey, TalentKey, PetFood, WoodKey, StoneKey, Resource;
        public float OblationGold;
        public int DestinyKey, reborncount, StageDiscountID, Level = 1;
        public long Exp;
        public int Score;
        public bool isInit;
        // what the counters show while coins fly
        [JsonIgnore] public long Show_Gold = -1, Show_Diamond = -1, Show_ForgeKey = -1, Show_TalentKey = -1, Show_PetFood = -1, Show_WoodKey = -1, Show_StoneKey = -1;
        /// <summary>Talent points spent.</summary>
        public long Show_UsedKey;
        public long Show_Exp;
        public short KeyTrustCount;
        public int AdKeyCount, DiamondNormalExtraCount, DiamondLargeExtraCount;
        public bool guide_diamondbox;
        [JsonIgnore] public int BattleAdCount;
        [JsonInclude] public int Key { get; set; }
    }

    void InitUser() => userInfo.Show_Exp = userInfo.Exp;

    public UserInfo GetUserInfo() => userInfo;
    public void SaveUserInfo(bool updateui)
    {
        userInfo.Refresh();
        if (updateui) TellCurrency();
    }

    public long GetGold() => userInfo.Gold;
    public long GetDiamond() => userInfo.Diamond;
    public long GetShowDiamond() => userInfo.Show_Diamond;
    public int GetPetFood() => (int)userInfo.PetFood;
    public int GetScore() => userInfo.Score;

    public void UserInfo_SetBestScore(int score)
    {
        if (score <= userInfo.Score) return;
        userInfo.Score = score;
        Mvc.Send(MainUI_LayerUpdate);
    }

    public int GetRebornCount() => userInfo.reborncount;
    public void Modify_RebornCount(int value) => UserInfo_SetRebornCount(userInfo.reborncount + value);
    public void UserInfo_SetRebornCount(int count)
    {
        userInfo.reborncount = count;
        userInfo.Refresh();
    }

    // ---- level

    public int GetLevel() => userInfo.Level;
    public long GetExp() => userInfo.Exp;
    public long GetShowExp() => userInfo.Show_Exp;
    public long GetExpByLevel(int level) => LocalModelManager.Instance.Character_Level.GetExp(level);

    // ---- account

    public void SetUserID(LoginType type, string id, string name)
    {
        (userInfo.loginType, userInfo.UserID) = (type, id);
        SetUserName(name);
    }

    public void SetUserName(string name)
    {
        userInfo.UserName = name;
        userInfo.Refresh();
    }

    /// <summary>Notes a login that is not confirmed yet.</summary>
    public void SetUserTemp(string id, string name) => (userInfo.UserID_Temp, userInfo.UserName_Temp) = (id, name);

    public void RefreshUserIDFromTemp()
    {
        (userInfo.UserID, userInfo.UserName) = (userInfo.UserID_Temp, userInfo.UserName_Temp);
        SetUserTemp("", "");
    }

    public string GetUserID() => userInfo.UserID_Temp != "" ? userInfo.UserID_Temp : userInfo.UserID;
    public string GetUserName() => userInfo.UserName_Temp != "" ? userInfo.UserName_Temp : userInfo.UserName;
    public LoginType GetLoginType() => userInfo.loginType;

    /// <summary>The server chosen last.</summary>
    public ulong GetServerUserID() => ulong.TryParse(Preferences.Get("Account_LastServerID", "0"), out ulong id) ? id : 0;

    // ---- what adverts and credit still allow

    public bool TrustCount_Use(short count)
    {
        if (userInfo.KeyTrustCount < count) return false;
        userInfo.KeyTrustCount -= count;
        userInfo.Refresh();
        return true;
    }

    // ---- times as texts

    /// <summary>A span with its two largest units.</summary>
    public static string UpdateTimeText(long time)
    {
        var span = TimeSpan.FromSeconds(time);
        return span switch
        {
            { Days: > 0 } => Tell("倒计时_dh", span.Days, span.Hours),
            { Hours: > 0 } => Tell("倒计时_hm", span.Hours, span.Minutes),
            { Minutes: > 0, Seconds: 0 } => Tell("倒计时_m", span.Minutes),
            { Minutes: > 0 } => Tell("倒计时_ms", span.Minutes, span.Seconds),
            _ => Tell("倒计时_s", span.Seconds),
        };
    }

    /// <summary>A span as "25:01:01".</summary>
    public static string UpdateTimeText2(long time) => Jix.Util.Utils.GetSecond3String(time);

    /// <summary>Whole days since the server opened.</summary>
    public int GetOpenDayNum() => ((int)TimeAPI.GetTime() - GetServerOpenTime()) / 86400;
    public int GetServerOpenTime() => base_lg.GetFirstOpenTime();
}
