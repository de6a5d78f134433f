using System.Globalization;
using Jix.Util;

/// <summary>Not a single hit.</summary>
public sealed class ChallengeCondition201 : ChallengeConditionBase
{
    protected override void OnInit() { }
    protected override void OnStart()
    {
        if (GameLogic.Self) GameLogic.Self.OnHitted += OnHitted;
    }
    protected override void OnDeInit()
    {
        if (GameLogic.Self) GameLogic.Self.OnHitted -= OnHitted;
    }
    void OnHitted(EntityBase? source, long hp, HitStruct hit) => OnFailure();
}

/// <summary>No healing.</summary>
public sealed class ChallengeCondition202 : ChallengeConditionBase
{
    protected override void OnInit() => mChallenge.RecoverHP = false;
    protected override void OnDeInit() { }
}

/// <summary>No experience.</summary>
public sealed class ChallengeCondition203 : ChallengeConditionBase
{
    protected override void OnInit() => mChallenge.DropExp = false;
    protected override void OnDeInit() { }
}

/// <summary>Monsters show only when they are near.</summary>
public sealed class ChallengeCondition204 : ChallengeConditionBase
{
    protected override void OnInit() => mChallenge.SetMonsterHide(8);
    protected override void OnDeInit() { }
}

/// <summary>No attacks.</summary>
public sealed class ChallengeCondition205 : ChallengeConditionBase
{
    protected override void OnInit() => mChallenge.AttackEnable = false;
    protected override void OnDeInit() { }
}

/// <summary>Bombs instead of attacks.</summary>
public sealed class ChallengeCondition206 : ChallengeConditionBase
{
    protected override void OnInit()
    {
        mChallenge.BombGridEnable = true;
        if (!float.TryParse(mArg, CultureInfo.InvariantCulture, out mChallenge.BombGridTime))
            SdkManager.Bugly_Report(nameof(ChallengeCondition206), Utils.FormatString("[{0}] is not a int value.", mArg));
    }
    protected override void OnDeInit() { }
}
