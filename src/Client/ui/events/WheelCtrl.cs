using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Six prizes and a spin, which a touch ends at once. The server draws where it stops; without one it gives what it stops at. The battle stands still meanwhile.</summary>
public abstract class WheelCtrl : Component
{
    const float TopSpeed = 20, Slowest = .2f, Sector = 60;
    const float Patience = 3;
    /// <summary>How long one sees what it has stopped at.</summary>
    const float Look = 1;
    const int PassSound = 1000005;

    static WheelCtrl? spinning;

    public List<GameTurnTableOneCtrl> mList;
    public Transform child, arrow;

    /// <summary>What the last spin brought, once it is over.</summary>
    public TurnTableType Result { get; private set; }

    /// <summary>Has the server draw and pay by a command of its own. Such a wheel turns once, and without an answer it brings nothing.</summary>
    public Action? Ask;
    /// <summary>Happens when all is over.</summary>
    public Action TurnEnd = () => { };

    protected readonly SequencePool steps = new();
    float speed, fullSpeedUntil, waitsUntil, passed;
    int playCount;
    int? drawn;
    bool slows, hurries;

    /// <summary>What turns, and which way.</summary>
    protected abstract Transform Turning { get; }
    protected abstract (float Least, float Most) FullSpeed { get; }
    /// <summary>What a frame leaves of a slow spin; a fast one loses less.</summary>
    protected abstract float Slows { get; }
    protected abstract float EndDelay { get; }
    protected abstract float AgainDelay { get; }
    protected abstract void Grant(TurnTableData prize, GameTurnTableOneCtrl sector);
    protected virtual void OnTurn(float speed) { }
    protected virtual void OnStop(GameTurnTableOneCtrl sector) { }

    Action given = () => { };

    /// <summary>One button spins it, and the window closes when it is done. The other leaves when that is meant, since nobody finds it again; but not what turns.</summary>
    /// <param name="given">It has paid: nobody finds it again after a break either.</param>
    public void Serve(ButtonCtrl start, ButtonCtrl close, Action leave, Action given)
    {
        (TurnEnd, this.given) = (leave, given);
        close.onClick = () => { if (start.GameObject.Active) WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell("转盘_离开"), leave); };
        start.onClick = () =>
        {
            start.GameObject.Active = false;
            Init();
        };
    }

    static readonly int[] qualities = [1, 1, 1, 3, 3, 4];

    /// <summary>Sectors of gold, "1,60", and diamonds, "2,5", as a chapter's row has them. The server pays by the same list.</summary>
    public static List<TurnTableData> Money(string[]? sectors)
    {
        var prizes = new List<TurnTableData>();
        for (int i = 0; i < qualities.Length; i++)
            prizes.Add(i < sectors?.Length && sectors[i].Split(',') is [var kind, var text] && int.TryParse(text, out int amount) && amount > 0
                ? new(kind == "1" ? TurnTableType.Gold : TurnTableType.Diamond, amount, qualities[i]) : new(TurnTableType.Empty));
        return prizes;
    }

    public void InitGood(List<TurnTableData> prizes)
    {
        DeInit();
        playCount = 0;
        Result = TurnTableType.eInvalid;
        for (int i = 0; i < prizes.Count; i++) prizes[i].id = i;
        GameTools.RandomSort(prizes);
        for (int i = 0; i < mList.Count; i++) mList[i].Init(prizes[i]);
    }

    /// <summary>Spins.</summary>
    public void Init()
    {
        speed = TopSpeed;
        fullSpeedUntil = Time.Real + Rng.Float(FullSpeed.Least, FullSpeed.Most);
        passed = 0;
        (slows, hurries, drawn, waitsUntil) = (false, false, null, 0);
        Turning.LocalEulerAngles = Vector3.Zero;
        if (!GameLogic.Self || !ClientLogic.LogicClient.GetSingleton().GetMainPlayer().GetIsConnected()) return;
        (spinning, waitsUntil) = (this, Time.Real + Patience);
        if (Ask != null) Ask();
        else LocalSave.Instance.base_lg.Game_SpinTurntable();
    }

    /// <summary>What the server has drawn: a sector, and the value of its prize.</summary>
    public static void StopAt(int sector, int value)
    {
        if (!spinning || spinning.speed <= 0 || spinning.slows) return;
        spinning.drawn = sector;
        if (value > 0 && spinning.Sectors(sector) is { } one) one.Init(one.mData with { value = value });
    }

    GameTurnTableOneCtrl? Sectors(int id) => mList.Find(one => one.mData.id == id);

    /// <summary>Whether it stops at the drawn sector when it slows down from now on.</summary>
    bool StopsThere()
    {
        if (drawn is not { } id || Sectors(id) is not { } sector) return Time.Real >= waitsUntil;
        float way = 0;
        for (float v = Slower(TopSpeed); ; v = Slower(v))
        {
            way += v;
            if (v < Slowest) break;
        }
        float angle = sector.Transform.EulerAngles.Z - arrow.EulerAngles.Z + (Turning == arrow ? way : -way);
        return MathF.Abs(MathF.IEEERemainder(angle, 360)) <= TopSpeed / 2 + .1f;
    }

    float Slower(float speed) => speed * (Slows + (speed < .5f ? 0 : speed < 3 ? .01f : .02f));

    public void DeInit()
    {
        speed = 0;
        steps.Clear();
        CInstance<TipsManager>.Instance.Lift(null);
    }

    protected override void Update()
    {
        if (speed <= 0) return;
        hurries |= Input.Touches is [{ Phase: TouchPhase.Began }];
        if (hurries && drawn is { } id && Sectors(id) is { } there)
        {
            float rest = there.Transform.EulerAngles.Z - arrow.EulerAngles.Z;
            Turning.LocalEulerAngles += new Vector3(0, 0, Turning == arrow ? rest : -rest);
            Stop();
            return;
        }
        slows |= Time.Real >= fullSpeedUntil && StopsThere();
        if (slows) speed = Slower(speed);
        Turning.LocalEulerAngles -= new Vector3(0, 0, speed);
        passed += speed;
        if (passed >= Sector)
        {
            passed -= Sector;
            SoundManager.PlayUI(PassSound);
        }
        OnTurn(speed);
        if (speed < Slowest) Stop();
    }

    void Stop()
    {
        speed = 0;
        var sector = mList[0];
        foreach (var one in mList) if (Distance(one) < Distance(sector)) sector = one;
        sector.Init(sector.mData with { Wrapped = false });      // now one sees what was in it
        var prize = sector.mData;
        OnStop(sector);
        if (Ask != null && drawn == null)
        {
            CInstance<TipsUIManager>.Instance.Show(ETips.Tips_NetError);
            steps.Get().Wait(EndDelay).Call(() => End(TurnTableType.Empty)).Real();
            return;
        }
        if (GameLogic.Self)
        {
            Grant(prize, sector);
            given();
        }
        playCount++;
        bool again = Ask == null && GameLogic.Self && GameLogic.Self.m_EntityData.TurnTableCount >= playCount;
        steps.Get().Wait(Look).Call(() => sector.Init(new(TurnTableType.Get) { id = prize.id })).Wait(again ? AgainDelay : EndDelay).Call(again ? Init : () => End(prize.type)).Real();
    }

    void End(TurnTableType prize)
    {
        Result = prize;
        CInstance<TipsManager>.Instance.Lift(null);
        TurnEnd();
    }

    float Distance(GameTurnTableOneCtrl one) => MathF.Abs(MathF.IEEERemainder(one.Transform.EulerAngles.Z - arrow.EulerAngles.Z, 360));

    protected override void OnDestroy() => DeInit();
}

/// <summary>A hand turns over a wheel that stands still.</summary>
public sealed class GameTurnTableCtrl : WheelCtrl
{
    /// <summary>Where its button was, one reads what it has brought.</summary>
    const float ButtonHeight = -320;

    protected override Transform Turning => arrow;
    protected override (float, float) FullSpeed => (.6f, .9f);
    protected override float Slows => .96f;
    protected override float EndDelay => 1;
    protected override float AgainDelay => .5f;

    protected override void OnStop(GameTurnTableOneCtrl sector) => steps.Add(arrow.RotateTo(sector.Transform.LocalEulerAngles, .2f).Real());

    protected override void Grant(TurnTableData prize, GameTurnTableOneCtrl sector)
    {
        EntityHero hero = GameLogic.Self!;
        var tips = CInstance<TipsManager>.Instance;
        tips.Lift(ButtonHeight);
        switch (prize.type)
        {
            case TurnTableType.ExpBig or TurnTableType.ExpSmall:
                GameLogic.Release.Mode.CreateGoods(hero.position, GameLogic.GetExpList(prize.value), 2);
                Book(prize.value);
                tips.Show(Tell("GameTurn_ExpTitle"), Tell("GameTurn_ExpContent", prize.value));
                break;
            case TurnTableType.PlayerSkill:
                hero.DoLearnSkill(prize.value, -1);
                hero.AddSkill(prize.value, hero.GetLearnSkill()[prize.value], -1);
                tips.ShowSkill(prize.value);
                break;
            case TurnTableType.EventSkill:
                int skill = GameTurnTableOneCtrl.EventSkill(prize.value);
                hero.AddSkill(skill, 1, -1);
                tips.ShowSkill(skill);
                break;
            case TurnTableType.HPAdd:
                EventAngelUICtrl.Rest(hero);
                break;
            case TurnTableType.Empty:
                tips.Show(Tell("GameTurn_EmptyTitle"), Tell("GameTurn_EmptyContent"));
                break;
            case TurnTableType.Gold:
                int gold = prize.value * (GameLogic.Release.MapCreatorCtrl.GetTurnTableGold() / 100);
                Fly(CurrencyType.Gold, gold);
                tips.Show(Tell("GameTurn_GoldTitle"), Tell("GameTurn_GoldContent", gold));
                break;
            case TurnTableType.Diamond:
                Fly(CurrencyType.Diamond, prize.value);
                tips.Show(Tell("GameTurn_DiamondTitle"), Tell("GameTurn_DiamondContent", prize.value));
                break;
            case >= TurnTableType.Reward_Gold2:
                GameLogic.Hold.BattleData.SetRewardType(prize.type);
                var (what, factor) = prize.type.Factor();
                tips.Show(Tell("GameTurn_RewardTitle"), Tell("GameTurn_Reward" + what, factor));
                SoundManager.PlayUI(1060067);
                break;
        }

        void Book(int amount) => LocalSave.Instance.base_lg.Game_LuckTurntable(prize.type, prize.id, amount);
        void Fly(CurrencyType type, int amount)
        {
            if (Ask != null) return;        // it is paid already
            LocalSave.Instance.AddFlyCurrency(new() { flyCurrencyType = LocalSave.GetCurrencySlot((int)type), flyCurrencyNum = amount, flystartpos = sector.child.Position });
            Book(amount);
        }
    }
}

/// <summary>A prize on its wheel.</summary>
public sealed class GameTurnTableOneCtrl : Component
{
    const float Pulse = .18f;

    public Transform child;
    public Image Image_Icon;
    public Text Text_Value;
    /// <summary>Shows a thing with its quality.</summary>
    public PropOneEquip equipone;

    public TurnTableData mData { get; private set; } = new(TurnTableType.Empty);

    protected override void Awake() => equipone.SetButtonEnable(false);

    /// <summary>The card of such a prize.</summary>
    public static int EventSkill(int value) => LocalModelManager.Instance.Room_eventgameturn.GetBeanById(value)?.GetID ?? 0;

    public void Init(TurnTableData data)
    {
        mData = data;
        child.LocalScale = Vector3.One;
        if (data.type == TurnTableType.Get)
        {
            child.ScaleTo(new(1.3f), Pulse).Then(child.ScaleTo(Vector3.One, Pulse)).Real().Call(() => Show(data));
            return;
        }
        Show(data);
    }

    void Show(TurnTableData data)
    {
        bool thing = !data.Wrapped && data.type is (TurnTableType.BigEquip or TurnTableType.SmallEquip);
        equipone.GameObject.Active = thing;
        Image_Icon.Enabled = !thing;
        Image_Icon.Transform.LocalScale = new(data.type == TurnTableType.ExpSmall ? .65f : 1);
        Text_Value.Value = data.type switch
        {
            TurnTableType.ExpBig or TurnTableType.ExpSmall => Tell("GameTurn_Exp", data.value),
            TurnTableType.HPAdd => Tell("GameTurn_HPAdd"),
            TurnTableType.Empty => Tell("GameTurn_EmptyTitle"),
            TurnTableType.PlayerSkill => Tell("GameTurn_Grows", LanguageManager.GetSkillName(data.value)),
            TurnTableType.EventSkill => LanguageManager.GetSkillName(EventSkill(data.value)),
            TurnTableType.Gold or TurnTableType.Diamond => $"x{data.value}",
            >= TurnTableType.Reward_Gold2 => Tell("GameTurn_" + data.type.Factor().What, data.type.Factor().Times),
            _ => "",
        };
        if (LocalSave.QualityColors.TryGetValue(data.quality, out var color)) Text_Value.Color = color;
        if (thing) equipone.InitEquip(data.value, 1);
        else Image_Icon.Sprite = data.type switch
        {
            TurnTableType.PlayerSkill => SpriteManager.GetSkillIconByID(data.value),
            TurnTableType.EventSkill => SpriteManager.GetSkillIconByID(EventSkill(data.value)),
            TurnTableType.HPAdd => SpriteManager.GetSkillIcon(data.value),
            TurnTableType.Gold => SpriteManager.GetUICommon("Currency_Gold"),
            TurnTableType.Diamond => SpriteManager.GetUICommon("Currency_Diamond"),
            TurnTableType.Get => SpriteManager.GetBattle("GameTurn_Tick"),
            >= TurnTableType.Reward_Gold2 => SpriteManager.GetBattle(data.type.ToString()),
            _ => SpriteManager.GetBattle("GameTurn_" + data.type),
        };
    }
}
