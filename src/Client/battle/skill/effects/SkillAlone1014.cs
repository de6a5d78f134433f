using System;
using System.Collections.Generic;
using Jix.Util;

/// <summary>Leaves pieces on the ground as the entity moves; each sends its buff to the enemies on it.</summary>
public class SkillAlone1014 : SkillAloneBase
{
    float moved;

    public string respath { get; protected set; } = "";
    public string SkillEffectPath { get; protected set; } = "";
    public float createdis { get; protected set; }
    public float time { get; protected set; }
    public int debuffs { get; protected set; }
    public int SkillLevelBySkillID { get; protected set; } = -1;
    /// <summary>Every piece has its own look, in place of one that follows the entity.</summary>
    public bool isMoreTime { get; protected set; }

    protected override void OnInitData()
    {
        Read("Game/SkillPrefab/SkillAlone1014Effect", 0, "Game/SkillPrefab/SkillAlone1014", 0, 0);
        isMoreTime = GetInt("moretime", 0) == 1;
        LastLonger();
    }

    /// <summary>What the hero wears may say how long all paths last.</summary>
    protected void LastLonger() { if (Hero && Hero.m_EntityData.ExtraFireTime is > 0 and var worn) (isMoreTime, time) = (true, worn); }

    protected void Read(string look, float distance, string piece, int debuff, float seconds) =>
        (SkillEffectPath, createdis, respath, debuffs, SkillLevelBySkillID, time) =
        (GetStr("respath", look), GetFloat("distance", distance), GetStr("respathctrl", piece), GetInt("debuff", debuff), GetInt("skillid", -1), GetFloat("time", seconds));

    protected override void OnInstall()
    {
        if (!isMoreTime && (effect = GameLogic.EffectGet(SkillEffectPath)) is { } o)
        {
            if (o.GetComponent<AutoDespawn>() is { } timer) timer.Enabled = false;
            o.Active = false;
        }
        m_Entity.Event_PositionBy += OnPositionBy;
        Undo(() => m_Entity.Event_PositionBy -= OnPositionBy);
        WhenNextRoom(() => { if (effect) effect.Active = false; });
    }

    void OnPositionBy(Vector3 p)
    {
        if (effect)
        {
            TransformTool.SetActiveSelf(effect, true);
            effect.Transform.Position = m_Entity.position;
        }
        moved += p.Length();
        if (moved < createdis || respath.Length == 0) return;
        moved -= createdis;
        if (GameLogic.EffectGet(respath) is not { } piece) return;
        piece.Transform.Position = m_Entity.position;
        piece.GetComponent<SkillAloneGoodCtrlBase>()!.Init(m_Entity, this);
    }

    /// <summary>What follows the entity fades out where it is.</summary>
    public override void RemoveEffect()
    {
        if (!effect || !effect.Active)
        {
            base.RemoveEffect();
            return;
        }
        effect.GetOrAdd<AutoDespawn>().Enabled = true;
        GameLogic.EffectAutoDespawn(effect, 5);
        effect = null;
    }
}

/// <summary>A piece on the ground. It ends with its time or its room.</summary>
public abstract class SkillAloneGoodCtrlBase : PauseObject
{
    readonly List<EntityBase> mList = new();
    EntityBase m_Entity;
    GameObject? good;
    float time, starttime;
    int debuffs, mSkillLevel;
    Action<RoomGenerateBase.Room>? leave;

    protected virtual bool CanHitEntity(EntityBase target) => true;

    public void Init(EntityBase entity, SkillAlone1014 alone)
    {
        (m_Entity, debuffs, time, starttime) = (entity, alone.debuffs, alone.time, Updater.AliveTime);
        mSkillLevel = alone.SkillLevelBySkillID > 0 ? entity.GetSkillLevel(alone.SkillLevelBySkillID, alone.mSkillLevel) : alone.mSkillLevel;
        mList.Clear();
        GameLogic.Release.Bullet.AddWidget(this);
        GameLogic.Release.Mode.OnGotoNextRoom += leave = _ => DeInit();
        if (alone.isMoreTime && (good = GameLogic.EffectGet(alone.SkillEffectPath)) is { } look) GameTools.SetParentNormal(look, Transform);
    }

    protected override void UpdateProcess(float m_fInterpolation)
    {
        if (Updater.AliveTime - starttime > time) DeInit();
        else if (debuffs > 0)
            foreach (var enemy in mList) if (enemy) GameLogic.SendBuff(enemy, m_Entity, debuffs, mSkillLevel, 0);
    }

    public void DeInit()
    {
        GameLogic.Release.Mode.OnGotoNextRoom -= leave;
        GameLogic.Release.Bullet.RemoveWidget(this);
        GameLogic.EffectCache(good);
        good = null;
        GameLogic.EffectCache(GameObject);
    }

    static EntityBase? Who(Collider other) => other.GameObject.Layer == LayerManager.Player ? GameLogic.Release.Entity.GetEntityByChild(other.GameObject) : null;
    protected override void OnTriggerEnter(Collider other) { if (Who(other) is { } entity && m_Entity && !GameLogic.IsSameTeam(m_Entity, entity) && CanHitEntity(entity)) mList.Add(entity); }
    protected override void OnTriggerExit(Collider other) { if (Who(other) is { } entity) mList.Remove(entity); }
}

public class SkillAlone1014GoodCtrl : SkillAloneGoodCtrlBase;

public class SkillAlone1013 : SkillAlone1014;
public class SkillAlone1045 : SkillAlone1014;
public class SkillAlone1047 : SkillAlone1014;
public class SkillAlone1048 : SkillAlone1014;
public class SkillAlone1055 : SkillAlone1014;
public class SkillAlone1056 : SkillAlone1014
{
    protected override void OnInitData()
    {
        Read("Game/SkillPrefab/SkillAlone1056Effect", 1, "Game/SkillPrefab/SkillAlone1056", 1047, 1.5f);
        LastLonger();
    }
}
/// <summary>Only looks.</summary>
public class SkillAlone1075 : SkillAlone1014 { protected override void OnInitData() => SkillEffectPath = GetStr("respath", "Game/SkillPrefab/SkillAlone1075Effect"); }
public class SkillAlone1077 : SkillAlone1014;
public class SkillAlone1080 : SkillAlone1014;
