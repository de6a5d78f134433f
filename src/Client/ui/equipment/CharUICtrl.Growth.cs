using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

// Places grow, not pieces: levels for gold and material, stars for spare pieces. The server raises them; what it answers is shown.
public sealed partial class CharUICtrl
{
    const int LevelEffect = 10008006;
    const float PriceBelow = 18;

    public Text Text_AllStarUp, Text_Combine, Text_GemCombine, Text_AllSteps;
    public ButtonCtrl Button_Combine, Button_GemCombine, Button_StarUp, Button_AllStarUp, Button_Merge;
    public GameObject MergeUp;
    public Text Text_SuitExp, Text_SuitName;
    public GoldTextCtrl LevelUpCost, AllLevelUpCost;
    public GameObject SuitParent, LevelButtons;
    public Transform SuitattributeParent;
    public EquipStarUpUICtrl mStarparent;

    LocalQuorvObjctPool mPool;
    /// <summary>Levels, stars and star experience as last shown.</summary>
    (int Level, int Star, int Exp)[] growth = [];

    LocalSave.EquipOne? Grower => m_suitindex >= 0 ? mEquipBGList[m_suitindex].equipdata : null;
    static Equip_Upgrade? Step(int level) => LocalModelManager.Instance.Equip_Upgrade.GetBeanById(level);

    void InitGrowth()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<EquipInfoAttributeOne>(ResourceManager.Load<GameObject>("UIPanel/CharUI/EquipInfoAttributeOne")!);
        Button_Combine.onClick = OnUpgrade;
        Button_GemCombine.onClick = OnAllUpgrade;
        Button_StarUp.onClick = () =>
        {
            if (!Save.EquipCanClickUp) return;
            if (mStarparent.Dear is { Count: > 0 } dear) WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), Tell("升星_舍不得", Finest(dear)), mStarparent.EquipCombine);
            else mStarparent.EquipCombine();
        };
        Button_AllStarUp.onClick = () =>
        {
            if (Save.EquipCanClickUp) WindowUI.ShowPopWindowUI(Tell("UICommon_Tip"), (Button_Merge.GameObject.Active ? Tell("升星_可合成") + "\n" : "") + Tell("一键升星会消耗"), mStarparent.EquipAllCombine);
        };
        mStarparent.onClickCall = UpdateUpShow;
        Button_Merge.onClick = () =>
        {
            WindowUI.ShowWindow(WindowID.WindowID_EquipCombine, new EquipCombineProxy(new()
            {
                onClose = () =>
                {
                    if (mPageIndex < 0) return;
                    Refresh();
                    UpdateAttribute();
                },
            }));
        };
    }

    void GrowthTexts()
    {
        if (mPageIndex > Role) ShowGrowth();
    }

    void OnClickPlace(int index)
    {
        var place = mEquipBGList[index];
        if (mPageIndex == Role)
        {
            if (place.equipdata != null) Choose(place.equipdata, place.Transform.Position);
            return;
        }
        m_suitindex = index;
        ShowGrowth();
    }

    /// <summary>A worn piece that can be improved now, if there is one.</summary>
    int FirstToGrow(int page)
    {
        int ready = mEquipBGList.FindIndex(place => place.equipdata is { } one && (page == Level ? one.CanLevelUp : one.CanCombine));
        return ready >= 0 ? ready : Math.Max(0, mEquipBGList.FindIndex(place => place.equipdata != null));
    }

    // ---- what it shows

    void ShowGrowth()
    {
        if (mPageIndex == Craft) return;
        HeaderParent.Active = mPageIndex == Role;
        SuitParent.Active = mPageIndex != Role;
        LevelButtons.Active = mPageIndex == Level;
        mStarparent.GameObject.Active = mPageIndex == Star;
        MergeUp.Active = mPageIndex == Star && EquipCombineUICtrl.IsReady;
        Button_Merge.GameObject.Active = MergeUp.Active || mPageIndex == Star && EquipCombineUICtrl.IsUseful;
        foreach (var place in mEquipBGList)
        {
            place.button.Enabled = mPageIndex != Role || place.equipdata != null;
            place.UpdateEffectShow(place.index == m_suitindex);
            if (mPageIndex == Role) continue;
            place.SetLevelShow(mPageIndex == Level && place.equipdata != null);
            place.SetStarShow(mPageIndex == Star && place.equipdata != null);
        }
        if (mPageIndex == Star && !mStarparent.IsShining) mStarparent.SetIndex(m_suitindex);
        UpdateUpShow();
        UpdateSuitAttribute();
        UpdateCosts();
    }

    void UpdateUpShow()
    {
        foreach (var place in mEquipBGList)
            place.SetUpShow(place.equipdata is { } one && mPageIndex switch
            {
                Level => one.CanLevelUp,
                Star => place.index == m_suitindex ? mStarparent.CanCanCombine() : one.CanCombine,
                _ => false,
            });
        Button_StarUp.SetEnable(mStarparent.HasChosen, Tell("升星_先选"));
        bool spare = mStarparent.HasChosen || Save.mEquip.HasSpare;
        Button_AllStarUp.SetEnable(spare, Tell(mStarparent.IsEmpty ? "升星_来源" : "升星_先选"));
        Text_AllStarUp.Id = new(spare || !mStarparent.IsEmpty ? "一键升星" : "没有多余的装备");
    }

    void UpdateSuitAttribute()
    {
        mPool.Collect<EquipInfoAttributeOne>();
        Text_SuitExp.Value = Text_SuitName.Value = "";
        if (Grower is not { } one) return;
        int index = m_suitindex, star = Save.GetEquipStarLevel(index);
        Text_SuitName.Value = mPageIndex == Level ? Tell("等级加成", one.NameOnlyString, Save.GetEquipSlotLevel(index)) : $"{one.NameOnlyString}, {Tell("星级数", star)}";
        bool most = mPageIndex == Level ? one.IsMax : Save.IsSuitMaxLevel(index);
        if (most) Text_SuitExp.Value = Tell("已达最大等级");
        else if (mPageIndex == Level)
        {
            var material = Save.GetPropShowByID(one.NeedMatID);
            string count = $"{material.Count}/{one.NeedMatCount}";
            Text_SuitExp.Value = $"{material.NameOnlyString}{Tell("：")}{(one.CountEnough ? count : EquipLine.Colored(count, "FF7059"))}";
        }
        else Text_SuitExp.Value = Tell("星级经验", Save.GetSuitExpNum(index), Step(star)?.StarUpExp);

        foreach (var line in mPageIndex == Level ? EquipLine.OfLevel(index, !most) : EquipLine.OfStars(index, !most))
        {
            var row = mPool.DeQueue<EquipInfoAttributeOne>();
            GameTools.SetParentNormal(row.Transform, SuitattributeParent);
            row.Init(line);
        }
    }

    void UpdateCosts()
    {
        if (mPageIndex != Level) return;
        LevelUpCost.SetCurrencyType(CurrencyType.Gold);
        LevelUpCost.GameObject.Active = Grower is { IsMax: false };
        LevelUpCost.SetValue(Grower?.NeedGold ?? 0);
        Button_Combine.SetGray(Grower is { IsMax: false, CountEnough: true });
        LevelUpCost.SetTextRed(Grower is { GoldEnough: false });
        // what it would take now; the price of all that materials allow where the gold reaches nothing
        var (steps, now) = Affordable(Save.GetGold());
        int all = now > 0 ? now : AllCost();
        Text_AllSteps.Value = now > 0 ? Tell("一键升级_几级", steps.Count) : Grower is { IsMax: false, CountEnough: false } ? Tell("银线来源") : "";
        AllLevelUpCost.SetCurrencyType(CurrencyType.Gold);
        AllLevelUpCost.GameObject.Active = all > 0;
        AllLevelUpCost.SetValue(all);
        AllLevelUpCost.SetTextRed(now == 0);
        Over(Text_Combine, LevelUpCost);
        Over(Text_GemCombine, AllLevelUpCost);
        Button_GemCombine.SetEnable(all > 0, Tell(WornPieces.All(one => one.IsMax) ? "已达最大等级" : "卷轴不足"));
    }

    /// <summary>A label makes room for the price below it, while there is one.</summary>
    static void Over(Text label, GoldTextCtrl price) => label.RectTransform.AnchoredPosition = new(0, price.GameObject.Active ? PriceBelow : 0);

    // ---- levels

    IEnumerable<LocalSave.EquipOne> WornPieces => mEquipBGList.Where(place => place.equipdata != null).Select(place => place.equipdata!);

    /// <summary>The levels that gold and materials reach, one by one, and what gold they take. The lowest place always comes next, so that all grow evenly.</summary>
    (List<LocalSave.EquipOne> Steps, int Gold) Affordable(long gold)
    {
        var (steps, spent, pieces, materials) = (new List<LocalSave.EquipOne>(), 0, WornPieces.ToList(), new Dictionary<int, int>());
        var levels = pieces.ToDictionary(one => one, one => Save.GetEquipSlotLevel(one.WearIndex));
        int Left(LocalSave.EquipOne one) => materials.GetValueOrDefault(one.NeedMatID, one.HaveMatCount);
        bool CanGrow(LocalSave.EquipOne one) => levels[one] < one.CurrentMaxLevel && Step(levels[one]) is { } step && Left(one) >= step.UpMaterials && gold - spent >= step.UpCoins;
        while (pieces.Where(CanGrow).MinBy(one => levels[one]) is { } next && Step(levels[next]) is { } price)
        {
            materials[next.NeedMatID] = Left(next) - price.UpMaterials;
            spent += price.UpCoins;
            levels[next]++;
            steps.Add(next);
        }
        return (steps, spent);
    }

    int AllCost() => Affordable(int.MaxValue).Gold;

    void OnUpgrade()
    {
        if (!Save.EquipCanClickUp || Grower is not { } one) return;
        if (one.CanLevelUp) Save.EquipLevelUp(one);
        else if (one.IsMax) CInstance<TipsUIManager>.Instance.ShowByTID("已达最大等级");
        else if (!one.CountEnough) CInstance<TipsUIManager>.Instance.ShowByTID("卷轴不足");
        else if (!one.GoldEnough) OfferGold(one.NeedGold, OnUpgrade);
    }

    void OnAllUpgrade()
    {
        if (!Save.EquipCanClickUp) return;
        var (steps, price) = Affordable(Save.GetGold());
        if (steps.Count > 0)
        {
            string each = Listed(steps.GroupBy(one => one).Select(one => $"{one.Key.NameOnlyString} +{one.Count()}"));
            WindowUI.AskPrice(Tell("一键升级_询问", each), Slot.Gold, price, () => { foreach (var one in steps) Save.EquipLevelUp(one); });
        }
        else if (Save.GetGold() < AllCost()) OfferGold(AllCost(), OnAllUpgrade);
    }

    /// <summary>As many as a question has room for; the others are counted.</summary>
    static string Finest(List<LocalSave.EquipOne> pieces)
    {
        const int Most = 4;
        var kinds = pieces.OrderByDescending(one => one.Quality).GroupBy(one => one.NameString).ToList();
        return Listed(kinds.Take(Most).Select(same => same.Key + (same.Count() > 1 ? $" x{same.Count()}" : "")))
            + (kinds.Count > Most ? Tell("还有几件", kinds.Skip(Most).Sum(same => same.Count())) : "");
    }

    /// <summary>No line ends within a name.</summary>
    static string Listed(IEnumerable<string> names) => string.Join(", ", names.Select(name => name.Replace(' ', '\u00A0')));

    static void OfferGold(int price, Action retry) => WindowUI.ShowGoldBuy(CoinExchangeSource.EEQUIP_UPGRADE, price - Save.GetGold(), _ => retry());

    // ---- the server has raised something

    void RememberGrowth() => growth = mEquipBGList.Select(place => (Save.GetEquipSlotLevel(place.index), Save.GetEquipStarLevel(place.index), Save.GetSuitExpNum(place.index))).ToArray();

    void Grown(int sound)
    {
        SoundManager.PlayUI(sound);
        Save.EquipCanClickUp = true;
        var before = growth;
        RememberGrowth();
        var gains = new Dictionary<string, int>();
        var tables = LocalModelManager.Instance;
        for (int i = 0; i < growth.Length; i++)
        {
            if (growth[i] == before[i]) continue;
            GameLogic.PlayUIEffect(LevelEffect, mEquipBGList[i].Transform, null);
            Gain(tables.Equip_LevelUp.GetBeanById(i) is { } level ? (level.Attributes, level.AttributesUp) : default, growth[i].Level - before[i].Level);
            Gain(tables.Equip_suit.GetBeanById(i + 1) is { } star ? (star.Attributes, star.AttributesUp) : default, growth[i].Star - before[i].Star);
        }
        if (gains.Count > 0) CInstance<TipsUIManager>.Instance.Show(string.Join("    ", gains.Select(gain => $"{Tell("Attr_" + gain.Key)} + {gain.Value}{(gain.Key.Contains('%') ? "%" : "")}")));
        UpdateAttribute();
        Refresh();
        RereshPanelRed();

        void Gain((string[] Attributes, int[] Up) row, int steps)
        {
            for (int i = 0; steps > 0 && i < row.Up?.Length && i < row.Attributes?.Length; i++)
                if (row.Up[i] != 0) gains[Goods_goods.GetGoodData(row.Attributes[i]).goodType] = gains.GetValueOrDefault(Goods_goods.GetGoodData(row.Attributes[i]).goodType) + row.Up[i] * steps;
        }
    }
}
