using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>The player has reached a new level: what it is, and what comes with it.</summary>
[Window(Layer.eFrontEvent, Pop = true, Anywhere = true)]
public sealed class LevelUpUICtrl : MediatorCtrlBase
{
    const int Effect = 10008084, Sound = 1060061;
    const float Every = .3f, Step = 70;

    public Text LevelUpDesc, Text_Level, LevelChange, Text_Opens;
    public Transform LevelUpItem, LevelItem, rewardparent;
    public UILineCtrl mLineCtrl;
    public GameObject copyreward;
    public ButtonCtrl mCloseCtrl, mSureBtn;

    readonly List<GoldTextCtrl> mRewards = new();
    LocalQuorvObjctPool mPool;
    LevelUpProxy.Transfer? mTransfer;
    GameObject? meffectobj;
    Tween? reveal;

    protected override void OnInit()
    {
        mCloseCtrl.onClick = mSureBtn.onClick = Leave;
        mPool = LocalQuorvObjctPool.Create(Transform);
        mPool.CreateCache<GoldTextCtrl>(copyreward);
        copyreward.Active = false;
    }

    protected override void OnOpen()
    {
        mPool.Collect<GoldTextCtrl>();
        mRewards.Clear();
        mTransfer = Argument<LevelUpProxy.Transfer>();
        if (mTransfer == null) return;
        int level = mTransfer.level;
        Text_Level.Value = level.ToString();
        // a long run may bring several levels at once
        int last = Math.Min(Math.Max(LocalSave.Instance.GetShowUpLevel(), 1), level - 1);
        LevelChange.Value = $"Lv.{last}<color=#FBEE02> > Lv.{level}</color>";
        var rewards = Enumerable.Range(last + 1, level - last).SelectMany(gained => LocalModelManager.Instance.Character_Level.GetBeanById(gained)?.Rewards ?? [])
            .Select(Drop_DropModel.GetDropOne).Where(reward => reward.type == (int)PropType.eCurrency);
        foreach (var kind in rewards.GroupBy(reward => reward.id)) AddReward(kind.Key, (int)kind.Sum(reward => reward.count));
        mLineCtrl.GameObject.Active = mRewards.Count > 0;
        var opens = LocalModelManager.Instance.BuildList.GetAllBeans().FindAll(row => row.BuildLevel == 0 && row.PlayerLevel > last && row.PlayerLevel <= level);
        Text_Opens.Value = opens.Count > 0 ? Tell("升级_新建筑", string.Join(", ", opens.ConvertAll(row => Tell(row.BuildName)))) : "";
        Reveal();
        meffectobj = GameLogic.PlayUIEffect(Effect, LevelItem, meffectobj);
        SoundManager.PlayUI(Sound);
    }

    void AddReward(int currency, int count)
    {
        var line = mPool.DeQueue<GoldTextCtrl>();
        GameTools.SetParentNormal(line.Transform, rewardparent);
        line.RectTransform.AnchoredPosition = new(0, -Step * mRewards.Count);
        line.SetCurrencyType(currency);
        line.SetAdd(count);
        mRewards.Add(line);
    }

    void Reveal()
    {
        reveal?.Kill();
        reveal = new Tween().Real();
        foreach (var part in (Transform[])[LevelUpItem, LevelItem, mLineCtrl.Transform, .. mRewards.ConvertAll(line => line.Transform)])
        {
            part.LocalScale = Vector3.Zero;
            reveal.Call(() => Pop(part)).Wait(Every);
        }
    }

    static void Pop(Transform part)
    {
        if (!part) return;
        part.LocalScale = new(1.5f);
        part.ScaleTo(Vector3.One, .225f).Real();
    }

    protected override void OnClose()
    {
        reveal?.Kill();
        if (mTransfer == null) return;
        mTransfer.onclose?.Invoke();
        LocalSave.Instance.SetShowUpLeve(mTransfer.level);
        Mvc.Send(Update_Guide_Tribe, 3);
    }

    protected override void OnLanguageChange()
    {
        LevelUpDesc.Value = Tell("账号升级", mTransfer?.level);
        mLineCtrl.SetText(Tell("levelup_rewards"));
    }
}
