using System;
using System.Collections.Generic;
using Jix.Util;
using TableTool;

/// <summary>The player's hero, in what he wears, within a window. He shows his weapon, or how glad he is.</summary>
public sealed class CharUIHeroCtrl : Component
{
    public const int HeroShowType_0 = 0, HeroShowType_1 = 1;
    const int DefaultHero = 1001, DefaultWeapon = 1000, Won = 220, Lost = 221, AfterLoss = 222;
    const float BodyDelay = .1f, PetDelay = .3f;

    /// <summary>The body stands below it.</summary>
    public GameObject child;
    public GameObject? pet0, pet1;

    BodyMask? m_Body;
    Animation? m_AnimationBase;
    GameObject? weaponobj;
    readonly GameObject?[] pets = new GameObject?[2];
    readonly int[] petsid = [-1, -1];
    int ShowType, ShowTypeParam0 = -1, weaponid = -1, weapontype = -1, clothid = -1, last_music_id = -1;
    Action<int>? ShowTypeCallback;
    readonly SequencePool mSeqPoolAction = new();
    bool bChildShow;
    Routine? loading;

    UIModelContrl Turning => GetComponent<UIModelContrl>()!;
    static Config_config? Setting(int id) => LocalModelManager.Instance.Config_config.GetBeanById(id);

    public void SetShowType(int type, int param0, Action<int>? callback) => (ShowType, ShowTypeParam0, ShowTypeCallback) = (type, param0, callback);

    public void Show(bool value)
    {
        if (value == bChildShow) return;
        child.Active = bChildShow = value;
        if (!value) return;
        InitCloth(clothid);
        InitWeapon(weaponid, weapontype);
    }

    protected override void OnEnable() { if (bChildShow) InitCloth(clothid); }
    protected override void OnDisable() => mSeqPoolAction.Clear();

    // ---- the body

    public void InitCloth(int clothid)
    {
        if (this.clothid == clothid && m_Body) return;
        this.clothid = clothid;
        if (m_Body) m_Body.GameObject.Destroy();
        (m_Body, m_AnimationBase, weaponobj) = (null, null, null);
        loading?.Stop();
        if (GameObject.ActiveInHierarchy) loading = StartRoutine(LoadBody());
    }

    public static string GetBodyString(string id) => "Game/Models/" + id;

    IEnumerator<Wait> LoadBody()
    {
        yield return Wait.RealSeconds(BodyDelay);
        string path = GetBodyString(clothid < 1 ? LocalModelManager.Instance.Character_Char.GetBeanById(DefaultHero)?.ModelID ?? "" : clothid.ToString());
        if (ResourceManager.Load<GameObject>(path) is not { } template)
        {
            SdkManager.Bugly_Report("CharUIHeroCtrl", $"bodystring:{path} is create failed!");
            yield break;
        }
        var body = template.Instantiate(child.Transform);
        GameTools.SetParentNormal(body, child.Transform);
        m_Body = body.GetComponent<BodyMask>();
        m_AnimationBase = m_Body!.AnimatorBodyObj.GetComponent<Animation>();
        if (m_AnimationBase) m_AnimationBase.Real = true;
        body.Transform.LocalScale = Vector3.Zero;
        body.Transform.ScaleTo(Vector3.One, .3f).Ease(Ease.OutBack).Real();
        int weapon = weaponid;
        weaponid = -1;
        InitWeapon(weapon, weapontype);
    }

    // ---- what he holds, and how he stands

    public void InitWeapon(int weaponid, int weapontype)
    {
        if (weaponid == 0) weaponid = DefaultWeapon;
        Turning.OnResetRotation();
        this.weapontype = weapontype;
        if (ShowType is HeroShowType_0 or HeroShowType_1) Turning.SetLockDrag(ShowType == HeroShowType_1);
        if (ShowType == HeroShowType_1) PlayResult();
        else if (ShowType == HeroShowType_0) PlayWeapon(weaponid);
        if (weaponid == this.weaponid) return;
        GameTools.Drop(ref weaponobj);
        this.weaponid = weaponid;
        if (!m_Body || ResourceManager.Load<GameObject>("Game/WeaponHand/WeaponHand" + weaponid) is not { } template) return;
        int node = LocalModelManager.Instance.Weapon_weapon.GetBeanById(weaponid)?.WeaponNode ?? 0;
        weaponobj = template.Instantiate();
        GameTools.SetParentNormal(weaponobj, WeaponBase.GetWeaponNode(m_Body, node) ?? m_Body.Transform);
    }

    bool CanPlay(string? clip) => m_AnimationBase && !string.IsNullOrEmpty(clip) && m_AnimationBase[clip] != null;
    void Play(string? clip) { if (CanPlay(clip)) m_AnimationBase!.CrossFade(clip!); }

    void PlayResult()
    {
        Config_config? row = Setting(ShowTypeParam0 != 0 ? Won : Lost);
        if (!CanPlay(row?.Notes)) return;
        mSeqPoolAction.Clear();
        Play(row!.Notes);
        ShowTypeCallback?.Invoke(ShowTypeParam0);
        if (ShowTypeParam0 == 0) Then(row.Value, () => Play(Setting(AfterLoss)?.Notes ?? row.Notes));
    }

    void PlayWeapon(int weapon)
    {
        int id = weapontype switch { 101 => 200, 102 => 202, 103 => 201, _ => 0 };
        mSeqPoolAction.Clear();
        if (id == 0 || Setting(id) is not { } row || !CanPlay(row.Notes))
        {
            OnAnimationCross(weapon);
            return;
        }
        Play(row.Notes);
        UpdateWeaponSound();
        Then(row.Value, () => OnAnimationCross(weapon));
    }

    void Then(float seconds, Action next) => mSeqPoolAction.Get().Wait(seconds).Call(next).Real();

    void OnAnimationCross(int weapon)
    {
        if (LocalModelManager.Instance.Weapon_weapon.GetBeanById(weapon) is { } row) Play(string.IsNullOrEmpty(row.IdleString) ? "Idle" : row.IdleString);
    }

    void UpdateWeaponSound()
    {
        if (last_music_id > 0) SoundManager.StopUI(last_music_id);
        int id = weapontype switch { 101 => 301, 102 => 302, 103 => 303, _ => 0 };
        if (id != 0 && Setting(id) is { } row) SoundManager.PlayUI(last_music_id = (int)row.Value);
    }

    // ---- pets

    public void InitPet(int index, int petid)
    {
        if (index is < 0 or > 1)
        {
            SdkManager.Bugly_Report("CharUIHeroCtrl", $"InitPet index:{index} petid:{petid} is out of range.");
            return;
        }
        if (petsid[index] == petid) return;
        petsid[index] = petid;
        GameTools.Drop(ref pets[index]);
        if (GameObject.ActiveInHierarchy) StartRoutine(LoadPet(index, petid));
    }

    IEnumerator<Wait> LoadPet(int index, int petid)
    {
        yield return Wait.RealSeconds(PetDelay);
        var place = index == 0 ? pet0 : pet1;
        if (petsid[index] != petid || !place || LocalModelManager.Instance.Skill_skill.GetBeanById(petid)?.Args is not [var first, ..]
            || !int.TryParse(first, out int id) || LocalModelManager.Instance.Character_Char.GetBeanById(id) is not { } row) yield break;
        if (Place(id, place.Transform) is { } pet) (pets[index], pet.Transform.LocalScale) = (pet, new(row.BodyScale));
    }

    /// <summary>Some creature stands in a window, as it looks in a fight.</summary>
    public static GameObject? Place(int creature, Transform place)
    {
        if (LocalModelManager.Instance.Character_Char.GetBeanById(creature) is not { } row || ResourceManager.Load<GameObject>(GetBodyString(row.ModelID)) is not { } template) return null;
        var model = template.Instantiate(place);
        GameTools.SetParentNormal(model, place);
        var body = model.GetComponent<BodyMask>()!;
        body.SetTextureWithoutInit(row.TextureID);
        if (body.AnimatorBodyObj.GetComponent<Animation>() is { } animation) animation.Real = true;
        return model;
    }
}
