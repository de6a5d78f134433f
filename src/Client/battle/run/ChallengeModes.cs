using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Jix.Util;

/// <summary>A challenge against the clock: counts down once a second.</summary>
public abstract class ChallengeTimed : ChallengeModeBase
{
    protected int alltime, currenttime;
    Tween? seq;

    protected virtual string TimeText => mData ?? "";
    protected override void OnInit() => currenttime = alltime = Number(TimeText);

    protected int Number(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out int value)) return value;
        SdkManager.Bugly_Report(GetType().Name, Utils.FormatString("[{0}] is not a int value.", text));
        return 0;
    }

    /// <summary>Time does not win for a hero who has fallen.</summary>
    protected static bool Fallen => !GameLogic.Self || GameLogic.Self.GetIsDead();

    protected void StartTicker(bool real = false)
    {
        currenttime = alltime;
        seq = new Tween().Wait(1).Call(() =>
        {
            if (!real && Fallen) return;
            currenttime--;
            OnSecond();
        }).Loop();
        if (real) seq.Real();
    }
    protected void StopTicker() => seq?.Kill();
    protected abstract void OnSecond();
    protected override void OnDeInit() => StopTicker();

    protected Text? FindText(string path)
    {
        Text? text = mParent ? mParent.Find(path)?.GetComponent<Text>() : null;
        if (text == null) SdkManager.Bugly_Report(GetType().Name, path + " is not found.");
        return text;
    }
    protected static void Show(Text? text, string value)
    {
        if (text) text.Value = value;
    }
}

/// <summary>Reach the end in time.</summary>
public sealed class ChallengeMode101 : ChallengeTimed
{
    Text? text;

    protected override void OnStart()
    {
        StartTicker();
        text = FindText("Text_Value");
        ShowTime();
    }
    protected override void OnSecond()
    {
        if (currenttime > 0)
        {
            ShowTime();
            return;
        }
        StopTicker();
        OnFailure();
    }
    void ShowTime() => Show(text, Utils.GetSecond2String(currenttime));
    protected override string OnGetSuccessString() => Say("{0}分钟内通关", alltime / 60);
}

/// <summary>Stay alive for a time.</summary>
public class ChallengeMode102 : ChallengeTimed
{
    Text? text;

    protected override void OnStart()
    {
        StartTicker();
        text = FindText("Text_Value");
        Show(text, currenttime.ToString());
    }
    protected override void OnSecond()
    {
        if (currenttime <= 0)
        {
            StopTicker();
            OnSuccess();
            return;
        }
        Show(text, currenttime.ToString());
        OnUpdate();
    }
    protected virtual void OnUpdate() { }
    protected override string OnGetSuccessString() => Say("生存{0}秒", alltime);
}

/// <summary>Kill enough in time.</summary>
public sealed class ChallengeMode103 : ChallengeTimed
{
    int killed, goal;
    bool bSuccess;
    Tween? won;
    Text? time, kills;

    protected override string TimeText => Part(0);
    string Part(int index)
    {
        string[] parts = (mData ?? "").Split(',');
        if (parts.Length < 2) SdkManager.Bugly_Report(GetType().Name, Utils.FormatString("[{0}] length < 2.", mData));
        return index < parts.Length ? parts[index] : "";
    }

    protected override void OnInit()
    {
        base.OnInit();
        goal = Number(Part(1));
    }
    protected override void OnStart()
    {
        StartTicker();
        time = FindText("Condition1/Text_Value");
        kills = FindText("Condition2/Text_Value");
        Show(time, currenttime.ToString());
        CheckKills();
    }
    protected override void OnSecond()
    {
        Show(time, currenttime.ToString());
        if (currenttime > 0 || bSuccess) return;
        StopTicker();
        OnFailure();
    }
    protected override void OnMonsterDead()
    {
        if (Fallen) return;
        killed++;
        CheckKills();
    }
    void CheckKills()
    {
        if (killed <= goal) Show(kills, Utils.FormatString("{0}/{1}", killed, goal));
        if (killed < goal || bSuccess) return;
        bSuccess = true;
        won = new Tween().Wait(0.5f).Call(OnSuccess);
    }
    /// <summary>Who leaves in that half second must not win his next run.</summary>
    protected override void OnDeInit()
    {
        base.OnDeInit();
        won?.Kill();
    }
    protected override string OnGetSuccessString() => Say("{0}秒内击杀{1}只怪物", alltime, goal);
}

/// <summary>Reach the end.</summary>
public sealed class ChallengeMode104 : ChallengeModeBase
{
    protected override void OnInit() { }
    protected override void OnStart() { }
    protected override void OnDeInit() { }
    protected override string OnGetSuccessString() => Say("通关");
}

/// <summary>Two players hold out side by side; the higher score wins.</summary>
public sealed class ChallengeMode106 : ChallengeTimed
{
    BattleMatchDefenceTime_ConditionCtrl? mCtrl;
    XRandom? mRandom;
    /// <summary>What the result says when it is not for the scores to decide.</summary>
    string? result;

    protected override void OnStart()
    {
        mCtrl = mParent ? mParent.GetComponent<BattleMatchDefenceTime_ConditionCtrl>() : null;
        StartTicker(real: true);
        if (mCtrl)
        {
            mCtrl.SetTime(currenttime);
            mCtrl.SetMeScore(0);
            mCtrl.SetOtherScore(0);
        }
        Mvc.Send(MatchDefenceTime_other_updatescore, 50);
    }
    protected override void OnSecond()
    {
        if (mCtrl) mCtrl.SetTime(currenttime);
        if (currenttime > 0) return;
        if (MatchDefenceTimeSocketCtrl.IsLost) Decide(false, "match_lost");
        else Decide(mCtrl && mCtrl.isWin());
    }

    void Decide(bool win, string? why = null)
    {
        result = why;
        StopTicker();
        MatchDefenceTimeSocketCtrl.Send(MatchMessageType.eGameEnd, 0);
        MatchDefenceTimeSocketCtrl.Close();
        if (win) OnSuccess();
        else OnFailure();
    }

    protected override void OnSendEvent(string eventname, object? body)
    {
        if (eventname == MatchDefenceTime_set_random_seed && body is long seed)
        {
            mRandom = new(seed);
            mRandom.nextInt(0, 3);
            return;
        }
        if (!mCtrl) return;
        switch (eventname)
        {
            case MatchDefenceTime_me_updatename: mCtrl.SetMeName(body as string ?? ""); break;
            case MatchDefenceTime_other_updatename: mCtrl.SetOtherName(body as string ?? ""); break;
            case MatchDefenceTime_me_updatescore: mCtrl.SetMeScore(body as int? ?? 0); break;
            case MatchDefenceTime_other_updatescore: mCtrl.SetOtherScore(body as int? ?? 0); break;
            case MatchDefenceTime_other_left: Decide(true, "match_left"); break;
            case MatchDefenceTime_lost: Decide(false, "match_lost"); break;
            case MatchDefenceTime_other_dead or MatchDefenceTime_other_learn_skill or MatchDefenceTime_other_reborn or MatchDefenceTime_other_lost:
                mCtrl.ShowInfo(eventname, body);
                break;
        }
    }

    protected override object? OnGetEvent(string eventname)
    {
        switch (eventname)
        {
            case MatchDefenceTime_get_random_roomid_row: return 0;
            case MatchDefenceTime_get_xrandom: return mRandom;
            case MatchDefenceTime_get_result: return result;
            case MatchDefenceTime_get_random_int when mRandom != null: return mRandom.nextInt();
            case MatchDefenceTime_get_random_int:
                SdkManager.Bugly_Report(nameof(ChallengeMode106), "OnGetEvent get_random_int mRandom is null.");
                return null;
            default: return null;
        }
    }
    protected override string OnGetSuccessString() => Say("防守{0}秒", alltime);
}

/// <summary>Practice on people of straw: nobody falls, and the large one tells how hard they are hit.</summary>
public sealed class ChallengeMode107 : ChallengeModeBase
{
    const int Uncle = 5011;
    const float Look = .25f, Remembers = 4;

    readonly List<(float At, long Hurt)> hits = new();
    readonly HashSet<EntityBase> straw = new();
    Text? sign;
    Tween? tick;

    protected override void OnInit() { }
    protected override void OnStart()
    {
        sign = mParent ? mParent.Find("Sign/Text_Value")?.GetComponent<Text>() : null;
        tick = new Tween().Wait(Look).Call(Watch).Loop();
    }
    protected override void OnDeInit()
    {
        tick?.Kill();
        foreach (var one in straw) if (one) one.OnHitted -= Feel;
        straw.Clear();
    }

    void Feel(EntityBase? source, long change, HitStruct hit) { if (change < 0) hits.Add((Updater.AliveTime, -change)); }

    void Watch()
    {
        EntityBase? uncle = null;
        foreach (var one in GameLogic.Release.Entity.GetEntities())
        {
            if (!one || one.GetIsDead()) continue;
            one.m_EntityData.CurrentHP = one.m_EntityData.MaxHP;
            if (one.m_Data.CharID == Uncle) uncle = one;
            if (straw.Add(one)) one.OnHitted += Feel;
        }
        if (!sign || !uncle) return;
        hits.RemoveAll(hit => hit.At < Updater.AliveTime - Remembers);
        sign!.Transform.Parent!.LocalPosition = new(uncle.m_Body.GetTopPoint(uncle.position) + new Vector2(0, 34), 0);
        sign.Value = Tell("每秒伤害", (long)(hits.Sum(hit => hit.Hurt) / Remembers));
    }

    protected override string OnGetSuccessString() => Tell("挥箭如雨");
}
