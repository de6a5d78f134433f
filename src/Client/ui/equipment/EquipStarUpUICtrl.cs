using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Spare pieces that feed the stars of one place. Those that nobody will miss are chosen already.</summary>
public sealed class EquipStarUpUICtrl : Component
{
    const int FedEffect = 10008051, Common = 1;
    const float ShineTime = .6f;

    public ScrollRectBase mScrollRect;
    public Transform Cells;
    public Text Text_Empty, Text_Used;

    /// <summary>After every change of what is chosen.</summary>
    public Action? onClickCall { get; set; }

    readonly List<EquipCombineOne> items = new();
    readonly List<LocalSave.EquipOne> mChooseList = new(), fed = new();
    Tween? refresh;
    LocalQuorvObjctPool mPool;
    LocalSave.EquipOne? m_wearEquip;
    int m_index;

    static LocalSave Save => LocalSave.Instance;
    bool ismaxLevel => m_wearEquip == null || Save.IsSuitMaxLevel(m_index);
    public bool HasChosen => mChooseList.Count > 0;
    /// <summary>Nothing could feed this place.</summary>
    public bool IsEmpty => items.Count == 0;
    /// <summary>What it would use up and somebody might miss: pieces that he has not looked at, that are finer than common, or that beat the worn one.</summary>
    public List<LocalSave.EquipOne> Dear => Save.mEquip.NotTooMany(m_index, mChooseList).FindAll(one => one.bNew || one.Quality > Common || !Expendable(one));
    /// <summary>What was fed still says goodbye.</summary>
    public bool IsShining => refresh is { Running: true };

    protected override void Awake()
    {
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<EquipCombineOne>(ResourceManager.Load<GameObject>("UIPanel/CharUI/EquipCombineOne")!);
    }

    /// <summary>Lists what can feed a place.</summary>
    public void SetIndex(int index)
    {
        m_index = index;
        m_wearEquip = Save.GetEquipByUniqueID(Save.mEquip.wears[index]);
        mPool.Collect<EquipCombineOne>();
        items.Clear();
        mChooseList.Clear();
        mScrollRect.NormalizedPosition = Vector2.One;
        var spare = m_wearEquip == null ? [] : Save.mEquip.GetNoGemEquips(false).FindAll(one => one.Position == index);
        foreach (var one in spare.OrderByDescending(Expendable).ThenBy(one => one.IdBase).ThenBy(one => one.Quality))
        {
            var cell = mPool.DeQueue<EquipCombineOne>();
            GameTools.SetParentNormal(cell.Transform, Cells);
            cell.Init(one);
            cell.OnButtonClick = OnClickOne;
            if (!ismaxLevel && Expendable(one)) mChooseList.Add(one);
            cell.SetChoose(mChooseList.Contains(one));
            items.Add(cell);
        }
        Text_Empty.GameObject.Active = items.Count == 0;
        Text_Used.GameObject.Active = items.Count > 0;
        Text_Used.Value = Tell("升星消耗");
    }

    bool Expendable(LocalSave.EquipOne one) => Save.mEquip.IsAtuoChoose(one, m_wearEquip!);

    void OnClickOne(EquipCombineOne cell)
    {
        if (ismaxLevel) return;
        if (!mChooseList.Remove(cell.mData)) mChooseList.Add(cell.mData);
        cell.SetChoose(mChooseList.Contains(cell.mData));
        onClickCall?.Invoke();
    }

    /// <summary>Whether what is chosen reaches the next star.</summary>
    public bool CanCanCombine() =>
        !ismaxLevel && Save.GetSuitExpNum(m_index) + mChooseList.Sum(one => one.ExpNum) >= (LocalModelManager.Instance.Equip_Upgrade.GetBeanById(Save.GetEquipStarLevel(m_index))?.StarUpExp ?? 0);

    /// <summary>Asks the server to feed what is chosen.</summary>
    public void EquipCombine()
    {
        if (ismaxLevel) return;
        Save.equipcostnum = Save.equipcostidx = 0;
        foreach (var one in Save.mEquip.NotTooMany(m_index, mChooseList))
        {
            if (Save.mEquip.equipbag_box.GetPosNum(one.ItemGUID) is not (>= 0 and var slot)) continue;
            Save.equipcostnum++;
            Save.base_lg.EquipSlot_EquipSlotUpStar(m_index, ItemBox.Bag, slot);
        }
        Fed();
    }

    /// <summary>Feeds every place with what nobody will miss, and this one with what is chosen.</summary>
    public void EquipAllCombine()
    {
        Save.AllSuitCombine(m_index, mChooseList);
        Fed();
    }

    void Fed()
    {
        fed.Clear();
        fed.AddRange(mChooseList);
        mChooseList.Clear();
        onClickCall?.Invoke();
    }

    /// <summary>The server has taken what was fed: it shines and goes.</summary>
    public void PlayItemEffect()
    {
        foreach (var cell in items)
        {
            if (!fed.Contains(cell.mData)) continue;
            cell.SetChoose(false);
            GameLogic.PlayUIEffect(FedEffect, cell.Transform, null);
            cell.equip.Transform.ScaleTo(Vector3.Zero, ShineTime).Ease(Ease.InBack).Real();
        }
        refresh?.Kill();
        refresh = new Tween().Wait(ShineTime).Call(() =>
        {
            refresh = null;
            if (!this || !GameObject.ActiveInHierarchy) return;
            SetIndex(m_index);
            onClickCall?.Invoke();
        }).Real();
    }
}

/// <summary>A spare piece, and whether it will be fed.</summary>
public sealed class EquipCombineOne : Component
{
    public EquipOneCtrl equip;
    public GameObject mChoose_Second, mLock;
    public Action<EquipCombineOne>? OnButtonClick { get; set; }
    public LocalSave.EquipOne mData { get; private set; } = null!;

    public void Init(LocalSave.EquipOne one)
    {
        mData = one;
        equip.Transform.KillTweens();
        equip.Transform.LocalScale = Vector3.One;
        equip.Init(one);
        SetLock(false);
        equip.OnClickEvent = _ => OnButtonClick?.Invoke(this);
    }
    public void SetChoose(bool value) => mChoose_Second.Active = value;
    /// <summary>It cannot be chosen now.</summary>
    public void SetLock(bool value)
    {
        mLock.Active = value;
        equip.mCanvasGroup.Alpha = value ? .45f : 1;
    }
}
