/*
 * Keeps the state of one entity that comes and goes during a battle: stuns and other conditions,
 * time gates, the headshot decision, two shields and the elements on its arrows. Stuns and
 * invincibility are counted, so overlapping causes can end in any order. One shield holds charges
 * and the other hit points; a change to either passes through an update method that tells the
 * display or the listeners and, for the hero, stores both amounts. Element changes work out the
 * arrow's trail and head from the ElementData table.
 */
using System;
using System.Collections.Generic;
using Jix.Util;

public sealed partial class EntityData
{
    public int DizzyCount, InvincibleCount, InfirmityCount, GodSpearCount, NotGainOblation, MissHP_Count;
    public bool IsDisorder, IsHideGodDoor;
    /// <summary>
    /// Minus infinity makes the first check of each gate pass, whatever the clock shows.
    /// </summary>
    float mDizzyTime = float.NegativeInfinity, hittedSoundTime = float.NegativeInfinity, mTrapHitTime = float.NegativeInfinity;

    /// <summary>Starts or ends one cause of dizziness. A move that ends with it leaves a pose of its own: that of the stun comes last.</summary>
    public void UpdateDizzy(int count)
    {
        // Only crossing zero counts. With causes going 0, 1, 2, 1, 0 the stun starts at the first
        // step and ends at the last; the steps between tell nobody.
        bool was = IsDizzy();
        DizzyCount += count;
        if (IsDizzy() == was) return;
        m_Entity.OnDizzy?.Invoke(!was);
        if (was) m_Entity.mAniCtrlBase?.DizzyEnd();
        else m_Entity.m_AniCtrl.SendEvent("Dizzy", false, true);
    }
    public bool IsDizzy() => DizzyCount > 0;
    /// <summary>True when the last stun is long enough ago; the next one then counts from now.</summary>
    public bool GetCanDizzy() => Elapsed(ref mDizzyTime, attribute.Monster_DizzyDelay.Value);

    public void Modify_Invincible(bool value) => InvincibleCount += value ? 1 : -1;
    public bool GetInvincible() => InvincibleCount > 0;

    public void Modify_MissHP(bool value)
    {
        MissHP_Count += value ? 1 : -1;
        m_Entity.ShowHP(MissHP_Count < 1);
    }
    public bool GetMissHP() => MissHP_Count > 0;

    public bool GetIsInfirmity() => InfirmityCount > 0;
    public bool GetIsGodSpear() => GodSpearCount > 0;
    public bool GetIsDisorder() => IsDisorder;
    public bool GetIsNotGainOblation() => NotGainOblation > 0;
    public bool GetIsHideGodDoor() => IsHideGodDoor;

    /// <summary>At most one trap hit each half second.</summary>
    public bool GetCanTrapHit() => Elapsed(ref mTrapHitTime, 0.5f);
    public bool GetPlayHittedSound() => Elapsed(ref hittedSoundTime, 0.2f);

    static bool Elapsed(ref float last, float least)
    {
        // A refusal leaves the time alone, so asking often doesn't lengthen the wait. With 0.5: a
        // pass at 10.0, a refusal at 10.3, a pass at 10.5. A pass starts the next wait, so ask
        // only when the answer will be used.
        if (Updater.AliveTime - last < least) return false;
        last = Updater.AliveTime;
        return true;
    }

    bool bInitHeadShot, bHeadShot;

    /// <summary>Whether the hero kills this soldier with any bullet; decided once.</summary>
    public bool GetHeadShot()
    {
        if (m_Entity.Type != EntityType.Soldier || !GameLogic.Self) return false;
        if (!bInitHeadShot)
        {
            bInitHeadShot = true;
            // The hero's chance counts as it is at the first question; later changes to it don't
            // touch this soldier.
            bHeadShot = GameLogic.Random(0f, 1f) < GameLogic.Self.m_EntityData.attribute.HeadShot.Value;
        }
        return bHeadShot;
    }

    // ---- the shield that swallows a number of hits

    public long Shield_Count, Shield_CurrentCount;

    public void AddShieldCount(long count)
    {
        Shield_Count += count;
        Shield_CurrentCount += count;
        UpdateShieldCount();
    }
    /// <summary>Takes charges away that a skill gave, used or not; those of others stay.</summary>
    public void RemoveShieldCount(long count)
    {
        // The maximum falls first, as the next line caps by it. From 5 with 4 left, taking 2
        // leaves 3 of 3; with 1 left, that one stays.
        Shield_Count -= count;
        Shield_CurrentCount = Math.Min(Shield_CurrentCount, Shield_Count);
        UpdateShieldCount();
    }
    /// <summary>Gives used charges back.</summary>
    public void RefillShieldCount(long count)
    {
        Shield_CurrentCount = Math.Min(Shield_CurrentCount + count, Shield_Count);
        UpdateShieldCount();
    }
    public void ResetShieldCount()
    {
        Shield_CurrentCount = Shield_Count;
        UpdateShieldCount();
    }
    /// <summary>Uses one charge, when any is left, and tells how many are.</summary>
    public bool GetCanShieldCount()
    {
        if (Shield_CurrentCount <= 0) return false;
        Shield_CurrentCount--;
        // Listeners hear the new number before the checks below, which read the field again: a
        // listener that refills the shield keeps it from breaking.
        UpdateShieldCount();
        if (Shield_CurrentCount == 0) ShieldBreaks();
        else if (m_Entity.m_HPSlider) m_Entity.m_HPSlider.ShowTips("Fight_ShieldLeft", Shield_CurrentCount);
        return true;
    }
    public void UpdateShieldCount()
    {
        m_Entity.Shield_CountAction?.Invoke(Shield_CurrentCount);
        NoteShields();
    }
    void NoteShields() { if (m_Entity == GameLogic.Self) LocalSave.Instance.BattleIn_UpdateShield(Shield_CurrentHitValue, Shield_CurrentCount); }
    public void AddShieldCountAction(Action<long> action) => m_Entity.Shield_CountAction += action;
    public void RemoveShieldCountAction(Action<long> action) => m_Entity.Shield_CountAction -= action;

    // ---- the shield that takes damage

    const int ShieldLook = 10007041, Crack = 10007048, CrackSound = 1040076;
    public long Shield_CurrentHitValue;
    GameObject? mShieldObj;

    public long GetShield_CurrentHitValue() => Shield_CurrentHitValue;
    /// <summary>
    /// For a loss, attribute.Shield must already hold the new total. With a total of 100 and 30
    /// left, losing 40 lowers the total to 60 and keeps the 30; an untouched 100 would drop to 60.
    /// </summary>
    public void UpdateShieldValueChange(long change)
    {
        // what is taken away may have been used up
        Shield_CurrentHitValue = change > 0 ? Shield_CurrentHitValue + change : Math.Min(Shield_CurrentHitValue, attribute.Shield.Value);
        UpdateShieldValue();
    }
    public void ResetShieldHitValue()
    {
        Shield_CurrentHitValue = attribute.Shield.Value;
        UpdateShieldValue();
    }
    public void UpdateShieldValue()
    {
        if (m_Entity.m_HPSlider) m_Entity.m_HPSlider.UpdateHP();
        OnShieldObjUpdate();
        NoteShields();
    }

    /// <summary>
    /// Lets the shield take a hit. Returns what it keeps from the hit points: everything while it holds any value, so
    /// that its last point still stops a whole hit.
    /// </summary>
    public long GetShieldHitValue(long input_value, ref long absorptionvalue)
    {
        if (Shield_CurrentHitValue < 1) return 0;
        long value = input_value;
        // Absorption spares the shield, not the hit points. For a hit of 100 with 20 flat and 25%:
        // 80 remain, then 60; the shield loses 60, absorptionvalue is 40 and 100 is returned. The
        // hit must come in as a positive number, unlike real_hit in GetHurt.
        if (attribute.ShieldAbsorbValue.Value >= 1)
        {
            value = Math.Max(value - attribute.ShieldAbsorbValue.Value, 1);
            absorptionvalue = input_value - value;
        }
        if (attribute.ShieldAbsorbValuePercent.Value > 0)
        {
            value = Math.Max(value - MathJix.CeilBig(attribute.ShieldAbsorbValuePercent.Value * value), 1);
            absorptionvalue = input_value - value;
        }
        Shield_CurrentHitValue = Math.Max(Shield_CurrentHitValue - value, 0);
        UpdateShieldValue();
        // Comes after the update, so the shield's look is taken off before the breaking effect
        // plays.
        if (Shield_CurrentHitValue == 0) ShieldBreaks();
        return input_value;
    }

    void OnShieldObjUpdate()
    {
        if (!m_Entity.m_Body) return;
        // mShieldObj tells whether the look is on, so the object and the shader switch only when
        // the value crosses zero, not with every hit.
        if (Shield_CurrentHitValue > 0 && !mShieldObj)
        {
            mShieldObj = BuffAloneBase.Attach(m_Entity, ShieldLook);
            m_Entity.m_Body.ShowShieldShader(true);
        }
        else if (Shield_CurrentHitValue <= 0 && mShieldObj)
        {
            GameLogic.EffectCache(mShieldObj);
            mShieldObj = null;
            m_Entity.m_Body.ShowShieldShader(false);
        }
    }

    /// <summary>Only a hit breaks it: a skill that is learned anew takes its shield off for a moment.</summary>
    void ShieldBreaks()
    {
        if (m_Entity.m_HPSlider) m_Entity.m_HPSlider.ShowTips("破甲！");
        m_Entity.PlayEffect(Crack, m_Entity.position);
        SoundManager.PlayAtPos(CrackSound, m_Entity.position);
    }

    // ---- elements, and the look they give to arrows

    public sealed class BuffAttrData
    {
        public int count;
        public float attack = 1, resistance;
    }

    /// <summary>
    /// The order decides ties in Strongest: the earlier element wins. eThunderFire is absent
    /// because it is not counted here; GetHeadType answers with it when fire and thunder are both
    /// active.
    /// </summary>
    static readonly EElementType[] Elements =
        [EElementType.eNone, EElementType.eThunder, EElementType.eFire, EElementType.eIce, EElementType.ePoison];

    /// <summary>
    /// Must hold an entry for each of Elements before GetElementCount() or Strongest runs, since
    /// both index it directly and would throw on a missing key. ChangeElement passes over a type
    /// without one.
    /// </summary>
    public readonly Dictionary<EElementType, BuffAttrData> mBuffAttrList = new();
    public EElementType ArrowTrailType, ArrowHeadType;

    public void AddElement(EElementType type) => ChangeElement(type, 1);
    public void RemoveElement(EElementType type) => ChangeElement(type, -1);
    void ChangeElement(EElementType type, int change)
    {
        if (!mBuffAttrList.TryGetValue(type, out BuffAttrData? element)) return;
        element.count += change;
        // Both looks are worked out anew from all counts, so a removal falls back to the next in
        // line: with ice and poison the trail is poison's (20 over 10), and ice's once poison has
        // gone.
        ArrowTrailType = GetTrailType();
        ArrowHeadType = GetHeadType();
    }

    public int GetElementCount(EElementType type) => mBuffAttrList.TryGetValue(type, out BuffAttrData? element) ? element.count : 0;
    /// <summary>
    /// Counts kinds, not sources: three causes of fire and one of ice give 2 here, but 3 from the
    /// overload when asked for fire.
    /// </summary>
    public int GetElementCount()
    {
        int active = 0;
        foreach (EElementType type in Elements)
            if (mBuffAttrList[type].count > 0) active++;
        return active;
    }

    public EElementType GetTrailType() => Strongest(data => (data.TrailPath, data.TrailPriority));
    public EElementType GetHeadType()
    {
        if (GetElementCount(EElementType.eFire) <= 0 || GetElementCount(EElementType.eThunder) <= 0)
            return Strongest(data => (data.HeadPath, data.HeadPriority));
        Debug.Log("雷火");
        return EElementType.eThunderFire;
    }

    EElementType Strongest(Func<ElementDataClass, (string? Path, int Priority)> look)
    {
        // Starts below the table's priorities, so an element left at the default 0 can still win.
        // eNone is the answer when no active element has a path.
        var (best, priority) = (EElementType.eNone, int.MinValue);
        foreach (EElementType type in Elements)
        {
            if (mBuffAttrList[type].count <= 0) continue;
            var one = look(ElementData[type]);
            if (!string.IsNullOrEmpty(one.Path) && one.Priority > priority) (best, priority) = (type, one.Priority);
        }
        return best;
    }

    public void AddDeBuff(EElementType element) { }

    /// <summary>
    /// Shared by all entities. It needs an entry for each of Elements, as Strongest looks them up
    /// without a check. Head and trail priorities are compared only among their own kind.
    /// </summary>
    public static readonly Dictionary<EElementType, ElementDataClass> ElementData = new()
    {
        [EElementType.eNone] = new(),
        [EElementType.eThunder] = new() { TrailPath = "", HeadPriority = 20, HeadPath = "Effect/Attributes/ThunderHead", color = new(1, 1, 0.19215687f) },
        [EElementType.eFire] = new() { TrailPath = "", HeadPriority = 10, HeadPath = "Effect/Attributes/FireHead", color = new(1, 0.3529412f, 0) },
        [EElementType.eIce] = new() { TrailPriority = 10, TrailPath = "Effect/Attributes/IceTrail", HeadPath = "", color = new(0, 0.95686275f, 1) },
        [EElementType.ePoison] = new() { TrailPriority = 20, TrailPath = "Effect/Attributes/PoisonTrail", HeadPath = "", color = new(0.64705884f, 0, 0.7882353f) },
        [EElementType.eThunderFire] = new() { TrailPath = "", HeadPriority = 20, HeadPath = "Effect/Attributes/ThunderFireHead", color = new(1, 1, 0.19215687f) },
    };

    /// <summary>The colours of damage numbers by skill type.</summary>
    public static readonly Dictionary<int, ElementDataClass> SkillTypeData = new()
    {
        [0] = new(),
        [1] = new() { color = Color.Hex("#FFE08E") },
        [2] = new() { color = Color.Hex("#7ECB22") },
        [3] = new() { color = Color.Hex("#6C95FF") },
        [4] = new() { color = Color.Hex("#FF5151") },
        [5] = new() { color = Color.Hex("#FF873E") },
        [6] = new() { color = Color.Hex("#FD6CFD") },
        [11] = new(),
        [12] = new() { color = Color.Hex("#A3C1E5") },
    };
}
