using System;
using System.Collections.Generic;
using System.Linq;
using ClientNet.Network;
using Com.Res;
using TableTool;

// What the pages hold. Their words are those of content/texts/testers.txt.
public sealed partial class GMCtrl
{
    static LocalSave Save => LocalSave.Instance;
    static LocalModelManager Tables => LocalModelManager.Instance;
    static ClientLogic.Logic.BaseLogic Server => Save.base_lg;

    const int Hero = 1001;
    bool isShield, isElite, isHero;

    IEnumerable<(string, Action)> Pages()
    {
        yield return (Tell("常用工具"), Common);
        yield return (Tell("卷轴工具"), () => Items(item => item.PropType is 1 or 4));
        yield return (Tell("宝箱工具"), () => Items(item => item.PropType == 5));
        string[] positions = ["武器工具", "头盔工具", "盔甲工具", "手套工具", "裤子工具", "鞋子工具", "戒指工具", "饰品工具"];
        for (int i = 0; i < positions.Length; i++)
        {
            int position = i;
            yield return (Tell(positions[i]), () => Items(item => item.PropType == 0 && item.Position == position));
        }
        yield return (Tell("宠物材料"), () => Items(item => item.PropType == 3));
        yield return (Tell("宝石工具"), () => Items(item => item.PropType == 2));
        yield return (Tell("所有技能"), () => Skills(_ => true, true));
        yield return (Tell("英雄技能"), () => Skills(skill => skill.SkillID is > 1000199 and <= 1001999, true));
        yield return (Tell("天赋技能"), () => Skills(skill => skill.SkillID is > 9100 and < 9200, false));
        yield return (Tell("装备技能"), () => Skills(skill => skill.SkillID is > 10000000 and < 11000000, true));
        yield return (Tell("宠物技能"), () => Skills(skill => skill.SkillID.ToString().StartsWith("3002"), true));
        yield return (Tell("怪物工具"), Monsters);
        yield return (Tell("宠物工具"), () => { foreach (var row in Tables.Character_Baby.GetAllBeans()) Add($"{row.BabyID} {Tell(row.Name)}", () => { }); });
        yield return (Tell("天赋工具"), () => { foreach (var row in Tables.Skill_slotout.GetAllBeans()) Add($"{row.GroupID} {Tell("天赋描述" + row.GroupID)}", () => { }); });
        yield return (Tell("部落工具"), Tribe);
        yield return (Tell("创建物件"), () => { foreach (var row in Tables.Goods_goods.GetAllBeans()) Add($"{row.GoodID} {row.Notes}", () => Lay(row.GoodID), close: true); });
        yield return (Tell("保存数据"), CustomData);
        yield return (Tell("窗口工具"), Windows);
        yield return (Tell("画面工具"), Look);
    }

    // ---- in a battle only: elsewhere these do nothing

    static void InBattle(Action<EntityHero> call) { if (GameLogic.GameState == EGameState.Gaming && GameLogic.Self) call(GameLogic.Self); }
    static MapCreator Room => GameLogic.Release.MapCreatorCtrl;

    void Common()
    {
        Add(Tell("解锁章节"), UnlockChapter);
        Add(Tell("跳转地图"), () => InBattle(_ =>
        {
            if (Number is not { } room || GameLogic.Release.Mode.RoomGenerate is not { } rooms) return;
            rooms.SetCurrentRoomID(room);
            // before the gates open nothing is known of the next room: a god's will do
            if (Room.m_RoomConfigList.Count == 0)
            {
                Room.m_RoomConfigList.Add(2001);
                Room.m_RoomChildList.Add(2101);
            }
            rooms.EnterDoor("");
        }), close: true);
        AddFlag(Tell("精英模式"), () => isHero, on => GameLogic.Hold.BattleData.SetHeroMode(isHero = on));
        foreach (var (name, type, amount) in new[] { ("添加金币", 3, 1000), ("添加钻石", 2, 1000), ("添加锻造石", 8, 1000), ("添加天赋石", 9, 1000), ("添加兽粮", 10, 1000), ("小宝箱钥匙", 4, 1),
            ("大宝箱钥匙", 5, 1), ("添加祭品", 11, 1000), ("添加命运钥匙", 12, 1000), ("添加木材", 7, 1000), ("添加石料", 6, 1000) })
            Add(Tell(name), () =>
            {
                // of diamonds a second number says that they count as bought
                string[] pieces = type == 2 ? Typed.Split(',') : [Typed];
                Server.Item_GMCreateCurrenty(0, pieces.Length == 1 ? Read(pieces[0]) ?? amount : amount, type, pieces.Length == 2 && Read(pieces[1]) is { } and not 0);
            });
        Add(Tell("添加图纸"), () => Server.Item_GMCreateItem(40002, NumberOr(1)));
        Add(Tell("添加燃料"), () => Server.Item_GMCreateItem(40003, NumberOr(1)));
        Add(Tell("添加攻击"), () => Grow($"Attack% + {NumberOr(100)}"));
        Add(Tell("添加血量"), () =>
        {
            Grow($"HPMax% + {NumberOr(100)}");
            InBattle(hero => hero.m_EntityData.ChangeHP(hero, hero.m_EntityData.MaxHP));
        });
        Add(Tell("添加血量ABS"), () => Grow($"HPMax + {NumberOr(100)}"));
        Add(Tell("大幅提升"), () => Grow("Attack% + 1000", "HPMax% + 1000"));
        Add(Tell("创建掉落物"), () => InBattle(hero =>
        {
            var cell = Room.GetRoomXY(hero.Transform.Position);
            Room.CreateGoodExtra(NumberOr(9003), cell.x, cell.y);
        }), close: true);
        Add(Tell("神的祝福"), () => WindowUI.ShowWindow(WindowID.WindowID_EventGodWish), close: true);
        Add(Tell("神秘商人"), () => WindowUI.ShowWindow(WindowID.WindowID_EventBlackShop), close: true);
        Add(Tell("技能三选一"), () => InBattle(hero =>
        {
            hero.NowSkillType = NumberOr(1);
            WindowUI.ShowWindow(WindowID.WindowID_GetSkillList);
        }), close: true);
        Add(Tell("设置等级"), () =>
        {
            Server.Player_GMLevelUp(NumberOr(0));
            Save.SaveUserInfo(true);
        });
        Add(Tell("增加经验"), () =>
        {
            Server.Player_GMAddExp(NumberOr(0));
            Save.SaveUserInfo(true);
            if (!Save.IsGuideNow && !WindowUI.IsWindowOpened(WindowID.WindowID_GuideChat)) mSequencePool.Get().Wait(.5f).Call(ShowLevelUp);
        });
        Add(Tell("离线奖励"), () => WindowUI.ShowWindow(WindowID.WindowID_OffLine), close: true);
        Add(Tell("是否攻击"), () => Save.PlayerCanAttack = !Save.PlayerCanAttack);
        Add(Tell("显示通关数"), () => inputText.Text = $"{Save.mStage.MaxLevel}");
        Add(Tell("移除所有技能"), RemoveSkills);
        Add("MemGC", () => GC.Collect());
        Add(Tell("自杀"), () => InBattle(hero => hero.ChangeHP(hero, -2 * hero.m_EntityData.MaxHP)));
        Add(Tell("显示引导对话"), () => GameLogic.Hold.Guide.ShowGuideChat(NumberOr(0), true, 0, 5));
    }

    void UnlockChapter()
    {
        string[] pieces = Typed.Split(',');
        if (Read(pieces[0]) is { } chapter && chapter >= 1 && chapter <= Tables.Stage_Level_stagechapter.GetMaxChapter(false))
            Server.Item_ReportStageSuccess(chapter, pieces.Length > 1 && Read(pieces[1]) == 1);
    }

    static void Grow(params string[] attributes) => InBattle(hero => { foreach (string one in attributes) hero.Gain(one); });

    static void ShowLevelUp()
    {
        if (Save.ShowUpLevel < 1) return;
        WindowUI.ShowWindow(WindowID.WindowID_LevelUp, new LevelUpProxy(new() { level = Save.ShowUpLevel }));
        Save.ShowUpLevel = -1;
    }

    void Items(Predicate<Equip_equip> shown)
    {
        foreach (var item in Tables.Equip_equip.GetAllBeans())
            if (shown(item)) Add($"{Tell(item.Name)} {item.Quality}", () => Server.Item_GMCreateItem(item.Id, NumberOr(1)));
    }

    static void RemoveSkills() => InBattle(hero => hero.UnInstallAllSkills(true));

    void Skills(Predicate<Skill_skill> shown, bool remove)
    {
        if (remove) Add(Tell("移除所有技能"), RemoveSkills);
        foreach (var skill in Tables.Skill_skill.GetAllBeans())
            if (shown(skill)) Add($"{skill.SkillID} {LanguageManager.GetSkillName(skill.SkillID)}", () => InBattle(hero =>
            {
                int level = Read(Typed.Split('|')[0]) ?? 1;
                hero.LearnSkill(skill.SkillID, level, true);
                Save.BattleIn_UpdateLearnSkill(skill.SkillID, level);
                Mvc.Send(BATTLE_CHOOSESKILL_SKILL_CHOOSE, skill.SkillID, $"{level}");
            }));
    }

    void Monsters()
    {
        AddFlag(Tell("护甲怪"), () => isShield, on => isShield = on);
        AddFlag(Tell("精英怪"), () => isElite, on => isElite = on);
        foreach (var row in Tables.Soldier_soldier.GetAllBeans())
            if (row.CharID != Hero && row.Notes?.Contains("灵魂") != true && row.Notes?.Contains("墓碑") != true) Add($"{row.CharID} {row.Notes}", () => AddSoldier(row.CharID), close: true);
    }

    void AddSoldier(int id) => InBattle(_ =>
    {
        var data = new MapCreator.CreateData { entityid = id };
        var free = Room.GetNearEmptyList(default, out var _, Math.Min(Room.width, Room.height));
        if (free.Count > 0)
        {
            var place = Room.GetWorldPosition(free[Rng.Int(0, free.Count)]);
            (data.x, data.y) = (place.X, place.Z);
        }
        if (MapCreator.GetGoodType(id) == MapCreator.MapGoodType.Soldier) (data.bShield, data.m_bElite) = (isShield, isElite);
        Room.CreateEntityOneWorld(data, made =>
        {
            if (!isElite || NumberOr(1) is not (>= 1 and <= 10 and var kind)) return;
            made.AddSkillAuto(9001000 + kind, 1);
            if (made.m_HPSlider) made.m_HPSlider.UpdateSkillIcon(9001000 + kind, 0);
        });
    });

    static void Lay(int good) => InBattle(hero =>
    {
        var cell = Room.GetRoomXY(hero.Transform.Position);
        Room.CreateGood(good, cell.x, cell.y);
    });

    void Tribe()
    {
        foreach (var (name, call) in new (string, Action<int>)[]
        {
            ("开启建筑", Server.Player_BuildOpenBuild), ("建筑升级", Server.Player_BuildListLevelUp), ("获取建筑奖励", Server.Player_BuildListGetReward),
            ("随机商品", n => Server.Shop_RandShopRefresh(1, n == 1)), ("购买商品", n => Server.Shop_RandShopBuyItem(n, 1, 1)),
        })
            Add(Tell(name), () => call(NumberOr(0)));
    }

    void CustomData()
    {
        foreach (var slot in Enum.GetValues<ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE>().Distinct())
        {
            int k = (int)slot;
            if (k < 0 || k >= Save.CustomData.Length) continue;
            Add($"{slot}{k}\n value:{Save.CustomData[k]}", () =>
            {
                if (Number is not { } value) return;
                Server.UpdateCustomData(k, value, true);
                Show(CustomData);
            });
        }
    }

    // ---- what testers look at

    void Windows()
    {
        Add(Tell("窗口状态"), WindowUI.PrintWindowState);
        foreach (var (id, window) in UIResourceDefine.windowClass)
            if (window.Class != null) Add($"{(int)id} {id.ToString()["WindowID_".Length..]}", () =>
            {
                Samples.Register();
                WindowUI.ShowWindow(id);
            }, close: true);
    }

    void Look()
    {
        Add(Tell("调试设置"), () => WindowUI.ShowWindow(WindowID.WindowID_SettingDebug), close: true);
        Add(Tell("测试公告"), () => WindowUI.ShowWindow(WindowID.WindowID_TestNotice), close: true);
        AddFlag(Tell("帧率"), () => Has<FPSDisplay>(), Put<FPSDisplay>);
        AddFlag(Tell("帧率框"), () => Has<FPSBehaviour>(), Put<FPSBehaviour>);
        AddFlag(Tell("网络延迟"), () => GameObject.GetComponent<PingTest>() != null, on => { if (on) GameObject.AddComponent<PingTest>(); else GameObject.GetComponent<PingTest>()!.Destroy(); });
        Add(Tell("网络流量"), () => ShowNote(string.Join('\n', PacketPool.GetSingleton().GetPacketCountInfo().Lines())));
        Add(Tell("占用内存"), () => ShowNote(Com.Res.ResourceManager.Instance.GetMemoryOutput() + Com.Res.ResourceManager.Instance.GetMemoryOutputDetail()));
        Add(Tell("释放资源"), () => Com.Res.ResourceManager.Instance.ClearAllUnUsedAssets());
        Add($"{Tell("换回旧内容")} {ContentVersions.Current}", () => { if (ContentVersions.GoBack(Tell("换回旧内容"))) Com.Core.Facade.GameMgr.ReStart(); }, close: true);
        Add(Tell("画面大小"), () => Com.Core.Facade.CameraMgr.uiCamera.SetScreenReslution(NumberOr(100) / 100f, true));
        Add(Tell("重读表格"), () => ShowNote($"{Typed}: {GameTable.Instance.ReloadTable(Typed)}"));
        Add(Tell("重新进入"), Com.Core.Facade.GameMgr.ReStart, close: true);
    }

    static bool Has<T>() where T : Component => GameObject.FindComponents<T>().Length > 0;

    static void Put<T>(bool on) where T : Component, new()
    {
        if (on) ResourceManager.Load<GameObject>("UIPanel/" + typeof(T).Name)!.Instantiate(GameNode.m_TipsUI);
        else foreach (var one in GameObject.FindComponents<T>()) one.GameObject.Destroy();
    }
}
