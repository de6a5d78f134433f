// Crystals that came in show beside their counter, first those of the room, then those of skills.
public partial class BattleLevelUICtrl
{
    const float Showing = .5f;

    bool IsPlaying, IsPlaying2;

    void ShowGain()
    {
        UpdateGold();
        var save = LocalSave.Instance;
        if (save.DropOblationGold >= 1)
        {
            if (IsPlaying) return;
            IsPlaying = true;
            mGoldCtrl.SetAddGold(save.DropOblationGold);
            mSequencePool.Get().Wait(Showing).Call(() =>
            {
                mGoldCtrl.SetAddGold(save.DropOblationGold = 0);
                IsPlaying = false;
            }).Wait(Showing).Call(ShowSecondGain);
        }
        else if (save.DropOblationGold2 >= 1) ShowSecondGain();
        else if (!IsPlaying && !IsPlaying2) mGoldCtrl.SetAddGold(0);
    }

    void ShowSecondGain()
    {
        var save = LocalSave.Instance;
        if (IsPlaying2 || save.DropOblationGold2 < 1) return;
        IsPlaying2 = true;
        mGoldCtrl.SetAddGold(save.DropOblationGold2);
        mSequencePool.Get().Wait(Showing).Call(() =>
        {
            mGoldCtrl.SetAddGold(save.DropOblationGold2 = 0);
            IsPlaying2 = false;
        });
    }
}
