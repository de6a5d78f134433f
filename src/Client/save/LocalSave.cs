using ClientLogic;
using ClientLogic.Logic;

/// <summary>The player's data on this machine: what the server last said, and what only the client keeps. One file a topic.</summary>
public sealed partial class LocalSave
{
    static LocalSave? _instance;
    bool mIsInit;

    public static LocalSave Instance
    {
        get
        {
            if (_instance == null) (_instance = new()).Init();
            return _instance;
        }
    }

    /// <summary>Everything that is written to "localsave.txt".</summary>
    public SaveData mSaveData { get; private set; } = new();

    /// <summary>Reads the save. What tables decide waits until the player arrives, for they may not be loaded yet.</summary>
    public void Init()
    {
        if (mIsInit) return;
        mIsInit = true;
        Open(FileUtils.File_LocalSave);
    }

    void Open(string file)
    {
        if (FileUtils.GetXml<SaveData>(file) is { } stored) mSaveData = stored;
        else Debug.LogWarning("localsave is null!");
        InitUser();
        mTimeBox.Init();
        SaveExtra.Init();
    }

    /// <summary>The save is one character's: what another one has won here is put aside until he comes back.</summary>
    public void BelongTo(long guid)
    {
        userInfo.UserID = $"{guid}";        // whose reports the server hears
        if (mSaveData.Owner == guid) return;
        BattleIn_Leave();
        if (mSaveData.Owner != 0)
        {
            var (before, user) = (mSaveData, userInfo);
            FileUtils.WriteXmlThread(FileOf(before.Owner), before);
            mSaveData = new();
            Open(FileOf(guid));
            (userInfo.UserID, userInfo.UserName, userInfo.UserID_Temp, userInfo.UserName_Temp, userInfo.loginType) =
                (user.UserID, user.UserName, user.UserID_Temp, user.UserName_Temp, user.loginType);
            SaveExtra.InitTransID(before.mExtra.mTransID);      // a number stands for one report of this machine
            ShowUpLevel = -1;
        }
        mSaveData.Owner = guid;
        userInfo.Refresh();
    }

    static string FileOf(long guid) => $"localsave-{guid}.txt";

    /// <summary>Which file is asked to be written.</summary>
    public enum EThreadWriteType { eBattle, eEquip, eNet, eLocal }

    /// <summary>Has a file written soon; many requests make one write.</summary>
    public void DoThreadSave(EThreadWriteType type) => SaveKeeper.Ask(type);

    internal void Write(EThreadWriteType type)
    {
        if (type == EThreadWriteType.eLocal) FileUtils.WriteXmlThread(FileUtils.File_LocalSave, mSaveData);
        if (type == EThreadWriteType.eNet) Jix.Net.NetManager.mNetCache.Write();
        if (type != EThreadWriteType.eBattle || mBattleIn == null) return;
        if (!BattleIn_In) mBattleIn.Stamp();
        FileUtils.WriteXmlThread(BattleInBase.GetFileName(GetServerUserID()), mBattleIn);
    }

    static T Logic<T>(int type) where T : ClientLogicBase => LogicClient.GetSingleton().GetLogicBox().GetLogic<T>(type);

    /// <summary>Sends what the player does to the server.</summary>
    public BaseLogic base_lg => Logic<BaseLogic>(BaseLogic.GetLogicType());
    public ItemLogic item_lg => Logic<ItemLogic>(ItemLogic.GetLogicType());
    public RankLogic Rank_lg => Logic<RankLogic>(RankLogic.GetLogicType());
    public MailLogic Mail_lg => Logic<MailLogic>(MailLogic.GetLogicType());
    public CarnivalLogic carnival_lg => Logic<CarnivalLogic>(CarnivalLogic.GetLogicType());

    /// <summary>The members are the file's, in its order.</summary>
    public class SaveData
    {
        public bool bInit;
        public UserInfo userInfo = new();
        public CardData mCardData = new();
        public ChallengeData mChallengeData = new();
        public TimeBoxData mTimeBoxData = new();
        public Stage mStage = new();
        public AchieveData mAchieveData = new();
        public TableTool.Shop_MysticShopModel.MysticShopData mMysticShopData = new();
        public LocalSaveExtra mExtra = new();
        public FakeStageDrop mFakeStage = new();
        public FakeCardCost mFakeCardCost = new();
        public ShopLocal mShopLocal = new();
        public LocalMail mMail = new();
        public DropCard mDropCard = new();
        public HarvestData mHarvest = new();
        public GuideData mGuideData = new();
        /// <summary>Whose it is; 0 for the first to come.</summary>
        public long Owner;
    }

    public UserInfo userInfo => mSaveData.userInfo;
    public CardData mCardData => mSaveData.mCardData;
    public ChallengeData mChallengeData => mSaveData.mChallengeData;
    public TimeBoxData mTimeBox => mSaveData.mTimeBoxData;
    public Stage mStage => mSaveData.mStage;
    public AchieveData mAchieveData => mSaveData.mAchieveData;
    public LocalSaveExtra SaveExtra => mSaveData.mExtra;
    public FakeStageDrop mFakeStageDrop => mSaveData.mFakeStage;
    public FakeCardCost mFakeCardCost => mSaveData.mFakeCardCost;
    public ShopLocal mShop => mSaveData.mShopLocal;
    public LocalMail Mail => mSaveData.mMail;
    public DropCard mBoxDropCard => mSaveData.mDropCard;
    public HarvestData mHarvest => mSaveData.mHarvest;
    public GuideData mGuideData => mSaveData.mGuideData;

    // ---- what holds for a moment; none of it is stored

    /// <summary>The cycle chosen in a cycle menu, until its windows have closed.</summary>
    public int ClickZhouMuNum = -1;
    /// <summary>The record that the run has set, and whether it beat another one: until its result has closed.</summary>
    public int LastRecordTime = -1;
    public bool ShowNewRecord;
    public int GameEndTime = -1;
    /// <summary>Requests sent together, and answers so far: the last one shows the result.</summary>
    public int equipcostnum = -1, equipcostidx = -1, m_Talent_Num, Talent_Idx;
    /// <summary>Whether the player may see that the game waits for the server.</summary>
    public bool IsCanShowNetDoing = true;
    /// <summary>Set while an upgrade may be asked for.</summary>
    public bool EquipCanClickUp = true;
    public bool IsGuideGame, IsCanLearnSkill, PlayerCanAttack = true;
    /// <summary>A tutorial points at something.</summary>
    public bool IsGuideNow;
    /// <summary>3 when the chosen server is closed; the tips say until when, or why.</summary>
    public int ServerState;
    public string ServerTips = "";

    public int RankSeasonNum => RankSeason.Now.Number;
    public bool BabyInfoIsShow => WindowUI.IsWindowOpened(WindowID.WindowID_BabyInfo);
}

/// <summary>A part of the save; Refresh asks for a write.</summary>
public abstract class LocalSaveBase
{
    public void Refresh() => OnRefresh();
    protected virtual void OnRefresh() => LocalSave.Instance.DoThreadSave(LocalSave.EThreadWriteType.eLocal);
}
