public sealed partial class EntityAttributeBase
{
    /// <summary>Writes the set to the log.</summary>
    public void DebugValue()
    {
        void Line(string label, string value) => Debug.Log(label + value);

        Line("生命值 : ", Show(HPValue.Value));
        Line("生命回复增加值：", Show(HPAdd.Value));
        Line("生命回复% : ", Show(HPAddPercent.Value));
        Line("子弹值 : ", Show(BulletValue.Value));
        Line("攻击力 : ", Show(AttackValue.Value));
        Line("防御力 : ", Show(DefenceValue.Value));
        Line("移动速度 : ", Show(MoveSpeed.Value));
        Line("伤害加成% : ", Show(Attack_Value.Value));
        Line("伤害减免% : ", Show(Damage_Resistance.Value));
        Line("命中率 : ", Show(HitRate.Value));
        Line("闪避率 : ", Show(MissRate.Value));
        Line("暴击率 : ", Show(CritRate.Value));
        Line("抗暴击率 : ", Show(CritDefRate.Value));
        Line("格挡率 : ", Show(BlockRate.Value));
        Line("暴击伤害% : ", Show(CritValue.Value));
        Line("攻击速度% : ", Show(AttackSpeed.Value));
        Line("命中吸血 : ", Show(HitVampireResult));
        Line("击杀吸血 : ", Show(KillVampireResult));
        Line("陷阱伤害减免% : ", Show(TrapDef.Value));
        Line("飞行单位伤害减免% : ", Show(HitFromFly.Value));
        Line("对飞行单位伤害% : ", Show(HitToFlyPercent.Value));
        Line("对飞行单位伤害数值 : ", Show(HitToFly.Value));
        Line("Boss伤害减免% : ", Show(HitFromBoss.Value));
        Line("对Boss伤害加成% : ", Show(HitToBossPercent.Value));
        Line("对Boss伤害加成数值 : ", Show(HitToBoss.Value));
        Line("碰撞减伤% : ", Show(BodyHitted.Value));
        Line("秒杀小怪% : ", Show(HeadShot.Value));
        Line("反弹伤害% : ", Show(ReboundHit.Value));
        Line("反弹伤害敌方% : ", Show(ReboundTargetPercent.Value));
        Line("攻击修正% : ", Show(AttackModify.Value));
        Line("额外技能 : ", Show(ExtraSkill.Value));
        Line("经验获取% : ", Show(ExpGet.Value));
        Line("复活次数 : ", Show(RebornCount.Value));
        Line("击退系数% : ", Show(HitBack.Value));
        Line("碰撞伤害 : ", Show(BodyHit.Value));
        Line("体积% : ", Show(BodyScale.Value));
        Line("转头速率 : ", Show(RotateSpeed.Value));
        Line("超级暴击率% : ", Show(CritSuperRate.Value));
        Line("超级暴击伤害% : ", Show(CritSuperValue.Value));
        Line("被暴击暴击率% : ", Show(ByCritRate.Value));
        Line("暴击对虚弱怪物加成% : ", Show(InfirmityCritPercent.Value));
        Line("对虚弱怪物加成% : ", Show(InfirmityPercent.Value));
        Line("增加虚弱时间 : ", Show(InfirmityBuffTime.Value));
        Line("攻击距离修正% : ", Show(FindTargetPercent.Value));
        Line("战神之矛伤害加成% : ", Show(GodSpearPercent.Value));
        Line("战神之矛时间加长% : ", Show(GodSpearBuffTime.Value));
        Line("伤害加深% : ", Show(DamageDeepPercent.Value));
        Line("陷阱伤害加深% : ", Show(TrapDamageDeepPercent.Value));
        Line("敌人增加数量% : ", Show(EnemyNumPercent.Value));
        Line("祭品% : ", Show(GainOblationPercent.Value));
        Line("石币% : ", Show(GainStonePercent.Value));
        Line("天赋石% : ", Show(GainTalentPercent.Value));
        Line("兽粮% : ", Show(GainAnimalPercent.Value));
        for (int i = 0; i < ExceptionCount.Length; i++) Line($"异常状态数量{i}: ", Show(ExceptionCount[i].Value));
        Line("巫师出现次数 : ", Show(WizardShowNum.Value));
        Line("大力奇迹% : ", Show(MainBulletDmgPercent.Value));
        Line("攻击距离 : ", Show(FixAttackDistance.Value));
    }
}
