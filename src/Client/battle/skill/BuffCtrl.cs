using System.Collections.Generic;

/// <summary>The buffs of an entity.</summary>
public sealed partial class BuffCtrl : EntityCtrlBase
{
    public override void OnStart(List<EBattleAction> actIds)
    {
        actIds.Add(EBattleAction.EBattle_Action_Add_Buff);
        actIds.Add(EBattleAction.EBattle_Action_Remove_Buff);
        SetUseUpdate();
    }
    public override void ExcuteCommend(EBattleAction id, object action)
    {
        if (action is BattleStruct.BuffStruct) Later();
    }
}
