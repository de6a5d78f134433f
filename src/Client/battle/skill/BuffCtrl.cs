using System.Collections.Generic;

/// <summary>Adds, steps and removes an entity's buffs.</summary>
public partial class BuffCtrl : EntityCtrlBase
{
    public override void OnStart(List<EBattleAction> actIds)
    {
        actIds.Add(EBattleAction.EBattle_Action_Add_Buff);
        actIds.Add(EBattleAction.EBattle_Action_Remove_Buff);
    }

    public override void ExcuteCommend(EBattleAction id, object action)
    {
        if (id is EBattleAction.EBattle_Action_Add_Buff or EBattleAction.EBattle_Action_Remove_Buff) Later();
    }
}
