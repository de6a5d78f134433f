using Jix.Util;

/// <summary>A pick-up with a picture, a name above it and a glow: equipment and skills.</summary>
public abstract class FoodItemBase : FoodBase
{
    // set in the template; either may be missing
    public Transform? effectparent, meshparent;
    protected SpriteRenderer? sprite { get; private set; }
    protected GameObject? effect { get; set; }
    protected EquipNameCtrl? mNameCtrl { get; private set; }

    protected override void OnAwakeInit()
    {
        (flyTime, flyDelayTime, flySpeed, bFlyRotate) = (0.4f, 0.7f, 0.3f, false);
        sprite = Transform.Find("child/rotate/sprite")?.GetComponent<SpriteRenderer>();
    }

    protected override void OnInit()
    {
        if (meshparent) GameTools.DestroyChildren(meshparent);
        if (effectparent) GameTools.DestroyChildren(effectparent);
        effect = null;
        Transform.LocalEulerAngles = Vector3.Zero;
        if (!OnShow()) return;
        CreateName();
        SetNameShow(false);
    }
    /// <summary>Shows what was dropped; false when it is nothing.</summary>
    protected abstract bool OnShow();
    protected abstract void InitName(EquipNameCtrl name);
    protected abstract void OnEffectShow();

    protected void ShowSprite(Sprite? picture)
    {
        if (!sprite) return;
        sprite.GameObject.Active = true;
        sprite.Sprite = picture;
    }

    public GameObject getparent() => meshparent ? meshparent.GameObject : GameObject;

    public void CreateName() => GameLogic.EffectGet("Game/UI/EquipName", o =>
    {
        GameTools.SetParentNormal(o, GameNode.m_HP);
        o.Transform.SiblingIndex = 0;       // behind the hero's life
        mNameCtrl = o.GetComponent<EquipNameCtrl>();
        if (mNameCtrl) InitName(mNameCtrl);
    });
    public void SetNameShow(bool value)
    {
        if (mNameCtrl) mNameCtrl.GameObject.Active = value;
        EffectShow(value);
    }
    public void EffectShow(bool value)
    {
        if (!effectparent) return;
        effectparent.GameObject.Active = value;
        if (value) OnEffectShow();
    }

    protected override void OnDropEnd() => SetNameShow(true);
    protected override void OnAbsorbStart() => EffectShow(false);
    protected override void OnGetGoodsEnd()
    {
        OnDeInit();
        base.OnGetGoodsEnd();
    }
    protected override void OnDeInit()
    {
        if (mNameCtrl) GameLogic.EffectCache(mNameCtrl.GameObject);
        mNameCtrl = null;
    }
}

/// <summary>Carries a piece of equipment.</summary>
public sealed class FoodEquipBase : FoodItemBase
{
    public LocalSave.EquipOne? equipone { get; private set; }

    protected override bool OnShow()
    {
        equipone = GetData() as LocalSave.EquipOne;
        if (equipone == null)
        {
            SdkManager.Bugly_Report("FoodEquipBase.cs", "[data] is not [LocalSave.EquipOne] type.");
            return false;
        }
        if (equipone.Position == 0)
        {
            string path = Utils.FormatString("Game/WeaponHand/WeaponHand{0}", equipone.data?.EquiModelID);
            if (ResourceManager.Load<GameObject>(path) is { } template) GameTools.SetParentNormal(template.Instantiate(), getparent().Transform);
            Transform.LocalEulerAngles = new(0, 45, 0);
        }
        ShowSprite(equipone.Icon);
        return true;
    }
    protected override void InitName(EquipNameCtrl name) => name.Init(this);
    protected override void OnEffectShow()
    {
        if (equipone != null) effect = GameLogic.PlayUIEffect(equipone.DropEffectID, effectparent, effect);
    }
}

/// <summary>Carries the id of a skill.</summary>
public sealed class FoodSkillBase : FoodItemBase
{
    public int skillID { get; private set; }

    protected override bool OnShow()
    {
        skillID = GetData() is int id ? id : 0;
        ShowSprite(SpriteManager.GetSkillIconByID(skillID));
        return true;
    }
    protected override void InitName(EquipNameCtrl name) => name.InitSkill(this, skillID);
    protected override void OnEffectShow()
    {
        if (!effect) BattleResourceCreator.Instance.GetFoodEquipEffect_Equip(effectparent, o => effect = o);
    }
}
