using System;
using ClientLogic;
using ClientLogic.Data;
using Engine;

/// <summary>Somebody in the middle of the game, so that windows have something to show.</summary>
static class SamplePlayer
{
    /// <param name="large">Every number is as long as it can get.</param>
    public static void Enter(int level, bool large)
    {
        if (!GameLogic.Hold)
        {
            var holder = new GameObject("Player");
            holder.AddComponent<HoldManager>();
            holder.AddComponent<SoundManager>();
            holder.AddComponent<ReleaseManager>();
        }
        var (player, save, tables) = (LogicClient.GetSingleton().GetMainPlayer(), LocalSave.Instance, TableTool.LocalModelManager.Instance);
        var run = player.GetGameRunData();
        run.AddWeeksInfo(false, 0);
        (run.GetCurWeeksInfo(false).CurStage, run.GetCurWeeksInfo(false).StageNum) = (Math.Clamp(level - 1, 1, 3), 4);

        var custom = player.GetSetting().CustomData;
        foreach (int slot in new[] { 0, 4, 315, 316, 337, 338 }) custom[slot] = 1;
        foreach (int slot in new[] { 303, 304, 305, 306, 321 }) custom[slot] = 3;
        custom[339] = 2;
        save.InitCustomData(custom);
        tables.Stage_Level_chapter1.Init(false);
        tables.Stage_Level_stagechapter.Init();
        custom[333] = tables.Stage_Level_stagechapter.GetCurrentMaxLevel(0);

        int now = (int)ClientNet.Common.Base.TimeAPI.GetTime();
        foreach (int type in new[] { 0, 3, 4, 5, 6, 7, 8, 9, 13 })
        {
            int opens = tables.BuildList.GetBuildDictByType(type)[0].PlayerLevel;
            var building = new BuildListInfo { BuildType = type, Level = level > opens || opens == 1 ? large ? 99 : 1 : 0, UpdateTime = now };
            if (level > opens) building.ValueList.Set(0, large ? 99999 : 18);
            if (level == opens + 1 && type != 3) building.LevelUpTime = now + (large ? 863_999 : 95);
            run.BuildList.Update(type, building);
        }
        save.InitBuildData(run.BuildList);

        for (int slot = 1; slot < 20; slot++) player.GetCurrencyBox().SetAmount(slot, large ? 1_234_567_890 : slot == 1 ? 24 : 1240);
        save.InitCharName(large ? "Wwwwwwwwwwwwwwwwwwww" : "Little Fern");
        save.InitCurrencyData(player.GetCurrencyBox().Amount, -1);
        save.SetLevel(large ? 9999 : level, false, false);
        save.SetExp(20);
        save.Init_equiplist();
        save.view_control_mask = 17;
    }
}
