using System;
using Jix.Util;

/// <summary>The hit points of all bosses of the room together. What was lost trails behind.</summary>
public sealed class BattleBossHPCtrl : Component
{
    public const string BossAnimationName = "BossHPShow";
    const int Roar = 5000025;

    public GameObject child;
    public Animation Ani_Boss;
    public RectTransform BossHP_FG, BossHP_FGReduce, BossHP_FGReduce1;
    public GameObject ExceptionIcon;
    public BuffIconCtrl buffIconCtrl;
    public Text Text_Name, Text_Exception;
    /// <summary>Told who has come.</summary>
    public Action<string>? OnName;

    int BossHPWidth;
    bool bShow = true;
    BattleUIBossHPCtrl? mBossHPCtrl;

    protected override void Awake() => BossHPWidth = (int)BossHP_FG.Rect.Width;

    public void Init() => mBossHPCtrl ??= new(BossHP_FGReduce1, BossHP_FGReduce);
    /// <summary>A boss who was left standing takes nothing off this bar any more.</summary>
    public void DeInit()
    {
        mBossHPCtrl?.DeInit();
        buffIconCtrl.Clear();
        ExceptionIcon.Active = false;
    }

    public bool IsShow() => bShow;
    public void Show(bool show)
    {
        if (show == bShow) return;
        child.Active = bShow = show;
        Text_Name.Value = "";
        if (!show) return;
        Ani_Boss.Play(BossAnimationName, 0);
        SoundManager.PlayUI(Roar);
    }

    void ShowName()
    {
        foreach (var entity in GameLogic.Release.Entity.GetEntities())
            if (entity && entity.Type == EntityType.Boss) Text_Name.Value = LanguageManager.Instance.GetLanguageText("怪物名称" + entity.m_Data.CharID);
        OnName?.Invoke(Text_Name.Value);
    }

    /// <summary>Something about the bosses has changed.</summary>
    public void OnUpdate(string kind, object value)
    {
        switch (kind)
        {
            case "HP":
                Show(true);
                UpdateBossHP((float)value);
                break;
            case "ADDBUFF": AddUIBuffEffect((string)value); break;
            case "DELBUFF": RemoveUIBuffEffect((string)value); break;
            case "EXCEPTIONNUM": UpdateException((int)value); break;
        }
    }

    public void UpdateBossHP(float fraction)
    {
        Init();
        if (!(fraction > 0))
        {
            Show(false);
            return;
        }
        if (Text_Name.Value == "") ShowName();
        const float Least = 5;      // as long as he lives something is seen
        float width = Math.Max(BossHPWidth * Math.Min(fraction, 1), Least);
        BossHP_FG.SizeDelta = BossHP_FG.SizeDelta with { X = width };
        mBossHPCtrl!.Reduce(width);
    }

    /// <summary>He suffers from several things at once, and a card makes use of that: its picture tells by how much.</summary>
    public void UpdateException(int count)
    {
        if (GameLogic.SelfAttribute.ExceptionDmgPercent.Value is not (> 0 and var more)) return;
        ExceptionIcon.Active = count > 1;
        Text_Exception.Value = $"+{more:0%}";
    }

    public void AddUIBuffEffect(string attribute) => buffIconCtrl.AddUIBuffEffect(attribute);
    public void RemoveUIBuffEffect(string attribute) => buffIconCtrl.RemoveUIBuffEffect(attribute);
}

/// <summary>Lets two layers shrink behind a bar.</summary>
public sealed class BattleUIBossHPCtrl(RectTransform t1, RectTransform t2)
{
    const float speed = 70, Patience = .2f;
    const string Name = "BattleUIBossHPCtrl";

    bool bStart;
    float starttime, mEndX;

    /// <summary>A hit while they shrink only moves their goal.</summary>
    public void Reduce(float endx)
    {
        if (!bStart) starttime = Updater.AliveTime;
        bStart = true;
        mEndX = endx;
        DeInit();
        Updater.AddUpdate(Name, OnUpdate);
    }

    public void DeInit() => Updater.RemoveUpdate(Name, OnUpdate);

    void OnUpdate(float delta)
    {
        if (!bStart || !t1 || !t2 || Updater.AliveTime - starttime < Patience) return;
        float width = t1.SizeDelta.X - Updater.delta * speed;
        if (mEndX > width)
        {
            width = mEndX;
            bStart = false;
        }
        t2.SizeDelta = t1.SizeDelta = t1.SizeDelta with { X = width };
    }
}
