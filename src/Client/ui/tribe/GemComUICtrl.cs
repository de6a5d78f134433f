/*
 * Turns several gems into a better one and lists the gems the player owns. The recipe in hand
 * follows from nowType and m_clickIndex: a colour button runs Choose, which offers the recipes
 * open at this Forge level, and Select fixes one and redraws its cost and materials. The combine
 * button only sends a request; Made, hooked into the transfer while the panel is open, plays the
 * effects and refreshes everything once they end. The flag made holds back further requests and
 * redraws until then.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Makes one better gem of some lesser ones.</summary>
public sealed class GemComUICtrl : TribeBaseCtrl
{
    const int Glows = 10008052, Melts = 10008053, MadeSound = 1060013;
    const float MadeTime = 1;

    public GemComOneCtrl mProduct;
    /// <summary>As many as one recipe takes.</summary>
    public List<GemComOneCtrl> mMaterials;
    public Text Gem_Name, Equip_Atr, Cloth_Atr, Other_Atr, CombineCostText, Text_Sort, Text_Empty, ComTitleText;
    /// <summary>A button for each colour, in order.</summary>
    public List<GemColourCtrl> mColours;
    public ButtonCtrl Button_Combine, Button_Sort, mComClose;
    public GemComInfinity mInfinity;
    public GameObject mComParentTran;
    public Transform ComItemTran;

    GemUIModuleProxy.Transfer? mTransfer;
    readonly List<GemComOneCtrl> choices = new();
    List<LocalSave.EquipOne> mHaveGemList = new();
    /// <summary>
    /// Types count from 1, while m_clickIndex counts from 0 in the full recipe list of the type,
    /// locked recipes included.
    /// </summary>
    int nowType = 1, m_clickIndex;
    bool byQuality, made;
    Tween? seq;

    static ItemCompoundModel Recipes => LocalModelManager.Instance.ItemCompound;
    /// <summary>
    /// Looked up anew at each use, so nowType and m_clickIndex have to fit together: whoever
    /// changes the type must choose an index for it before this is read.
    /// </summary>
    ItemCompound Recipe => Recipes.GetGemListByType(nowType)[m_clickIndex];
    static int Owned(int gem) => Save.GetPropByID(gem)?.Count ?? 0;

    protected override void OnInit()
    {
        for (int i = 0; i < mColours.Count; i++)
        {
            // A copy for the click action. The loop variable is shared by all the lambdas and
            // would hold the final count by the time of a click.
            int colour = i + 1;
            mColours[i].Button.onClick = () => Choose(colour);
        }
        foreach (var material in mMaterials) material.OnClickEvent = () =>
        {
            // With two gems owned, places 0 and 1 are filled and open the gem's details; place 2
            // is empty and leads to the gem window, but only if there is a way back set in the
            // transfer.
            if (Owned(Recipe.MaterialID) > mMaterials.IndexOf(material)) OpenGemInfo(Recipe.MaterialID);
            else if (mTransfer?.onCloseback != null) WindowUI.ShowWindow(WindowID.WindowID_GemPanel);
        };
        mProduct.OnClickEvent = () => mComParentTran.Active = true;
        // While the effects of the last gem play, a click sends nothing.
        Button_Combine.onClick = () => { if (!made) Save.base_lg.Item_ItemCompound(Recipe.MainItemID); };
        Button_Sort.onClick = () =>
        {
            byQuality = !byQuality;
            UpdateList();
        };
        mComClose.onClick = () => mComParentTran.Active = false;
        mInfinity.updatecallback = (index, cell) =>
        {
            var gem = mHaveGemList[index];
            cell.Init(gem.EquipID, gem.Count);
            cell.OnClickEvent = () => OpenGemInfo(gem.EquipID);
        };
    }

    protected override void OnOpen()
    {
        mTransfer = Argument<GemUIModuleProxy.Transfer>();
        if (mTransfer != null) mTransfer.Comback = Made;
        // OnClose may have killed the tween that would have cleared this, and the button would
        // then stay dead after reopening.
        made = false;
        // Starts with the recipe that uses the gem in the transfer. If none is found, the type is
        // 1 and IndexOf gives -1, which Math.Max turns into the first recipe.
        var wanted = Recipes.GetValueByMatID(mTransfer?.gem ?? 0);
        nowType = wanted == null ? 1 : LocalSave.GetNewEquipByID(wanted.MainItemID, 1)!.Type;
        Select(Math.Max(0, Recipes.GetGemListByType(nowType).IndexOf(wanted)));
        UpdateList();
    }

    protected override void OnClose()
    {
        // Stops the delayed refresh from running on a closed panel.
        seq?.Kill();
        if (mTransfer != null) mTransfer.Comback = null;
    }

    // ---- what can be made

    void Choose(int colour)
    {
        nowType = colour;
        // Brings the index back into range for the new colour and hides the choices, which is why
        // they are shown again at the end.
        Select(0);
        ComTitleText.Value = Tell(Colour(colour));
        var all = Recipes.GetGemListByType(colour);
        var open = all.FindAll(IsOpen);
        while (choices.Count < open.Count) choices.Add(CInstance<UIResourceCreator>.Instance.Get<GemComOneCtrl>("UIPanel/GemUI/GemComOne", ComItemTran));
        // Cells are reused and never removed: those beyond the open recipes are hidden, and the
        // rest are filled anew.
        for (int i = 0; i < choices.Count; i++)
        {
            choices[i].GameObject.Active = i < open.Count;
            if (i >= open.Count) continue;
            // Takes the position in the full list, because Recipe reads that one. If the second of
            // three recipes is locked, the third stands second among the choices but keeps index
            // 2.
            int index = all.IndexOf(open[i]);
            choices[i].GameObject.Name = open[i].MainItemID.ToString();
            choices[i].Init(open[i].MainItemID, -1, Owned(open[i].MaterialID) >= open[i].MaterialNum);
            choices[i].OnClickEvent = () => Select(index);
        }
        mComParentTran.Active = true;
    }

    static string Colour(int colour) => colour switch { 1 => "红宝石", 2 => "绿宝石", _ => "蓝宝石" };
    static bool IsOpen(ItemCompound recipe) => Save.GetBuildData(Building.Forge).Level >= recipe.LockBuildLv;

    void Select(int index)
    {
        m_clickIndex = index;
        mComParentTran.Active = false;
        UpdateGemInfo();
    }

    void UpdateGemInfo()
    {
        var (recipe, gems) = (Recipe, LocalModelManager.Instance.Gem_gem);
        int owned = Owned(recipe.MaterialID);
        mProduct.Init(recipe.MainItemID, -1);
        Gem_Name.Value = LocalSave.GetNewEquipByID(recipe.MainItemID, 1)!.NameOnlyString;
        foreach (var (text, place) in new[] { (Equip_Atr, 1), (Cloth_Atr, 2), (Other_Atr, 3) })
            text.Value = gems.GetGemAttributes(recipe.MainItemID, place, true).FirstOrDefault() ?? "";
        // Place i holds a gem when more than i are owned; 0 draws the empty place.
        for (int i = 0; i < mMaterials.Count; i++) mMaterials[i].Init(owned > i ? recipe.MaterialID : 0, -1);
        // A recipe without costs counts as paid.
        bool paid = recipe.CostGoldDict.All(cost => Save.CurrencyData[cost.Key] >= cost.Value);
        CombineCostText.Value = string.Join(" ", recipe.CostGoldDict.Select(cost => Tell("需求货币数量", cost.Key, CurrencyUICtrl.Price(cost.Key, cost.Value))));
        CombineCostText.Color = paid ? Color.White : GoldTextCtrl.redColor;
        // Names one obstacle at a time: the building level first, then the materials, then the
        // currency.
        Button_Combine.SetEnable(paid && IsOpen(recipe) && owned >= recipe.MaterialNum, Tell(!IsOpen(recipe) ? "请先升级" : owned < recipe.MaterialNum ? "材料不足" : "货币不足"));
        for (int i = 0; i < mColours.Count; i++) mColours[i].Show(i + 1 == nowType, Save.IsGemCanCombine(i + 1));
    }

    /// <summary>The server has made it: everybody looks, then the next one can be made.</summary>
    void Made()
    {
        // Set before the effects start, so that a currency update arriving meanwhile does not
        // redraw the materials under them.
        made = true;
        SoundManager.PlayUI(MadeSound);
        GameLogic.PlayUIEffect(Glows, mProduct.Transform, null);
        foreach (var material in mMaterials) GameLogic.PlayUIEffect2(Melts, material.Transform, null);
        seq = new Tween().Wait(MadeTime).Call(() =>
        {
            made = false;
            UpdateGemInfo();
            UpdateList();
        });
    }

    // ---- what the player has

    void UpdateList()
    {
        var gems = Save.GetProps(EquipType.eGem, false);
        // By quality, the level leads and the colour breaks ties; otherwise it is the other way
        // round. Gems equal in both stand by falling ID.
        mHaveGemList = (byQuality ? gems.OrderByDescending(gem => gem.data!.StepLevel).ThenBy(gem => gem.Type)
            : gems.OrderBy(gem => gem.Type).ThenByDescending(gem => gem.data!.StepLevel)).ThenByDescending(gem => gem.EquipID).ToList();
        Text_Sort.Value = Tell(byQuality ? "EquipUI_Sort_Quality" : "按颜色");
        Text_Empty.GameObject.Active = mHaveGemList.Count == 0;
        mInfinity.Init(mHaveGemList.Count);
    }

    static void OpenGemInfo(int gem)
    {
        // the piece that waits for a gem has that window
        if (WindowUI.IsWindowOpened(WindowID.WindowID_EquipInfo)) CInstance<TipsUIManager>.Instance.Say(string.Join('\n', EquipInfoUICtrl.OfGem(gem).Prepend(LocalSave.GetNewEquipByID(gem, 1)!.NameOnlyString)));
        else WindowUI.ShowWindow(WindowID.WindowID_EquipInfo, new EquipInfoModuleProxy(new() { one = LocalSave.GetNewEquipByID(gem, 1)! }));
    }

    public override void OnHandleNotification(Notification notification)
    {
        // Skipped while the effects play, since the tween in Made refreshes the same figures at
        // its end.
        if (notification.Name == PUB_UI_UPDATE_CURRENCY && !made) UpdateGemInfo();
    }

    protected override void OnLanguageChange()
    {
        Text_Empty.Value = GemUICtrl.Missing;
        for (int i = 0; i < mColours.Count; i++) mColours[i].Text_Name.Value = Tell(Colour(i + 1));
        UpdateGemInfo();
        UpdateList();
    }
}

public sealed class GemComInfinity : InfinityBase<GemComOneCtrl>;

/// <summary>Leads to the gems of a colour.</summary>
public sealed class GemColourCtrl : Component
{
    public ButtonCtrl Button;
    public Text Text_Name;
    public GameObject Chosen;
    public RedNodeCtrl Red;

    public void Show(bool chosen, bool ready)
    {
        // The two marks are independent: a colour can be warned of as ready without being the
        // chosen one.
        Chosen.Active = chosen;
        Red.Warn(ready);
    }
}
