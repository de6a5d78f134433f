using ClientLogic.Data;
using TableTool;

/// <summary>How far the player has come with one song of the music event.</summary>
public readonly record struct SongState(God_Music Row, DGodMusic Player)
{
    int Flag(int step) => LocalModelManager.Instance.God_MusicStories.GetBeanById(Row.SignRewardList[step].StoryID)?.Flag ?? -1;

    public int Steps => Row.SignRewardList.Count;
    public bool IsLearnt(int step) => Player.StoriesList[Flag(step)];
    /// <summary>A step's gift waits.</summary>
    public bool HasGift(int step) => IsLearnt(step) && !Player.StoriesRewardList[Flag(step)];
    public int FindStep(int flag) => Row.SignRewardList.FindIndex(s => LocalModelManager.Instance.God_MusicStories.GetBeanById(s.StoryID)?.Flag == flag);

    /// <summary>The step to learn next; -1 when the song is complete.</summary>
    public int NextStep
    {
        get
        {
            for (int i = 0; i < Steps; i++) if (!IsLearnt(i)) return i;
            return -1;
        }
    }

    public bool IsComplete => NextStep < 0;
    public bool IsSolved => Player.MusicList[Row.ID];
    public bool IsBigTaken => Player.BigRewardList[Row.ID];
    public bool CanTakeBig => IsSolved && !IsBigTaken;

    /// <summary>Something can be taken or played; or learnt, when this is the song in progress and today's step is due.</summary>
    public bool Waits(bool canLearn)
    {
        if (CanTakeBig || (IsComplete ? !IsSolved : canLearn)) return true;
        for (int i = 0; i < Steps; i++) if (HasGift(i)) return true;
        return false;
    }
}
