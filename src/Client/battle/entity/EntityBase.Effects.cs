using System.Collections.Generic;

public partial class EntityBase
{
    readonly List<uint> connectList = new();
    EntityBase? m_HatredTargetP;

    /// <summary>The weapon model in the hand.</summary>
    public GameObject? m_WeaponHand { get; private set; }

    // ---- effects

    /// <summary>Plays an effect on the node that its row names, else at the place in the world.</summary>
    public GameObject? PlayEffect(int fxId, Vector3 pos, Quaternion rota, bool useMap, GameObject? fxGo = null)
    {
        if (GameLogic.EffectRow(fxId) is not { } row) return null;
        GameLogic.PlayEffectSound(row.SoundID, GetKetNode(row.Node) is { } hangs ? hangs.Position : pos, null);
        if (!fxGo) fxGo = useMap ? GameLogic.Release.MapEffect.Get(row.Path) : GameLogic.Release.Effect.Get(row.Path);
        if (!fxGo) return null;
        var t = fxGo.Transform;
        if (GetKetNode(row.Node) is { } node)
        {
            t.SetParent(node, false);
            (t.LocalScale, t.LocalPosition, t.LocalRotation) = (new(m_Body ? m_Body.Girth : 1), Vector3.Zero, rota);
        }
        else
        {
            t.SetParent(GameNode.m_PoolParent);
            (t.Position, t.Rotation) = (pos, rota);
        }
        return fxGo;
    }

    public GameObject? PlayEffect(int fxId, bool useMap = true, GameObject? fxGo = null) => PlayEffect(fxId, position, Quaternion.Identity, useMap, fxGo);
    public GameObject? PlayEffect(int fxId, Vector3 pos, GameObject? fxGo = null) => PlayEffect(fxId, pos, Quaternion.Identity, true, fxGo);
    public GameObject? GetEffect(int fxId) => PlayEffect(fxId, true);

    /// <summary>The body nodes by the numbers of the effect table.</summary>
    public Transform? GetKetNode(int index)
    {
        if (index == 8) return Transform;
        if (index == 7) return m_HPSlider ? m_HPSlider.Transform : null;
        if (!m_Body) return index == 6 ? Transform : null;
        var node = index switch
        {
            1 => m_Body.Body,
            2 => m_Body.EffectMask,
            3 => m_Body.HPMask,
            4 => m_Body.FootMask,
            5 => m_Body.HeadMask,
            6 => m_Body.BulletHitMask ? m_Body.BulletHitMask : GameObject,
            9 => m_Body.LeftWeapon,
            10 => m_Body.RightWeapon,
            _ => null
        };
        return node ? node.Transform : null;
    }

    /// <summary>Where bullets start, by the numbers of the weapon scripts.</summary>
    public Transform GetBulletCreateNode(int index)
    {
        if (!m_Body || index == 2) return Transform;
        if (index >= 10) return m_Body.GetBullet(index - 10).Transform;
        if (index == 1 && m_Body.FootMask) return m_Body.FootMask.Transform;
        return m_Body.GetBullet(-1).Transform;
    }

    public SkillAloneAttrGoodBase? PlayAttrEffect(int fxId, Vector3 pos, int skill_lv, int skill_type, params object[] args) =>
        GetAttrGood(PlayEffect(fxId, pos), skill_lv, skill_type, args);

    /// <summary>Makes the hit object inside an effect this entity's own.</summary>
    public SkillAloneAttrGoodBase? GetAttrGood(GameObject? effectGo, int skill_lv, int skill_type, params object[] args)
    {
        var good = effectGo ? effectGo.GetComponentInChildren<SkillAloneAttrGoodBase>() : null;
        good?.Init(this, skill_lv, skill_type, args);
        return good;
    }

    public void PlaySound(int soundid) { if (soundid != 0) SoundManager.PlayAtPos(soundid, position); }

    // ---- weapon

    public virtual void InitWeapon(int WeaponID)
    {
        m_Weapon = WeaponBase.Create(WeaponID);
        m_Weapon.Init(this, WeaponID);
    }

    public void ChangeWeapon(int WeaponID)
    {
        m_Weapon?.UnInstall();
        m_Weapon = null;
        InitWeapon(WeaponID);
    }

    public void PlayAttack()
    {
        m_AniCtrl.SendEvent("AttackEnd", false, true);
        m_Weapon?.Attack(NoArgs);
        if (m_Weapon?.BulletID > 0 && GameLogic.Self && !GameLogic.IsSameTeam(this, GameLogic.Self)) GameLogic.Hold.Guide.Shoots(this);
    }

    public void OnWarningEnd() => m_AniCtrl.SendEvent("AttackPrev", false, true);

    public virtual void WeaponHandUpdate()
    {
        if (m_WeaponHand) m_WeaponHand.Destroy();
        m_WeaponHand = null;
        if (m_Weapon?.m_Data is not { } row) return;
        string path = "Game/WeaponHand/WeaponHand" + row.WeaponID;
        if (!Resources.HasTemplate(path) || GameLogic.EffectGet(path) is not { } o) return;
        GameTools.SetParentNormal(o, WeaponBase.GetWeaponNode(m_Body, row.WeaponNode) ?? Transform);
        m_WeaponHand = o;
        GameUtility.ChangeChildLayer(o.Transform, LayerManager.Player);
    }

    public void WeaponHandShow(bool show) { if (m_WeaponHand) m_WeaponHand.Active = show; }

    // ---- target

    /// <summary>Whom this entity fights; looked for whenever the stored one no longer serves.</summary>
    public EntityBase? m_HatredTarget
    {
        get
        {
            var t = m_HatredTargetP;
            if (m_EntityData == null) return t;
            if (t && t != this && !t.GetIsDead() && !t.IsSelf && !m_EntityData.GetIsDisorder() && !GameLogic.IsSameTeam(this, t)) return t;
            if (this == GameLogic.Self) m_HatredTargetP = GameLogic.FindTarget(this, EntityManager.GetHeroReach(), false);
            else m_HatredTargetP = m_EntityData.GetIsDisorder() ? GameLogic.FindTarget(this, true, GameLogic.Self) : GameLogic.FindTarget(this, false, null);
            return m_HatredTargetP;
        }
        set
        {
            if (value && !IsSelf && value.GetIsDead()) return;
            m_HatredTargetP = value;
        }
    }

    public void AddHatredTarget(EntityBase entity) { }

    // ---- links to other entities

    public void AddConnect(uint objId) { if (!connectList.Contains(objId)) connectList.Add(objId); }
    public void RemoveConnect(uint objId) => connectList.Remove(objId);
    public bool IsConnected() => connectList.Count > 0;
    public bool IsConnected(uint objId) => connectList.Contains(objId);
    public void RemoveAllConnect() => connectList.Clear();

    // ---- buff icons

    public void AddUIBuffEffect(string attribute)
    {
        if (m_HPSlider) m_HPSlider.AddUIBuffEffect(attribute);
        if (InBossBar) GameLogic.Hold.BattleData.AddUIBuffEffect(attribute);
    }

    public void RemoveUIBuffEffect(string attribute)
    {
        if (m_HPSlider) m_HPSlider.RemoveUIBuffEffect(attribute);
        if (InBossBar) GameLogic.Hold.BattleData.RemoveUIBuffEffect(attribute);
    }
}
