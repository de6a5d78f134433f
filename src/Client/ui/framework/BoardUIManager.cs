using System.Collections.Generic;

/// <summary>Notices of the server, which pass over the screen one after the other.</summary>
public sealed class BoardUIManager
{
    readonly Queue<(string Text, int Count)> mBoardInfoList = new();
    BoardUICtrl? mBoardOne;
    bool Isplay;

    public void Show(string value, int playcount)
    {
        if (string.IsNullOrEmpty(value)) return;
        mBoardInfoList.Enqueue((value, playcount));
        if (!Isplay) Next(1);
    }

    public void Clear()
    {
        mBoardInfoList.Clear();
        if (!mBoardOne) return;
        mBoardOne.GameObject.Destroy();
        (mBoardOne, Isplay) = (null, false);
    }

    /// <param name="turn">How often the first one will have passed.</param>
    void Next(int turn)
    {
        Isplay = mBoardInfoList.Count > 0;
        if (!Isplay)
        {
            if (mBoardOne) mBoardOne.GameObject.Active = false;
            return;
        }
        if (!mBoardOne) mBoardOne = CInstance<UIResourceCreator>.Instance.Get<BoardUICtrl>("Game/UI/BoardUIOne", GameNode.m_TipsUI);
        mBoardOne.GameObject.Active = true;
        var (text, count) = mBoardInfoList.Peek();
        mBoardOne.Init(text, () =>
        {
            bool again = turn < count;
            if (!again) mBoardInfoList.Dequeue();
            Next(again ? turn + 1 : 1);
        });
    }
}
