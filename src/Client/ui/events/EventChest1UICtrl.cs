using System;
using System.Collections.Generic;
using TableTool;

/// <summary>A chest that may hold things, a trap, or its guards.</summary>
[Window(Layer.eInGame, Id = WindowID.WindowID_EventChect1, Mediator = NameConst.EventChest1Mediator, Template = "EventChest1UIPanel")]
public sealed class EventChest1UICtrl : EventUICtrlBase
{
    public EventChest1TurnCtrl mTurnCtrl;
    public ButtonCtrl Button_Start, Button_Close;
    public Text Text_Content;

    protected override void OnInit() => mTurnCtrl.Serve(Button_Start, Button_Close, Leave, () => GameLogic.Release.MapCreatorCtrl.Met());

    protected override void OnOpen()
    {
        base.OnOpen();
        Button_Start.GameObject.Active = true;
        Button_Close.GameObject.Active = GameLogic.Hold.BattleData.GetMode() != GameMode.eChest1;       // there it is what one came for
        string[] lists = Argument<string[]>(nameof(EventChest1Proxy)) ?? [];
        mTurnCtrl.InitGood(
        [
            new(TurnTableType.Boss), new(TurnTableType.Boss), new(TurnTableType.Boss), new(TurnTableType.Hitted),
            Thing(TurnTableType.SmallEquip, 0), Thing(TurnTableType.BigEquip, 1),
        ]);

        TurnTableData Thing(TurnTableType type, int list) =>
            list < lists.Length && int.TryParse(lists[list], out int id) && LocalModelManager.Instance.Drop_Drop.GetDropList(id) is [var thing, ..] ? new(type, thing.id) { Wrapped = true } : new(TurnTableType.Empty);
    }

    protected override void OnLanguageChange() => Text_Content.Value = Tell("宝箱描述", EventChest1TurnCtrl.Wound);

    /// <summary>Guards keep the room shut until they are beaten.</summary>
    protected override void OnClose()
    {
        mTurnCtrl.DeInit();
        TellRoom(WindowID.WindowID_EventChect1, mTurnCtrl.Result);
        if (mTurnCtrl.Result != TurnTableType.Boss) base.OnClose();
    }
}

/// <summary>The wheel turns under a hand that stands still, and both rattle.</summary>
public sealed class EventChest1TurnCtrl : WheelCtrl
{
    const float Rattle = .25f;
    /// <summary>Of a hundred parts of his life.</summary>
    public const int Wound = 30;

    protected override Transform Turning => child;
    protected override (float, float) FullSpeed => (.9f, 1.1f);
    protected override float Slows => .97f;
    protected override float EndDelay => .4f;
    protected override float AgainDelay => .4f;

    protected override void OnTurn(float speed)
    {
        child.LocalPosition = Somewhere(speed * Rattle);
        arrow.LocalPosition = Somewhere(speed * Rattle / 2);
    }
    static Vector3 Somewhere(float far) => new(Rng.Int(0, 2) == 0 ? far : -far, Rng.Int(0, 2) == 0 ? far : -far, 0);

    protected override void Grant(TurnTableData prize, GameTurnTableOneCtrl sector)
    {
        EntityHero hero = GameLogic.Self!;
        var tips = CInstance<TipsManager>.Instance;
        switch (prize.type)
        {
            case TurnTableType.Hitted:
                hero.ChangeHPMust(null, -Math.Min(hero.m_EntityData.MaxHP * Wound / 100, hero.m_EntityData.CurrentHP - 1));
                tips.Show(Tell("Chest_TrapTitle"), Tell("Chest_TrapContent", Wound));
                break;
            case TurnTableType.Boss:
                GameLogic.Release.Mode.RoomGenerate?.SendEvent(RoomGenerateChest1.Event_TurnTable_Boss);
                tips.Show(Tell("Chest_GuardsTitle"), Tell("Chest_GuardsContent"));
                break;
            case TurnTableType.SmallEquip or TurnTableType.BigEquip:
                GameLogic.Release.Mode.CreateGoods(hero.position, new List<BattleDropData> { new(FoodType.eEquip, default, LocalSave.GetNewEquipByID(prize.value, 1)) }, 2);
                LocalSave.Instance.base_lg.Game_LuckTurntable(prize.type, prize.id, prize.value);
                tips.Show(Tell("Chest_ThingTitle"), LocalSave.GetNewEquipByID(prize.value, 1)!.NameString);
                break;
        }
    }
}
