/*
 * Lists the smithing plans in Save.allFormulaList, narrowed by four tabs, and lets the player keep
 * a plan or reuse its materials. A tab puts its filter into shown and calls UpdatePlanItem, which
 * rebuilds plans and gives their count to the list; the update callback then fills a row from
 * plans by index. Open sets that callback and the close button before it fills the list. A row
 * hands its material amounts to the action that was given to Open.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;

/// <summary>What others and the player have made, and of what.</summary>
public sealed class ForgePlansCtrl : Component
{
    const int Orange = 5, Red = 6;

    public Toggle AllBtn, CollectBtn, YellowdBtn, DeadColourBtn;
    public ForgePlanInfinity mInfinity;
    public ButtonCtrl PlanCloseBtn;
    public Text Text_Empty;

    List<SmithInfo> plans = new();
    Func<SmithInfo, bool> shown = _ => true;

    static LocalSave Save => LocalSave.Instance;

    protected override void Awake()
    {
        Choose(AllBtn, _ => true);
        Choose(CollectBtn, plan => Save.mFormulaDict.ContainsKey(plan.UID));
        Choose(YellowdBtn, plan => Quality(plan) == Orange);
        Choose(DeadColourBtn, plan => Quality(plan) == Red);
    }

    /// <summary>
    /// A change to off is ignored, so the filter comes from the tab that was switched on and the
    /// list is not rebuilt for the one left behind.
    /// </summary>
    void Choose(Toggle tab, Func<SmithInfo, bool> which) => tab.Changed = on =>
    {
        if (!on) return;
        shown = which;
        UpdatePlanItem();
    };

    /// <summary>
    /// An item without equipment data counts as quality 0 and so appears under neither colour tab.
    /// </summary>
    static int Quality(SmithInfo plan) => LocalSave.GetNewEquipByID(plan.ItemID, 1)?.Quality ?? 0;

    public void Open(Action<List<int>> use, Action close)
    {
        PlanCloseBtn.onClick = close;
        mInfinity.updatecallback = (index, row) =>
        {
            row.Init(plans[index]);
            row.onUseCall = use;
        };
        UpdatePlanItem();
    }

    public void UpdatePlanItem()
    {
        plans = Save.allFormulaList.Where(shown).ToList();
        Text_Empty.GameObject.Active = plans.Count == 0;
        mInfinity.Init(plans.Count);
    }
}

public sealed class ForgePlanInfinity : InfinityBase<ForgePlanItemctrl>;

/// <summary>A plan: who made what, and what went in.</summary>
public sealed class ForgePlanItemctrl : Component
{
    const int LeastKept = 5, MostKept = 30, FirstMaterial = 6;

    public Text playerName, collectText;
    public PropOneEquip Reward;
    public List<CostItemctrl> matTran;
    public ButtonCtrl collectBtn, UseBtn;
    public GameObject collectTips;

    SmithInfo mSmithData = new();

    public Action<List<int>>? onUseCall { get; set; }

    static LocalSave Save => LocalSave.Instance;
    bool IsKept => Save.mFormulaDict.ContainsKey(mSmithData.UID);

    protected override void Awake()
    {
        // Reads mSmithData at the click, so a row that was filled anew uses its present plan. The
        // receiver gets a list of its own.
        UseBtn.onClick = () => onUseCall?.Invoke(mSmithData.MatList.ToArray().ToList());
        collectBtn.onClick = () =>
        {
            // Removal is tested first, so a kept plan can be dropped even when the limit is
            // reached. With 29 kept another may be added, with 30 it is refused; after that,
            // quality below 5 or missing equipment data refuses it.
            if (IsKept) Save.base_lg.Item_BuildSmithFormulaDel(mSmithData.UID);
            else if (Save.mFormulaList.Count >= MostKept) CInstance<TipsUIManager>.Instance.ShowByTID("收藏已达上限");
            else if (LocalSave.GetNewEquipByID(mSmithData.ItemID, 1) is not { Quality: >= LeastKept }) CInstance<TipsUIManager>.Instance.ShowByTID("品质过低，无法收藏！");
            else Save.base_lg.Item_BuildSmithFormula(mSmithData.UID);
        };
    }

    public void Init(SmithInfo data)
    {
        mSmithData = data;
        playerName.Plain = data.CharName.GetString();
        Reward.InitEquip(data.ItemID, data.ItemNum);
        // MatList needs at least as many entries as there are material cells; cell 0 shows item 6,
        // cell 1 item 7, and so on.
        for (int i = 0; i < matTran.Count; i++) matTran[i].Init(FirstMaterial + i, data.MatList[i], false);
        collectTips.Active = IsKept;
        collectText.Value = Tell(IsKept ? "取消收藏" : "锻造_留着");
    }
}
