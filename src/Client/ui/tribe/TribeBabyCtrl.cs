using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>The pets, one after the other, and the two that go along with the hero.</summary>
public sealed class TribeBabyCtrl : TribeBaseCtrl
{
    const int LeftSound = 1060049;

    public NewBabyItemCtrl mBabyItem;
    public BabyPlaceCtrl Baby_Btn1, Baby_Btn2;
    public ButtonCtrl BeginArraw, EndArraw;
    public Text SoltTipsText, BeginText, EndText;
    public RedNodeCtrl BeginRed, EndRed;
    /// <summary>The pet stands below it.</summary>
    public Transform modeltran;

    List<Character_Baby> pets = new();
    BabyPlaceCtrl[] places = [];
    int mbabyIndex;
    GameObject? mModelObj;

    protected override void OnInit()
    {
        pets = LocalModelManager.Instance.Character_Baby.GetCharBabyList();
        places = [Baby_Btn1, Baby_Btn2];
        BeginArraw.onClick = () => UpdateBabyItem(mbabyIndex - 1);
        EndArraw.onClick = () => UpdateBabyItem(mbabyIndex + 1);
        for (int i = 0; i < places.Length; i++)
        {
            int place = i;
            places[i].Button.onClick = () => { if (pets.FindIndex(pet => pet.BabyID == Save.GetCombatBabyID(place)) is >= 0 and var at) UpdateBabyItem(at); };
        }
        mBabyItem.Init();
    }

    protected override void OnOpen()
    {
        GameLogic.SetLight(true);
        UpdateCombatBaby(false);
        UpdateBabyItem(mbabyIndex);
    }

    protected override void OnClose()
    {
        GameLogic.SetLight(false);
        if (mModelObj) mModelObj!.Destroy();
        mModelObj = null;
    }

    void UpdateBabyItem(int index)
    {
        mbabyIndex = index;
        BeginArraw.GameObject.Active = index > 0;
        EndArraw.GameObject.Active = index < pets.Count - 1;
        mBabyItem.InitBaby(pets[index]);
        InitBabyModel(pets[index]);
        RefreshRed();
    }

    void InitBabyModel(Character_Baby pet)
    {
        if (mModelObj) mModelObj!.Destroy();
        mModelObj = null;
        if (LocalModelManager.Instance.Character_Char.GetBeanById(pet.BabyID) is not { } row || ResourceManager.Load<GameObject>(CharUIHeroCtrl.GetBodyString(row.ModelID)) is not { } template) return;
        var model = mModelObj = template.Instantiate(modeltran);
        GameTools.SetParentNormal(model, modeltran);
        var body = model.GetComponent<BodyMask>()!;
        body.SetTextureWithoutInit(row.TextureID);
        if (body.AnimatorBodyObj.GetComponent<Animation>() is { } animation) animation.Real = true;
        model.Transform.LocalScale = default;
        model.Transform.ScaleTo(new(pet.ModelScale), .3f).Ease(Ease.OutBack).Real();
    }

    /// <summary>Who has arrived is welcomed.</summary>
    void UpdateCombatBaby(bool IsShowEffect)
    {
        for (int i = 0; i < places.Length; i++) places[i].Show(pets.Find(pet => pet.BabyID == Save.GetCombatBabyID(i)), IsShowEffect);
    }

    /// <summary>The arrows tell when somebody on their side waits for something.</summary>
    void RefreshRed()
    {
        var waiting = Save.CanUnLockBabyList().Concat(Save.IsBabyCanLevelUp()).Concat(Save.IsBabyCanStarUp()).Select(id => pets.FindIndex(pet => pet.BabyID == id)).ToList();
        Badge(BeginRed, waiting.Exists(at => at < mbabyIndex));
        Badge(EndRed, waiting.Exists(at => at > mbabyIndex));

        static void Badge(RedNodeCtrl badge, bool waits)
        {
            badge.SetType(RedNodeType.eWarning);
            badge.Value = waits ? 1 : 0;
        }
    }

    public override void OnHandleNotification(Notification notification)
    {
        if (notification.Name == "Baby_Combat_OnCall")
        {
            UpdateCombatBaby(true);
            if (notification.Body is -1) SoundManager.PlayUI(LeftSound);
        }
        mBabyItem.OnHandleNotification(notification);
        if (notification.Name.StartsWith("Baby_", StringComparison.Ordinal) || notification.Name is "Get_Item_OnCall" or "Money_Add_OnCall") RefreshRed();
    }

    protected override void OnLanguageChange()
    {
        BeginText.Value = Tell("上一只");
        EndText.Value = Tell("下一只");
        SoltTipsText.Value = Tell("出战宠物：");
        mBabyItem.LanguageChange();
        UpdateCombatBaby(false);
    }
}

/// <summary>A place beside the hero.</summary>
public sealed class BabyPlaceCtrl : Component
{
    const int Arrives = 10008047;

    public ButtonCtrl Button;
    public Image Baby_Img;
    public Text Baby_Name;

    GameObject? effect;

    public void Show(Character_Baby? pet, bool welcome)
    {
        bool came = pet != null && !Baby_Img.GameObject.Active;
        Baby_Img.GameObject.Active = pet != null;
        Baby_Name.Value = pet == null ? "" : LanguageManager.GetLanguageByTID(pet.Name);
        if (pet != null) Baby_Img.Sprite = SpriteManager.GetEquip(pet.UnlockCostItemID);
        if (came && welcome) effect = GameLogic.PlayUIEffect(Arrives, Baby_Img.Transform, effect);
    }
}
