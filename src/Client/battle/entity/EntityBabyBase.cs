using System.Collections.Generic;
using TableTool;

/// <summary>A pet: fights at its owner's side, is never hurt, and hands its skills to the owner.</summary>
public class EntityBabyBase : EntityCallBase
{
    Character_Baby? _BabyData;
    ClientLogic.Data.DPlayerBabyInfo? _babyinfo;
    readonly List<string> mSelfAttributes = new();

    public Character_Baby? m_BabyData => _BabyData ??= LocalModelManager.Instance.Character_Baby.GetBeanById(ClassID);

    /// <summary>The player's record of this pet; none when it is not owned.</summary>
    public ClientLogic.Data.DPlayerBabyInfo? m_babyinfo => _babyinfo ??= m_BabyData is { } row ? LocalSave.Instance.GetBabyInfo(row.BabyID, false) : null;

    public override string ModelPath => "Game/Baby/Baby";
    protected override void StartInit() { }
    public override void WeaponHandUpdate() { }
    public override bool SetHitted(HittedData data) => false;
    protected virtual void InitAttackControl() => m_AttackCtrl = new();
    protected virtual void OnGotoNextRoom(RoomGenerateBase.Room room) { }

    protected override void OnInit()
    {
        UpdateBabySkills();
        InitAttackControl();
        SetControls(new(), m_AttackCtrl);
        GameLogic.Release.Entity.SetBaby(this);
        UpdateAttributes();
        SetCollider(GetParent().m_EntityData.GetBabyResistBullet());
        ShowHP(false);
        RemoveColliders();
        GameLogic.Release.Mode.OnGotoNextRoom += OnGotoNextRoom;
    }

    protected override void UpdateProcess(float delta)
    {
        base.UpdateProcess(delta);
        if (!GetIsDead()) m_AttackCtrl.UpdateProgress();
    }

    protected override void UpdateFixed(float delta)
    {
        if (GetIsDead()) return;
        m_MoveCtrl.UpdateProgress(delta);
        // nothing stops it, and from behind a wall it would not shoot
        Vector3 inside = GameLogic.Release.MapCreatorCtrl.KeepInside(position);
        if (inside != position) SetPosition(inside);
    }

    protected override void OnDeInitLogic()
    {
        GameLogic.Release.Mode.OnGotoNextRoom -= OnGotoNextRoom;
        base.OnDeInitLogic();
    }

    public void UpdateBabySkills()
    {
        if (m_BabyData is { } row && m_babyinfo is { } info)
            for (int i = 0; i < row.UnlockSkills.Length && i < info.Star; i++) AddSkill(row.UnlockSkills[i], 1, -1);
        UpdateSkillIds();
    }

    /// <summary>What the pets themselves have learned; their own skills are the hero's.</summary>
    public void UpdateSkillIds() { foreach (int id in GetParent().m_EntityData.mBabySkillIds) AddSkillAuto(id, 1); }

    /// <summary>Takes back what the pet was given, then applies its owner's pet attributes and those of its own level.</summary>
    public void UpdateAttributes()
    {
        foreach (string text in mSelfAttributes) m_EntityData.ExcuteAttributes(Goods_goods.CopyGoodData(Goods_goods.GetGoodData(text), true));
        mSelfAttributes.Clear();
        foreach (string text in GetParent().m_EntityData.mBabyAttributes) Give(text);
        if (m_BabyData is not { } row) return;
        Give($"Attack + {(long)LocalSave.Instance.GetBabyDPS(m_babyinfo?.Level ?? 0, m_babyinfo?.Star ?? 0, row)}");
        Give($"AttackSpeed% + {row.AttackSpeed}");
    }

    void Give(string text)
    {
        mSelfAttributes.Add(text);
        m_EntityData.ExcuteAttributes(text);
    }
}
