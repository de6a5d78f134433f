using System;
using Jix.Util;

/// <summary>In rooms that fight in waves or against the clock: which wave it is, and when the next one comes; in others that fill up again, how many are still to come.</summary>
public sealed class BattleLevelWaveCtrl : Component
{
    const int Frame = 10008062, Clock = 10008063, WarningChinese = 10008064, WarningEnglish = 10008130, Warning = 5;

    /// <summary>What monsters drop depends on the wave.</summary>
    public static int nowwave, maxwave;
    public static bool havewave;
    public static bool IsShown { get; private set; }

    public GameObject child;
    public Text Text_Wave;
    public Transform mEffectTran1, mEffectTran2;

    BattleLevelWaveData? mData;
    float starttime;
    int lastTime = int.MinValue;
    GameObject? mEffectObj2, mEffectObj3, mEffectObj4;

    public void SetActive(bool value) => child.Active = IsShown = value;
    public void Deinit()
    {
        SetActive(false);
        CleanEffect();
    }

    public void SetInfo(BattleLevelWaveData data)
    {
        mData = data;
        starttime = Updater.AliveTime;
        lastTime = int.MinValue;
        SetActive(data.showui);
        (nowwave, maxwave, havewave) = data.showui ? (data.currentwave, data.maxwave, true) : (0, 0, false);
        if (!data.showui)
        {
            CleanEffect();
            return;
        }
        if (data.toCome > 0)
        {
            Text_Wave.Value = Tell("battle_level_tocome", data.toCome);
            return;
        }
        Update();
        if (data.maxwave >= 0) return;
        var window = GameNode.BattleWindow;
        if (window == null) return;
        mEffectObj2 = GameLogic.PlayUIEffect(Frame, mEffectTran1, mEffectObj2);
        mEffectObj3 = GameLogic.PlayUIEffect(Clock, window, mEffectObj3);
    }

    protected override void Update()
    {
        if (mData is not { showui: true, toCome: 0 }) return;
        int left = (int)MathF.Ceiling(mData.lasttime - (Updater.AliveTime - starttime));
        if (left == lastTime) return;
        lastTime = left;
        Redraw(mData, left);
    }

    void Redraw(BattleLevelWaveData data, int left)
    {
        string time = LanguageManager.GetSecond(Math.Max(left, 0)), next = $"{Tell("battle_level_nexttime")}{Tell("：")}{time}";
        if (data.isTimeMode)
        {
            Text_Wave.Value = $"{Tell("限时模式")}{Tell("：")}{time}";
            int warning = WarningEffect();
            if (left == Warning && warning != 0) mEffectObj4 = GameLogic.PlayUIEffect(warning, mEffectTran2, mEffectObj4);
        }
        else Text_Wave.Value = $"{Tell("battle_level_wave")} {data.currentwave}/{data.maxwave}" + (data.currentwave < data.maxwave ? "     " + next : "");
        if (left >= 0) return;
        if (!data.isTimeMode && ++data.currentwave < data.maxwave)
        {
            SetInfo(data);
            return;
        }
        data.showui = false;
        SetActive(false);
    }

    static int WarningEffect() => LanguageManager.Instance.GetLanguageString() switch { "EN" => WarningEnglish, "CN_s" or "CN_t" => WarningChinese, _ => 0 };

    void CleanEffect()
    {
        Drop(Frame, ref mEffectObj2);
        Drop(Clock, ref mEffectObj3);
        Drop(WarningEffect(), ref mEffectObj4);
    }
    static void Drop(int id, ref GameObject? effect)
    {
        if (effect) GameLogic.StopUIEffect(id, effect, false);
        GameTools.Drop(ref effect);
    }
}
