using System;
using Com.Core;
using Jix.Util;
using TableTool;

/// <summary>The hero's fall into the first room. When he has landed, the player may steer.</summary>
public sealed class HeroDropCtrl
{
    const float mDropTime = 0.32f, Hover = 0.15f, starty = 32.5f, Rest = 0.6f;
    const int Grace = 3;

    readonly ActionBasic action = new();
    Curve curve;
    float time;
    int frameCount;
    bool bDropStart;
    Vector3 place;

    public void Init()
    {
        curve = LocalModelManager.Instance.Curve_curve.GetCurve(100007);
        Updater.AddUpdate("HeroDropCtrl", OnUpdate);
        action.Init(false);
    }
    public void DeInit()
    {
        Updater.RemoveUpdate("HeroDropCtrl", OnUpdate);
        action.DeInit();
    }

    public void StartDrop() => action.AddActionDelegate(StartDrop1);
    void StartDrop1()
    {
        (bDropStart, time, frameCount) = (true, -Hover, Time.Frame);
        if (GameLogic.Self) place = GameLogic.Self.position;
        Height(starty);
    }
    /// <summary>He falls straight: in the air no wall would hold him.</summary>
    void Height(float y) { if (GameLogic.Self) GameLogic.Self.SetPosition(place with { Y = y }); }

    void OnUpdate(float delta)
    {
        if (!bDropStart || Time.Frame - frameCount < Grace) return;
        time += delta;
        float p = Math.Clamp(time / mDropTime, 0, 1), y = starty * curve.Evaluate(p);
        Height(y);
        if (p >= 1 && y <= 0) Land();
    }

    void Land()
    {
        Height(0);
        bDropStart = false;
        GameLogic.EffectGet("Effect/Smoke/Smoke", o => o.Transform.Position = place);
        GameLogic.EffectGet("Game/Player/wave", o => o.Transform.Position = place);
        SoundManager.PlayAtPos(5000005, Vector3.Zero);
        GameNode.CameraShake(CameraShakeType.FirstDrop);
        action.AddActionWaitDelegate(Rest, () =>
        {
            Facade.GameMgr.ShowJoy(true);
            Facade.GameMgr.SetRunning();
            DeInit();
            bool goesOn = LocalSave.Instance.BattleIn_GetIn();
            LocalSave.Instance.BattleIn_UpdateIn();
            if (goesOn) GameLogic.Release.Mode.RoomGenerate?.TakeUp();
        });
    }
}
