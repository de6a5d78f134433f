using System;
using System.Collections.Generic;
using System.Linq;
using TableTool;

/// <summary>Stays shut until the room's event is over. Out of the hero's sight the camera shows how it opens, and he waits.</summary>
public abstract class ClosedEventCtrl : EventObjectBase
{
    const float LookDelay = .8f, OpenDelay = 1.3f, Look = .5f, Stay = 2;
    static readonly Color shut = Color.Hex("#6B6070C0");

    public BodyRenderer body;
    public GuideArrowCtrl sign;
    /// <summary>Hangs there until it opens for the first time, so that nobody thinks it broken.</summary>
    public GameObject padlock;

    protected readonly Jix.Util.SequencePool steps = new();
    bool CanEnable, holding;

    protected abstract int OpeningEffect { get; }
    protected abstract Proxy NewProxy(Action open);
    protected override bool Once => false;
    protected override bool CanTouch => CanEnable;

    protected override void OnAppear()
    {
        LookShut();
        var proxy = NewProxy(Open);
        Mvc.RemoveProxy(proxy.Name);
        Mvc.Register(proxy);
    }

    /// <summary>Grey, and without a name or a ring that call the hero.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        ShowShadow(CanEnable);
    }
    void LookShut()
    {
        body.Coat = shut;
        Invite(false);
    }
    void Invite(bool value)
    {
        if (eMojiCtrl) eMojiCtrl.GameObject.Active = value;
        ShowShadow(value);
    }
    /// <summary>It has given what it had.</summary>
    protected void Shut()
    {
        CanEnable = false;
        LookShut();
    }

    void Open()
    {
        if (!InSight)
        {
            holding = true;
            Repeat(HoldJoystick, 0, .05f);
            steps.Get().Wait(LookDelay).Call(() => CameraControlM.Instance.SetFollowTarget(body.Transform, Look, Stay, false, LetGo));
        }
        steps.Get().Wait(OpenDelay).Call(() =>
        {
            CanEnable = true;
            padlock.Active = false;
            Invite(true);
            steps.Add(Tween.To(shut.A, 0, .4f, a => body.Coat = shut with { A = a }));
            GameLogic.PlayEffect(OpeningEffect, body.Transform.Position);
            sign.Enabled = true;
            sign.Show();
            Mvc.RemoveProxy(NewProxy(Open).Name);
            OnOpened();
        });
    }
    protected virtual void OnOpened() { }

    bool InSight => Jix.Util.Utils.WorldToUIPoint(body.Transform.Position) is var at && MathF.Abs(at.X) < GameLogic.DesignWidth / 2 && MathF.Abs(at.Y) < GameLogic.DesignHeight / 2;

    static void HoldJoystick() => GameLogic.Release.Game.JoyEnable(false);
    void LetGo()
    {
        if (!holding) return;
        holding = false;
        StopRepeats();
        GameLogic.Release.Game.JoyEnable(true);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        steps.Clear();
        LetGo();
    }
}

/// <summary>The fountain: its offers can be had until there is none left that the hero can pay for.</summary>
public sealed class EventSpringCtrl : ClosedEventCtrl
{
    protected override int OpeningEffect => 10008031;
    protected override Proxy NewProxy(Action open) => new EventSpringProxy(new EventSpringProxy.Transfer { Openback = open });
    protected override void OnUse() { if (CanTouch) Visit(); }

    /// <summary>The hero has left the fountain's window.</summary>
    public static void Left()
    {
        var offers = LocalModelManager.Instance.God_Spring;
        bool Affordable(int id, int option) => offers.GetBeanById(id)?.NeedCoins?.GetValueOrDefault(option) <= (int)LocalSave.Instance.UserInfo_GetOblationGold();
        if (!GodSpringItemctrl.Offers.Any(offer => !GodSpringItemctrl.IsSold(offer.Key) && (GodSpringItemctrl.IsAsked(offer.Key) || Affordable(offer.Key, offer.Value))))
            GameObject.FindComponents<EventSpringCtrl>().FirstOrDefault()?.Shut();
    }
}

/// <summary>The wizard's door: a fifth of his life takes the hero to the wizard.</summary>
public sealed class EventWizardCtrl : ClosedEventCtrl
{
    const float EnterDelay = 2.1f;
    const int Spell = 10007013;
    bool accepted;

    protected override int OpeningEffect => 10008014;
    protected override Proxy NewProxy(Action open) => new EventsWizardProxy(new EventsWizardProxy.Transfer { Openback = open });

    protected override void OnUse()
    {
        if (accepted) return;
        long life = GameLogic.Self!.m_EntityData.CurrentHP, price = life * 20 / 100;
        WindowUI.ShowPopWindowUI(new()
        {
            title = Tell("遇见巫师"), content = Tell("失去生命", price, life),
            canelName = "取消", callback = () => Accept(price),
        });
    }

    void Accept(long price)
    {
        if (!this) return;      // the hero was on his way out when he was asked
        accepted = true;
        var hero = GameLogic.Self!;
        GameLogic.Release.Game.JoyEnable(false);
        GameLogic.PlayEffect(Spell, hero.position);
        hero.m_AniCtrl.SendEvent("Skill", true, true);
        hero.m_EntityData.ChangeHP(null, -price);
        new Tween().Wait(EnterDelay).Call(() =>
        {
            if (!this) return;
            Miss();
            GameLogic.Release.Mode.RoomGenerate?.EnterWizArdRoom();
        });
    }
}
