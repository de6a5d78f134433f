// For a key of destiny another room is drawn behind a door.
public partial class BattleLevelUICtrl
{
    const float RefrsehTime = 1.5f;
    const int RefreshEffect = 10008074;

    public ButtonCtrl RefrsehBtn;
    public Text RefrsehText;
    /// <summary>Lies over the button until it can be used again.</summary>
    public Image RefrsehShadow;

    GameObject? RefrsehEffect;
    bool CanRefrsehRoom = true;
    int mRoomIndex = -1;

    void OpenRefresh()
    {
        RefrsehShadow.FillAmount = 0;
        RefrsehBtn.GameObject.Active = false;
        if (Hero) Hero.ShowRefreshBtn = ShowRefresh;
    }

    /// <param name="index">The door; below 0 none can be changed.</param>
    void ShowRefresh(int index)
    {
        mRoomIndex = index;
        bool can = index >= 0 && LocalSave.Instance.UserInfo_GetDestinyKey() > 0;
        RefrsehBtn.GameObject.Active = can;
        if (can) RefrsehEffect = GameLogic.PlayUIEffect(RefreshEffect, RefrsehBtn.Transform, RefrsehEffect);
    }

    void AskForOtherRoom()
    {
        if (mRoomIndex < 0 || !CanRefrsehRoom) return;
        if (LocalSave.Instance.UserInfo_GetDestinyKey() < 1) CInstance<TipsUIManager>.Instance.ShowByTID("道具不足");
        else LocalSave.Instance.base_lg.Game_ReRandomDoor(GameLogic.Hold.BattleData.Level_CurrentStage, Map.RoomID);
    }

    void OtherRoom()
    {
        if (mRoomIndex >= 0) GameLogic.Release.Mode.RoomGenerate?.RefreshRoomList(mRoomIndex);
        CanRefrsehRoom = false;
        RefrsehShadow.FillAmount = 1;
        mSequencePool.Add(RefrsehShadow.FillTo(0, RefrsehTime).Ease(Ease.Linear).Call(() => CanRefrsehRoom = true));
    }

    void CloseRefresh()
    {
        GameTools.Drop(ref RefrsehEffect);
        CanRefrsehRoom = true;
        mRoomIndex = -1;
    }
}
