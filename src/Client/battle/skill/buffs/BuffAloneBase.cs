using System;
using System.Collections.Generic;
using System.Globalization;
using Jix.Util;
using TableTool;

/// <summary>One buff on one entity. This class does all that a row of the buff table can say; the numbered ones change single steps.</summary>
public class BuffAloneBase
{
    readonly List<Goods_goods.GoodData> attrList = new();
    readonly List<BuffData> mEffects = new();
    float startTime, endTime;
    bool bForever, isEnd, stunned;
    EElementType changeElement;

    protected Buff_alone buff_data { get; private set; }
    /// <summary>Who carries it.</summary>
    protected EntityBase m_Entity { get; private set; }
    /// <summary>Who sent it, if anybody.</summary>
    protected EntityBase? m_Target { get; private set; }
    protected float[] args { get; private set; }
    protected int mSkillType { get; private set; }
    protected GameObject? effect { get; private set; }
    protected float BuffTotalTime, BuffUpdatetime;
    HitSourceType SourceType;

    public int BuffID => buff_data.BuffID;
    public int mSkillLevel { get; private set; } = 1;
    /// <summary>Hits that came while its stack was full.</summary>
    public int mHitCount;

    protected virtual void OnInitData() { }
    protected virtual void OnStart() { }
    protected virtual void OnResetBuffTime(bool force) { }
    protected virtual void OnGoodData(Goods_goods.GoodData goodData) { }
    protected virtual void OnEffectCreate(GameObject effect) { }
    protected virtual void OnRemove() { }
    /// <summary>Changes what a tick deals.</summary>
    protected virtual float OnValue(float value) => value;

    static float Now => Updater.AliveTime;

    public void Init(EntityBase entity, BattleStruct.BuffStruct data, Buff_alone buff_data)
    {
        (this.buff_data, m_Entity, m_Target) = (buff_data, entity, data.entity);
        (mSkillLevel, mSkillType, args, SourceType) = (data.mSkillLevel, data.mSkillType, data.args ?? [], data.SourceType);
        BuffTotalTime = buff_data.Time;
        if (m_Target && buff_data.AttrName == "InfirmityBuffTime") BuffTotalTime += From.InfirmityBuffTime.Value;
        if (m_Target && buff_data.AttrName == "GodSpearBuffTime") BuffTotalTime += From.GodSpearBuffTime.Value;
        bForever = BuffTotalTime == 0;
        OnInitData();
        ResetBuffTime(true);
        InitEffects();
        OnStart();
    }

    EntityAttributeBase From => m_Target!.m_EntityData.attribute;

    void InitEffects()
    {
        if (buff_data.BuffType == 1)
        {
            if (GameLogic.Random(0, 100) < buff_data.DizzyChance)
            {
                CreateEffect();
                stunned = m_Entity.m_EntityData.GetCanDizzy();
            }
            if (stunned) m_Entity.m_EntityData.UpdateDizzy(1);
            ExcuteFirstEffects();
            if (!stunned) return;
        }
        else
        {
            CreateEffect();
            ExcuteFirstEffects();
        }
        ExcuteAttribute();
        ExcuteAttributes();
        foreach (string text in Ticks)
            if (GetGoodDataEvery(text) is { updatetime: > 0 } tick) mEffects.Add(tick);
    }

    protected string[] Ticks => buff_data.GetEffectListByLevel(mSkillLevel) ?? [];

    /// <summary>Lets the time start anew; a stun goes on as it is.</summary>
    public void ResetBuffTime(bool force)
    {
        if (buff_data.BuffType == 1 && !force) return;
        OnResetBuffTime(force);
        startTime = Now + Math.Max(buff_data.Delay_time, 0);       // an empty cell is -1
        // the cold leaves a boss twice as fast
        float share = buff_data.Attribute == "Att_Ice" && m_Entity.Type == EntityType.Boss ? 0.5f : 1;
        endTime = startTime + BuffTotalTime / 1000 * share;
        foreach (var tick in mEffects) tick.hurtCount = 0;
    }

    void ExcuteFirstEffects()
    {
        if (!buff_data.IsFirstEffect) return;
        if (buff_data.Attribute == "Att_Thunder") Excute_Thunder();
        else foreach (string text in Ticks) if (GetGoodDataEvery(text) is { } tick) ExcuteBuff(tick);
    }

    void ExcuteAttribute()
    {
        changeElement = GameLogic.GetElement(buff_data.Attribute);
        if (changeElement is not (EElementType.eFire or EElementType.eIce)) changeElement = 0;
        if (changeElement != 0 && m_Entity.m_Body) m_Entity.m_Body.AddElement(changeElement);
    }

    void ExcuteAttributes()
    {
        foreach (string text in buff_data.GetAttributesByLevel(mSkillLevel) ?? [])
        {
            var change = Goods_goods.GetGoodData(text);
            OnGoodData(change);
            attrList.Add(change);
            m_Entity.m_EntityData.ExcuteAttributes(change);
        }
    }

    // ---- ticks

    /// <summary>One repeated hit or heal, written "FixedDamage - 500/30|range:3": 30 every 500 ms, with settings for a script.</summary>
    public sealed class BuffData : Params
    {
        public int symbol, hurtCount;
        public float updatetime, value, current_time;
        public string hittype = "";

        public void SetArgs(string[] texts) { foreach (string text in texts) Add(text); }
        public int GetInputParamInt(string key, int define_val) => Int(key) ?? define_val;
        public float GetInputParamFloat(string key, float define_val) => Float(key) ?? define_val;
        public string GetInputParamStr(string key, string define_val) => Text(key) ?? define_val;
    }

    public BuffData? GetGoodDataEvery(string str2)
    {
        var parts = str2.Split('|', StringSplitOptions.RemoveEmptyEntries);
        var words = parts.Length > 0 ? parts[0].Split(' ') : parts;
        if (words.Length < 3) return null;
        var tick = new BuffData { hittype = words[0], symbol = Goods_goods.GetSymbol(words[1]), current_time = Now };
        int slash = words[2].IndexOf('/');
        tick.updatetime = slash >= 0 ? Number(words[2][..slash]) / 1000 : buff_data.DoInterval >= 1 ? buff_data.DoInterval / 1000f : -1;
        tick.value = Number(words[2][(slash + 1)..]) * tick.symbol / (tick.hittype.Contains('%') ? 100 : 1);
        if (m_Target && buff_data.AttrName == "GodSpearBuffTime") tick.updatetime += From.GodSpearBuffTime.Value / 1000f;
        BuffUpdatetime = tick.updatetime;
        if (parts.Length > 1) tick.SetArgs(parts);
        return tick;
    }

    static float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float value) ? value : 0;

    /// <summary>The settings alone.</summary>
    public BuffData GetArgsEvery(string str2)
    {
        var data = new BuffData();
        data.SetArgs(str2.Split('|', StringSplitOptions.RemoveEmptyEntries));
        return data;
    }

    public void OnUpdate()
    {
        if (isEnd || Now < startTime) return;
        DealBuffHit();
        isEnd = !bForever && Now >= endTime;
    }

    public bool IsEnd() => !bForever && Now >= endTime;

    /// <summary>A late tick catches up by one interval a frame.</summary>
    void DealBuffHit()
    {
        foreach (var tick in mEffects)
        {
            if (Now - tick.current_time < tick.updatetime) continue;
            ExcuteBuff(tick);
            tick.current_time += tick.updatetime;
            tick.hurtCount++;
        }
    }

    protected virtual void ExcuteBuff(BuffData data)
    {
        if (Amount(data) is not { } raw) return;
        float amount = ExcuteElement(OnValue(raw));
        bool trap = SourceType == HitSourceType.eTrap;
        if (trap) amount = (int)amount - GameConfig.MapGood.GetTrapHit();
        if (MathF.Abs(amount) < 1 || !m_Entity) return;
        if (trap) m_Entity.m_EntityData.ExcuteBuffsTrap(m_Target, BuffID, buff_data.Attribute ?? "", amount, mSkillType);
        else Deal(m_Entity, amount);
    }

    /// <summary>A hit or heal in this buff's name. Nobody is healed by waiting in a room that he has won.</summary>
    protected void Deal(EntityBase target, float amount, EntityBase? from = null)
    {
        if (amount > 0 && target == GameLogic.Self && GameLogic.Release.Entity.GetActiveEntityCount() == 0) return;
        target.m_EntityData.ExcuteBuffs(from ? from : m_Target, BuffID, buff_data.Attribute ?? "", amount, mSkillType);
    }

    float? Amount(BuffData data)
    {
        var (own, source) = (m_Entity.m_EntityData, m_Target ? m_Target.m_EntityData : null);
        return data.hittype switch
        {
            "FixedDamage" or "HPRecover" => data.value,
            "Attack%" => source == null ? 0 : WeaponHit(source, data.value) is var hit && hit != 0 ? hit : data.value * source.GetBodyHit(),
            "AttackBase%" => data.value * (source?.attribute.AttackValue.ValueCount ?? 0),
            "BodyHit%" => data.value * (source?.GetBodyHit() ?? 0),
            "SourceHPMax%" => data.value * (source?.MaxHP ?? 0),
            "SourceHP%" => data.value * (source?.CurrentHP ?? 0),
            "TargetHPMax%" or "HPRecover%" => data.value * own.MaxHP,
            "TargetHP%" => data.value * own.CurrentHP,
            "HPRecoverBase%" => data.value * own.attribute.HPValue.ValueCount,
            _ => null,
        };
    }

    static float WeaponHit(EntityData source, float share) =>
        share * source.GetAttackBase(source.m_Entity.m_Weapon?.m_Data is { } row ? source.m_Entity.IsBoos ? row.GetBossAttack() : row.Attack : 0);

    /// <summary>Fire and poison grow with their sender's skill in them.</summary>
    float ExcuteElement(float value) => !m_Target ? value : buff_data.Attribute switch
    {
        "Att_Fire" => (value - From.Att_Fire_Add.Value) * (From.Att_Fire_AddPercent.Value + 1),
        "Att_Poison" => (value - From.Att_Poison_Add.Value) * (From.Att_Poison_AddPercent.Value + 1),
        _ => value,
    };

    // ---- lightning that jumps on

    void Excute_Thunder()
    {
        float range = 0, other = 0, self = 0, count = 0;
        float share = m_Target ? m_Target.m_EntityData.GetAttackBase() / 10000f : 0;
        foreach (string text in Ticks)
        {
            var part = Goods_goods.GetGoodData(text);
            switch (part.goodType)
            {
                case "SelfAttack%": self = part.value * share; break;
                case "OtherAttack%": other = part.value * share; break;
                case "SelfFixedDamage": self = part.value; break;
                case "OtherFixedDamage": other = part.value; break;
                case "Range": range += part.value; break;
                case "Count": count += part.value + (GameLogic.Self ? GameLogic.Self.m_EntityData.mThunderCount : 0); break;
            }
        }
        float factor = args.Length > 0 ? args[0] : 1;
        if (self != 0)
        {
            m_Entity.m_EntityData.Modify_ThunderFire(1);
            Deal(m_Entity, self * factor);
        }
        var near = GameLogic.Release.Entity.GetRoundEntities(m_Entity, range, false);
        for (int i = 0; i < near.Count && i < count; i++)
        {
            Spark(near[i]);
            Deal(near[i], other * factor);
        }
        const int Sparks = 5000027;
        if (near.Count > 0) SoundManager.PlayAtPos(Sparks, m_Entity.position, null);
    }

    void Spark(EntityBase struck)
    {
        const int Line = 10007036;
        if (GameLogic.PlaceEffect(Line, struck.position) is not { } o) return;
        struck.m_EntityData.Modify_ThunderFire(1);
        o.GetComponent<ThunderLineCtrl>()?.UpdateEntity(m_Entity, struck);
    }

    // ---- what is seen

    /// <summary>Hangs an effect on the place of the body that its row names.</summary>
    public static GameObject? Attach(EntityBase entity, int fxId)
    {
        if (GameLogic.EffectRow(fxId) is not { } row || GameLogic.HangEffect(fxId, entity.GetKetNode(row.Node) ?? entity.Transform) is not { } o) return null;
        if (row.Node is > 0 and < 7 && entity.m_Body) o.Transform.LocalScale = new(entity.m_Body.Girth);
        return o;
    }

    void CreateEffect()
    {
        if (buff_data.OverlapCount > 1) m_Entity.AddUIBuffEffect(buff_data.Attribute ?? "");
        else if (effect || (effect = Attach(m_Entity, buff_data.FxId)) != null) OnEffectCreate(effect);
    }

    void RemoveEffect()
    {
        if (buff_data.OverlapCount > 1) m_Entity.RemoveUIBuffEffect(buff_data.Attribute ?? "");
        GameLogic.EffectCache(effect);
        effect = null;
    }

    /// <summary>Takes back what it gave.</summary>
    public void Remove()
    {
        foreach (var change in attrList) m_Entity.m_EntityData.ExcuteAttributes(Goods_goods.CopyGoodData(change, true));
        attrList.Clear();
        if (stunned) m_Entity.m_EntityData.UpdateDizzy(-1);
        stunned = false;
        RemoveEffect();
        if (changeElement != 0 && m_Entity.m_Body) m_Entity.m_Body.RemoveElement(changeElement);
        changeElement = 0;
        OnRemove();
    }

    protected float GetArgs(int idx) => idx < args.Length ? args[idx] : 0;
}
