/*
 * Runs the anvil screen, which shows one of six pages at a time: locked, slots, mixture, plans,
 * result or hurry. Choosing a slot stores its index and opens the mixture, where each change of an
 * amount runs ShowMixture to foretell the outcome. Forge checks the same conditions through
 * Refusal and then only sends a request. The pages move on when OnHandleNotification hears of a
 * changed slot or a finished piece. Show does the switching and stops the running timers whenever
 * the slots are left.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using ClientLogic.Data;
using ClientLogic.Logic;

/// <summary>The anvil: stone, wood and hammers become a jewel after a while. Its pages are the slots, the mixture, the plans and what came out.</summary>
public sealed class ForgeUICtrl : TribeBaseCtrl
{
    public const int Coal = 40003;
    const int CoalGift = 4001, BaseRow = 1, FirstSize = 11, FirstList = 311, LeastKept = 5, FirstMaterial = 6, Checked = 1060016, Taken = 1060067;

    public GameObject mSoltParent, mForgeParent, mLockParent;
    public ForgePlansCtrl mPlanParent;
    public ForgeResultCtrl mSuccParent;
    public ForgeHurryCtrl AddTipsParent;
    public List<ForgeItemctrl> ItemsTran;
    public List<ForgeMatItemctrl> ForgeMatTran;
    public Text BluePrintNum, FuelNum, ForgeTitle, ForgeDescText, ForgeSizeText, ForgeMoreText, DrawNum;
    public ButtonCtrl ForgeCloseBtn, ForgeBtn, PlanBtn, ranliaoBtn, GrowBtn;
    public Text Text_Locked;

    /// <summary>The Forge is too small for it, and shall grow.</summary>
    public Action? onGrow { get; set; }

    /// <summary>
    /// The slot the mixture is meant for. UpdateForgePanel sets it, and it outlasts a visit to the
    /// plans, so Forge sends the right slot afterwards.
    /// </summary>
    int mStartForgeIndex = -1;

    static TableTool.Smith_smithModel Sizes => TableTool.LocalModelManager.Instance.Smith_smith;
    static TableTool.Smith_smith Base => Sizes.GetBeanById(BaseRow);
    public static bool HasSeeds => Owned(Base.ConsumeItem) >= Base.ConsumeItemNum;
    public static int Owned(int item) => Save.GetPropByID(item)?.Count ?? 0;
    int Total => ForgeMatTran.Sum(material => material.GetInPutNum());

    /// <summary>A brooch; a whistle for whoever has no stone for it.</summary>
    static List<int> Smallest
    {
        // Starts from the least amounts of the base row and puts what is lacking to the first size
        // into one material. If the least were 2, 2, 1 and the first size needed 8, more would be
        // 3, and stone and wood 5 each. With 4 stone and 5 wood owned the result is [2, 5],
        // otherwise [5]; UpdateForgePanel fills the rest with the least, so both come to 8.
        get
        {
            var least = Base.MatLowNumList;
            int more = Sizes.GetBeanById(FirstSize).MatTotal - least.Take(3).Sum();
            int stone = least[0] + more, wood = least[1] + more;
            return Save.CurrencyData[Slot.Stone] < stone && Save.CurrencyData[Slot.Wood] >= wood ? [least[0], wood] : [stone];
        }
    }

    protected override void OnInit()
    {
        for (int i = 0; i < ItemsTran.Count; i++)
        {
            ItemsTran[i].clickaction = slot => UpdateForgePanel(slot, Smallest);
            ItemsTran[i].onGetaction = Save.base_lg.Item_BuildSmithGetReward;
            ItemsTran[i].addaction = slot =>
            {
                // Show comes first because it stops the timers, including the one that Open starts
                // next; the other way round the countdown would stand still.
                Show(AddTipsParent.GameObject);
                AddTipsParent.Open(slot);
            };
        }
        for (int i = 0; i < ForgeMatTran.Count; i++) ForgeMatTran[i].onChange = ShowMixture;
        GrowBtn.onClick = () => onGrow?.Invoke();
        // Closing the mixture, the result or the hurry page leads back to the slots by the same
        // method, which also fills them afresh.
        ForgeCloseBtn.onClick = mSuccParent.onClose = AddTipsParent.onClose = UpdateSoltPanel;
        ForgeBtn.onClick = Forge;
        ForgeBtn.SetDepondNet(true);
        ranliaoBtn.onClick = () => CurrencyOneCtrl.OpenPayGift(CoalGift);
        PlanBtn.onClick = () =>
        {
            Show(mPlanParent.GameObject);
            // Using a plan brings its amounts into the mixture; closing the page passes back the
            // amounts already entered, so that looking at plans does not lose them.
            mPlanParent.Open(mats => UpdateForgePanel(mStartForgeIndex, mats), () => UpdateForgePanel(mStartForgeIndex, ForgeMatTran.ConvertAll(m => m.GetInPutNum())));
        };
    }

    protected override void OnOpen()
    {
        if (TribeTabsCtrl.HasAnvil)
        {
            // The first visit marks the anvil and its news as told and then has the red marks
            // worked out again.
            if (Save.IsAnvilNew)
            {
                Save.SetTold(LocalSave.AnvilTold);
                Save.SetNewsTold(LocalSave.AnvilNews);
                Save.RedChangeAction();
            }
            UpdateSoltPanel();
            return;
        }
        Show(mLockParent);
        Text_Locked.Value = Tell("建筑%s1级解锁", TribeTabsCtrl.AnvilLevel);
    }

    protected override void OnClose() => RemoveAddTime();

    void Show(GameObject page)
    {
        // The pages exclude each other, so a new page has to be added to this array or it would
        // stay visible beside the others.
        foreach (var one in (GameObject[])[mLockParent, mSoltParent, mForgeParent, mPlanParent.GameObject, mSuccParent.GameObject, AddTipsParent.GameObject]) one.Active = one == page;
        if (page != mSoltParent) RemoveAddTime();
    }

    void RemoveAddTime()
    {
        foreach (var slot in ItemsTran) slot.StopRepeats();
        AddTipsParent.StopRepeats();
    }

    // ---- the slots

    void UpdateSoltPanel()
    {
        Show(mSoltParent);
        BluePrintNum.Value = Owned(ForgeNewUICtrl.FireSeeds).ToString();
        ranliaoBtn.GameObject.Active = CurrencyOneCtrl.HasPayGift(CoalGift);
        FuelNum.Value = Owned(Coal).ToString();
        // A slot without saved data gets an empty process, so that its cell is still filled.
        for (int i = 0; i < ItemsTran.Count; i++) ItemsTran[i].Init(i, Save.ForgeDataList.GetValueOrDefault(i) ?? new SmithProcessData());
    }

    // ---- the mixture

    /// <param name="matlist">The amounts of a plan; what it does not tell begins with the least.</param>
    void UpdateForgePanel(int Index, List<int> matlist)
    {
        mStartForgeIndex = Index;
        Show(mForgeParent);
        // The value -1 stands for an amount the list does not hold. The minimum passed here is
        // that of the base row; the higher minimum of a larger size is checked in Missing.
        for (int i = 0; i < ForgeMatTran.Count; i++) ForgeMatTran[i].Init(FirstMaterial + i, i < matlist.Count ? matlist[i] : -1, Base.MatLowNumList[i]);
        int seeds = Owned(Base.ConsumeItem);
        DrawNum.Value = Base.ConsumeItemNum.ToString();
        DrawNum.Color = seeds < Base.ConsumeItemNum ? GoldTextCtrl.redColor : Color.White;
        ShowMixture();
    }

    /// <summary>Says what the server will make of it, without its secrets.</summary>
    void ShowMixture()
    {
        // Three things decide the forecast: the total gives the size, stone against wood gives the
        // kind, with a tie counting as stone, and the share of hammers decides whether the work is
        // fine.
        int stone = ForgeMatTran[0].GetInPutNum(), wood = ForgeMatTran[1].GetInPutNum();
        var size = Sizes.GetSmithByNum(Total);
        ForgeDescText.Value = Tell(stone >= wood ? "锻造_别针" : "锻造_哨子");
        int hammers = ForgeMatTran[2].GetInPutNum();
        bool fine = TableTool.Smith_smithModel.IsFine(hammers, Total);
        string? missing = Missing(size);
        ForgeSizeText.Value = missing ?? Tell(fine ? "锻造_预告精" : "锻造_预告", Qualities(size), LocalSave.UpdateTimeText(size.Time));
        ForgeSizeText.Color = missing == null ? Color.Hex("#4E7A2E") : Color.Hex("#B3402E");
        ForgeBtn.SetGray(Refusal() == null);
        // what more would bring
        var larger = size.ID > 0 ? Sizes.GetBeanById(size.ID + 1) : null;
        List<string> more = [];
        // Tells how much is lacking to the next size: at a total of 14, with the next size at 20,
        // it names 6.
        if (larger != null) more.Add(Tell("锻造_再多", larger.MatTotal - Total, Qualities(larger)));
        // Divides by 4 and rounds up, since an added hammer raises five times the hammers by 5 but
        // the total by 1. With a total of 20 and 2 hammers, (20 - 10 + 3) / 4 gives 3: 5 hammers
        // in 23 make 25 against 23, while 2 more would make 20 against 22.
        if (size.ID > 0 && !fine) more.Add(Tell("锻造_再锤", (Total - 5 * hammers + 3) / 4));
        ForgeMoreText.Value = more.Count > 0 ? string.Join('\n', more) : Tell("资源投入比例不同可以打造出不同部位的装备");
    }

    /// <summary>How good work of a size may be; all four kinds are alike.</summary>
    static string Qualities(TableTool.Smith_smith size)
    {
        // Size 11 reads drop list 311, size 12 list 321. The first and last entries are taken as
        // the least and best, so the text depends on the order of the list; a single entry gives
        // just its name. Callers have to rule out size 0, which has no list of its own.
        var tables = TableTool.LocalModelManager.Instance;
        var names = tables.Drop_Drop.GetThings(FirstList + 10 * (size.ID - FirstSize)).ConvertAll(id => Tell("equip_quality_" + tables.Equip_equip.GetBeanById(id)!.Quality));
        return names is [var least, .., var best] ? Tell("锻造_品质", least, best) : string.Concat(names);
    }

    /// <summary>What the mixture lacks to become something; null when it is nothing.</summary>
    string? Missing(TableTool.Smith_smith size)
    {
        // ID 0 means that the total reaches no size, and it has to be handled before Qualities is
        // called.
        if (size.ID == 0) return Tell("锻造_太少", Sizes.GetBeanById(FirstSize).MatTotal);
        if (Save.GetBuildData(mBuildType).Level < size.LockBuildLv) return Tell("锻造_等级", Qualities(size), size.LockBuildLv);
        // Compares each material with its own minimum for this size and names the first that falls
        // short, even if several do.
        int few = ForgeMatTran.FindIndex(material => material.GetInPutNum() < size.MatLowNumList[ForgeMatTran.IndexOf(material)]);
        return few < 0 ? null : Tell("锻造_至少", Qualities(size), size.MatLowNumList[few], ForgeMatTran[few].NameText.Value);
    }

    /// <summary>Says why nothing can be made of it; null when it can.</summary>
    Action? Refusal()
    {
        // Seeds come first, then the stock of each material, then the mixture itself. The answer
        // is an action that has not run yet: ShowMixture only tests it for null, while Forge runs
        // it to tell the player.
        if (!HasSeeds) return () => Refuse(Tell("火种不足"));
        int few = ForgeMatTran.FindIndex(material => !material.IsEnough());
        if (few >= 0) return () => HouseUICtrl.TellShort(FirstMaterial + few);
        return Missing(Sizes.GetSmithByNum(Total)) is { } missing ? () => Refuse(missing) : null;
    }

    static void Refuse(string why) => CInstance<TipsUIManager>.Instance.Show(why);

    void Forge()
    {
        // Asked again at the click, because the stock may have changed since the mixture was last
        // shown.
        if (Refusal() is { } tell)
        {
            tell();
            return;
        }
        SoundManager.PlayUI(Checked);
        // The page stays as it is after sending; Forge_UpdateSlot_OnCall is what leads back to the
        // slots.
        Save.base_lg.Item_BuildAnvilStart(mStartForgeIndex, ForgeMatTran[0].GetInPutNum(), ForgeMatTran[1].GetInPutNum(), ForgeMatTran[2].GetInPutNum());
    }

    // ---- what the server says

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Forge_UpdateSlot_OnCall: UpdateSoltPanel(); break;
            case Forge_Take_OnCall when notification.Body is ForgedJewel jewel:
                Show(mSuccParent.GameObject);
                SoundManager.PlayUI(Taken);
                // A piece without equipment data compares as false, so no action is passed and the
                // result page hides its collect button.
                bool fine = LocalSave.GetNewEquipByID(jewel.Item, 1)?.Quality >= LeastKept;
                mSuccParent.Show(jewel.Item, 1, jewel.Box, jewel.Place, fine ? () => Save.base_lg.Item_BuildSmithFormula(jewel.Plan) : null);
                break;
            case Forge_UpdatePlan_OnCall when mPlanParent.GameObject.Active: mPlanParent.UpdatePlanItem(); break;
            // UpdateSoltPanel also switches the page, so without this condition any item received
            // would throw the player out of the mixture or the plans.
            case Get_Item_OnCall when mSoltParent.Active: UpdateSoltPanel(); break;
        }
    }

    protected override void OnLanguageChange()
    {
        // ShowMixture rewrites the texts alone; going through UpdateForgePanel would set the
        // amounts anew.
        if (mSoltParent.Active) UpdateSoltPanel();
        else if (mForgeParent.Active) ShowMixture();
    }
}

/// <summary>Asks whether a Coal shall end the waiting.</summary>
public sealed class ForgeHurryCtrl : Component
{
    public Text nowNumText, nextNumText, nowTimeText;
    public ButtonCtrl TipsSureBtn, TipsCancelBtn;

    /// <summary>
    /// Set by Open, which has to run before the sure button or Tick reads it.
    /// </summary>
    ForgeItemctrl? slot;

    public Action? onClose { get; set; }

    protected override void Awake()
    {
        TipsCancelBtn.onClick = () => onClose?.Invoke();
        TipsSureBtn.onClick = () =>
        {
            slot!.ClickAddForge();
            onClose?.Invoke();
        };
    }

    public void Open(ForgeItemctrl one)
    {
        slot = one;
        int coal = ForgeUICtrl.Owned(ForgeUICtrl.Coal);
        nowNumText.Value = coal.ToString();
        // Kept from going below 0: without Coal both numbers read 0 and the sure button is
        // disabled.
        nextNumText.Value = Math.Max(0, coal - 1).ToString();
        TipsSureBtn.SetEnable(coal > 0, Tell("材料不足"));
        // Ends an earlier countdown before starting one, so that opening twice does not leave two
        // running; the direct Tick then shows the time of the new slot at once.
        StopRepeats();
        Repeat(Tick);
        Tick();
    }

    void Tick() => nowTimeText.Value = LocalSave.UpdateTimeText2(Math.Max(0, slot!.ForgeAddTime));
}
