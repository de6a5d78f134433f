using System;
using System.Collections.Generic;
using System.Linq;
using Jix.Util;

/// <summary>Short texts that rise over the screen and fade. Plain ones follow each other, the rest shows at once.</summary>
public sealed class TipsUIManager
{
    const float Every = .5f;
    const int Sound = 1000007;

    readonly List<TipsUICtrl> mList = new();
    /// <summary>Those that wait.</summary>
    readonly Queue<string> mstrList = new();
    Tween? seq;

    public void Show(string value)
    {
        if (seq is { Running: true } && !mstrList.Contains(value) && !Showing(value)) mstrList.Enqueue(value);
        else ShowInternal(value, Color.White);
    }

    public void ShowByTID(string tid) => Show(Tell(tid));
    public void Show(ETips type, params string[] args) => Show(type, Color.White, args);
    public void Show(ETips type, Color color, params string[] args) => ShowInternal(Tell(type.ToString(), args), color);

    /// <summary>Tells the player why the server refused.</summary>
    public void ShowCode(ushort errorcode, int type)
    {
        ETips? tip = (errorcode, type) switch
        {
            (1, 1) => ETips.Tips_MailAlreadyGot,
            (8, 1) => ETips.Tips_GoldNotEnough,
            (8, 2) => ETips.Tips_DiamondNotEnough,
            (8, 3) => ETips.Tips_KeyNotEnough,
            (8, _) => null,
            _ => Enum.IsDefined((ETips)errorcode) ? (ETips)errorcode : ETips.Tips_NetError,
        };
        if (tip is { } known) Show(known);
    }

    public void ShowPotion(int id, int quality) =>
        ShowInternal(Tell(Utils.FormatString("药水效果描述{0}", id)), LocalSave.QualityColors[quality]);

    /// <summary>A word beside what was touched: it stands still, as near to that height over the middle as there is room.</summary>
    public void Show(string value, float y)
    {
        SoundManager.PlayUI(Sound);
        var one = Showing(value) ?? GetFree();
        one.InitNotAni(value, y, Others(one));
    }

    /// <summary>What is longer stays until one has read it.</summary>
    public void Say(string value) => ShowInternal(value, Color.White, 4);

    void ShowInternal(string value, Color color, float time = 1.5f)
    {
        seq?.Kill();
        seq = new Tween().Wait(Every).Call(Next).Real();      // also while the game is paused
        SoundManager.PlayUI(Sound);
        var one = Showing(value) ?? GetFree();
        one.Init(value, color, time, Others(one));
        foreach (var other in mList) if (other != one) other.GiveWay(one.Size);
    }

    /// <summary>What the others on the screen cover.</summary>
    IEnumerable<Rect> Others(TipsUICtrl one) => mList.Where(other => other && other != one && other.IsPlay).Select(other => other.Place);

    /// <summary>Who asks again hears the same word again, not one more.</summary>
    TipsUICtrl? Showing(string value) => mList.Find(one => one && one.IsPlay && one.Text1.Value == value);

    TipsUICtrl GetFree()
    {
        mList.RemoveAll(one => !one);
        var free = mList.Find(one => !one.IsPlay);
        if (!free)
        {
            var made = ResourceManager.Load<GameObject>("Game/UI/TipsUIOne")!.Instantiate(GameNode.m_TipsUI);
            mList.Add(free = made.GetComponent<TipsUICtrl>()!);
        }
        return free;
    }

    void Next()
    {
        if (mstrList.TryDequeue(out var next)) ShowInternal(next, Color.White);
    }
}
