using System;

/// <summary>Stays shut until the room's event is over. Then the camera shows how it opens, and the hero waits.</summary>
public abstract class ClosedEventCtrl : EventObjectBase
{
    const float LookDelay = .8f, OpenDelay = 1.3f, Look = .5f, Stay = 2;
    static readonly Color shut = Color.Hex("#6B6070C0");

    public BodyRenderer body;
    public GuideArrowCtrl sign;

    readonly Jix.Util.SequencePool steps = new();
    bool CanEnable, holding;

    protected abstract int OpeningEffect { get; }
    protected abstract Proxy NewProxy(Action open);
    protected override bool Once => false;
    protected override bool CanTouch => CanEnable;

    protected override void OnAppear()
    {
        body.Coat = shut;
        var proxy = NewProxy(Open);
        Mvc.RemoveProxy(proxy.Name);
        Mvc.Register(proxy);
    }

    void Open()
    {
        holding = true;
        Repeat(HoldJoystick, 0, .05f);
        steps.Get().Wait(LookDelay).Call(() => CameraControlM.Instance.SetFollowTarget(body.Transform, Look, Stay, false, LetGo));
        steps.Get().Wait(OpenDelay).Call(() =>
        {
            CanEnable = true;
            steps.Add(Tween.To(shut.A, 0, .4f, a => body.Coat = shut with { A = a }));
            GameLogic.PlayEffect(OpeningEffect, body.Transform.Position);
            sign.Enabled = true;
            sign.Show();
            Mvc.RemoveProxy(NewProxy(Open).Name);
            OnOpened();
        });
    }
    protected virtual void OnOpened() { }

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

/// <summary>The fountain: its offers can be had as long as the hero stays in the room.</summary>
public sealed class EventSpringCtrl : ClosedEventCtrl
{
    protected override int OpeningEffect => 10008031;
    protected override Proxy NewProxy(Action open) => new EventSpringProxy(new EventSpringProxy.Transfer { Openback = open });

    protected override void OnAppear()
    {
        if (GameLogic.Self)
        {
            GameLogic.Self!.mGodSpringPrice.Clear();
            GameLogic.Self!.mGodSpringBuy.Clear();
        }
        base.OnAppear();
    }
    protected override void OnUse() => WindowUI.ShowWindow(WindowID.WindowID_EventGodSpring);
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
        long price = GameLogic.Self!.m_EntityData.CurrentHP * 20 / 100;
        WindowUI.ShowPopWindowUI(new()
        {
            title = LanguageManager.GetLanguageByTID("遇见巫师"), content = LanguageManager.GetLanguageByTID("失去生命", price),
            canelName = "取消", callback = () => Accept(price),
        });
    }

    void Accept(long price)
    {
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
