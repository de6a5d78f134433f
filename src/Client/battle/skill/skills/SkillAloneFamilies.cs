using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>Brings a pet.</summary>
public class SkillAloneBabyBase : SkillAloneBase
{
    protected int mBabyID;
    protected EntityBabyBase? baby;

    protected override void OnInstall()
    {
        if (mBabyID == 0) SdkManager.Bugly_Report("SkillAloneBabyBase", $"OnInstall SkillAlone {ClassID} baby is null");
        baby = CreateBaby(mBabyID);
        if (!baby) return;
        baby.IsBaby = true;
        baby.SetParent(m_Entity);
        baby.Init(mBabyID, 1);
        Data.AddBaby(baby);
        m_Entity.AddBabySkillID(m_SkillData.SkillID);
        Undo(() =>
        {
            if (!m_Entity || !baby) return;
            m_Entity.RemoveBabySkillID(m_SkillData.SkillID);
            Data.RemoveBaby(baby);
            Everybody.RemoveBaby(baby);
        });
    }

    protected EntityBabyBase? CreateBaby(int babyID)
    {
        if (!m_Entity || babyID == 0 || Resources.Load<GameObject>("Game/Baby/BabyNode" + babyID) is not { } template) return null;
        float x = GameLogic.Random(-2f, 2f), z = GameLogic.Random(-2f, 2f);
        var o = template.Instantiate(GameNode.m_Battle.Transform);
        (o.Transform.LocalPosition, o.Transform.LocalScale) = (new(m_Entity.position.X + x, 0, m_Entity.position.Z + z), Vector3.One);
        return o.GetComponent<EntityBabyBase>();
    }
}

/// <summary>Where a monster dies, a part body may rise and fight for the owner.</summary>
public class SkillAlonePartBase : SkillAloneBase
{
    int partid, weight = 1, skillID;
    float time;
    readonly List<Goods_goods.GoodData> mAttrs = new();

    protected virtual void OnDeadAction(EntityBase deadentity, EntityPartBodyBase partbody) { }

    protected override void OnInstall()
    {
        foreach (string text in Args)
        {
            var setting = Goods_goods.GetGoodData(text);
            if (setting.goodType == "CallID") partid = (int)setting.value;
            else if (setting.goodType == "Time") time = setting.value / 1000;
            else if (setting.goodType == "Weight") weight = (int)setting.value;
            else if (setting.goodType == "SkillID") skillID = (int)setting.value;
            else mAttrs.Add(setting);
        }
        var call = new DeadCallData(partid, DeadAction, weight);
        Data.AddDeadCall(call);
        Undo(() => Data.mCallWeight.Remove(call));
    }

    void DeadAction(EntityBase dead)
    {
        if (!dead || m_Entity.CreatePartBody(partid, dead.position, time, m_Entity.GetSkillLevel(skillID, 1)) is not { } body) return;
        body.SetEntityType(EntityType.PartBody);
        OnDeadAction(dead, body);
        foreach (var change in mAttrs) body.m_EntityData?.ExcuteAttributes(change);
    }
}

/// <summary>Stops a number of hits.</summary>
public class SkillAloneShieldCountBase : SkillAloneBase
{
    protected override void OnInstall()
    {
        Charges(ArgInt(0), OnShieldCount);
        SayWhose();
    }

    void OnShieldCount(long left)
    {
        if (left >= 1 && !effect) effect = Wear(10007037);
        else if (left == 0) RemoveEffect();
    }

    public void ResetShieldCount() => Data.ResetShieldCount();
}

/// <summary>Takes damage in place of the hit points.</summary>
public class SkillAloneShieldValueBase : SkillAloneBase
{
    protected virtual long Amount => ArgInt(0);

    protected override void OnInstall()
    {
        long amount = Amount;
        Data.ExcuteAttributes("AddShieldValue", amount);
        SayWhose();
        Undo(() => Data.ExcuteAttributes("AddShieldValue", -amount));
    }

    public void ResetShieldHitValue() => Data.ResetShieldHitValue();
}
