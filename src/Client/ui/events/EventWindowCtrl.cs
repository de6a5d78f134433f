using System;
using System.Collections.Generic;
using System.Linq;
using Com.Core;
using Jix.Util;
using TableTool;

/// <summary>Something in a room that the hero walks into: it hides for a moment, appears, and acts shortly after the touch.</summary>
public abstract class EventObjectBase : Component
{
    const float AppearDelay = 0.2f, ArmDelay = 1.5f, UseDelay = 0.3f, MissDelay = 1;
    const int AppearEffect = 6000001, UseEffect = 6000002;

    public WindowID windowID;
    protected GoodsEventEmojiCtrl? eMojiCtrl { get; private set; }
    protected GameObject? shadow { get; private set; }
    Animation? ani;
    SphereCollider? mSphere;
    Tween? seq, seq2;
    float starttime, delaystarttime;
    bool bEvent, bDelay;

    protected bool bOpenUI { get; private set; }
    /// <summary>Whether one touch is all it takes.</summary>
    protected virtual bool Once => true;
    protected virtual bool CanStart => true;
    /// <summary>Whether a touch counts now.</summary>
    protected virtual bool CanTouch => true;
    protected virtual void OnAppear() { }
    protected abstract void OnUse();

    protected override void Awake()
    {
        if (!CanStart) return;
        mSphere = GetComponent<SphereCollider>();
        eMojiCtrl = Transform.Find("child/child/body/Emotion_BG")?.GetComponent<GoodsEventEmojiCtrl>();
        shadow = Transform.Find("child/shadow")?.GameObject;
        ani = Transform.Find("child")?.GetComponent<Animation>();
        starttime = Updater.AliveTime;
        if (!mSphere) return;
        GameObject.Active = false;
        OnAppear();
        seq2 = new Tween().Wait(AppearDelay).Call(() =>
        {
            GameObject.Active = true;
            Effect(AppearEffect);
        });
    }
    protected override void OnEnable()
    {
        if (!ani) return;
        ani.Enabled = true;
        ShowShadow(true);
    }
    protected override void OnDisable() { if (ani) ani.Enabled = false; }
    protected override void OnDestroy() => KillSequence();

    protected void ShowShadow(bool value) { if (shadow) shadow.Active = value; }
    protected void Effect(int id) => LocalModelManager.Instance.Fx_fx.CreateEffect(id, Transform);
    protected void UsedEffect() => Effect(UseEffect);

    protected override void Update()
    {
        if (bDelay && Updater.AliveTime - delaystarttime > MissDelay)
        {
            bDelay = false;
            GameObject.Destroy();
        }
        // a template may switch its trigger off, so that nobody touches what has not quite appeared
        if (!bEvent && mSphere && !mSphere.Enabled && Updater.AliveTime - starttime > ArmDelay) mSphere.Enabled = true;
    }

    protected override void OnTriggerEnter(Collider other) => Touch(other.GameObject);
    protected override void OnCollisionEnter(Collision hit) => Touch(hit.Collider.GameObject);
    void Touch(GameObject o)
    {
        if (bEvent || !CanTouch || !GameLogic.Release.Entity.IsSelfObject(o)) return;
        bEvent = Once;
        if (eMojiCtrl) eMojiCtrl.Near();
        KillSequence();
        Use(UseDelay);
    }

    /// <summary>Two that stand side by side open one after the other.</summary>
    protected void Use(float delay) => seq = new Tween().Wait(delay).Call(() =>
    {
        if (Once && bOpenUI) return;
        if (WindowUI.IsEventOpen)
        {
            Use(delay);
            return;
        }
        bOpenUI = true;
        OnUse();
    });

    const float Pause = .1f;
    bool visited;

    /// <summary>For what can be visited again. The first time it opens at once; later it waits until he stops at it, as most only pass by.</summary>
    protected void Visit()
    {
        if (!IsMeant(visited)) return;
        visited = true;
        OpenWindow();
    }

    /// <summary>Whether the hero still touches the ring, and stands if he has to. While he walks there, it is asked again.</summary>
    protected bool IsMeant(bool mustStand)
    {
        const float Body = .5f;
        if (!GameLogic.Self || GameLogic.Release.Game.RoomState != RoomState.Runing) return false;
        if (!mSphere || Vector3.Distance(GameLogic.Self.position, Transform.Position + mSphere.Center) > mSphere.Radius + Body) return false;
        if (!(mustStand && GameLogic.Self.m_MoveCtrl.GetMoving())) return true;
        Use(Pause);
        return false;
    }
    /// <summary>Where there is none to open, its event is over.</summary>
    protected void OpenWindow() => WindowUI.ShowWindow(windowID, () => Mvc.Told<TryCreateEventsProxy.Transfer>()?.Callback?.Invoke());

    /// <summary>Goes in a second.</summary>
    public void Miss()
    {
        bDelay = true;
        delaystarttime = Updater.AliveTime;
    }

    public virtual void KillSequence()
    {
        seq?.Kill();
        seq2?.Kill();
        seq = seq2 = null;
    }
}

/// <summary>Opens its window once, and is gone.</summary>
public class EventWindowCtrl : EventObjectBase
{
    /// <summary>The clip with which it goes.</summary>
    public virtual string MissAction => "";

    protected override void OnUse()
    {
        UsedEffect();
        if (windowID == WindowID.WindowID_GetSkillList)
        {
            if (GameLogic.Self && GameLogic.Self.NowSkillType == CardSource.Wizard) GameLogic.PlayUIEffect(10008034, GameLogic.Self.Transform, null);
            Mvc.Send(OnPlay_OpenSkillPanel_Effect);
        }
        else OpenWindow();
        ShowShadow(false);
        GameObject.Destroy();
    }
}
public sealed class EventAngelGoodCtrl : EventWindowCtrl { public override string MissAction => "Event_Angel_Miss"; }
public sealed class EventTurnTableCtrl : EventWindowCtrl { public override string MissAction => "Event_GameTurnTable_Miss"; }
public sealed class GoodsGreedyShopCtrl : EventWindowCtrl { public override string MissAction => "GreedyShop_Miss"; }

/// <summary>It stands before a gate that is open: whoever only walks through is left alone.</summary>
public sealed class EventOnTheWayCtrl : EventWindowCtrl
{
    protected override bool Once => false;
    protected override void OnUse() { if (IsMeant(true)) base.OnUse(); }
}

/// <summary>The wishing well stays until all its wishes are granted: what lay in the room may pay for another.</summary>
public sealed class EventWellCtrl : EventWindowCtrl
{
    protected override bool Once => false;
    protected override void OnUse() => Visit();

    /// <summary>The hero has left the well's window.</summary>
    public static void Left()
    {
        if (GodWishItemctrl.HasWishes || GameObject.FindComponents<EventWellCtrl>().FirstOrDefault() is not { } well) return;
        well.UsedEffect();
        well.GameObject.Destroy();
    }
}

/// <summary>The drum stays until it has been beaten.</summary>
public sealed class EventDrumCtrl : EventWindowCtrl
{
    protected override bool Once => false;
    protected override void OnUse() => Visit();

    /// <summary>The hero has left the drum's window.</summary>
    public static void Left()
    {
        if (GameLogic.Hold.BattleData.GetRewardType() == TurnTableType.eInvalid || GameObject.FindComponents<EventDrumCtrl>().FirstOrDefault() is not { } drum) return;
        drum.UsedEffect();
        drum.GameObject.Destroy();
    }
}

/// <summary>Opens its window at every touch, or ends the run.</summary>
public sealed class EventWindowNewCtrl : EventObjectBase
{
    GameObject? effect;
    bool over;

    protected override bool Once => false;

    protected override void OnUse()
    {
        if (windowID != WindowID.WindowID_GameOver)
        {
            WindowUI.ShowWindow(windowID);
            return;
        }
        if (over) return;       // a run ends once
        if (GameObject.FindComponents<EventDrumCtrl>().Any())
            WindowUI.ShowPopWindowUI(new() { title = Tell("popwindow_returnhome_title"), content = Tell("popwindow_returnhome_drum"), sureName = "离开战斗", IsLoss = true, callback = End });
        else End();
    }

    void End()
    {
        if (over || !this) return;
        over = true;
        effect = GameLogic.PlayUIEffect(10008030, GameNode.BattleWindow, effect);
        SoundManager.PlayUI(1040041);
        GameNode.m_Camera.GetComponent<CameraShake>()?.shake(7, 1.8f, 80);
        GameLogic.Release.Mode.RoomGenerate?.ShowGameOver(2);
    }
}

/// <summary>The good angel: more hit points, without a window.</summary>
public sealed class EventAngelGoodNewCtrl : EventObjectBase
{
    const float CallbackDelay = 0.5f;
    TryCreateEventsProxy.Transfer? mTransfer;
    Tween? seq1;

    protected override bool CanStart =>
        GameLogic.Release && LocalModelManager.Instance.RoomConfig.GetBeanById(GameLogic.Release.MapCreatorCtrl.mRoomChildID) != null;

    protected override void OnAppear() => mTransfer = Mvc.Told<TryCreateEventsProxy.Transfer>();

    protected override void OnUse()
    {
        RecoverHP();
        GameLogic.Release.Mode.RoomGenerate?.EventClose(new() { windowid = WindowID.WindowID_EventAngel });      // after a half-boss nobody meets it twice
        ShowShadow(false);
        if (mTransfer?.Callback != null)
            seq1 = new Tween().Wait(CallbackDelay).Call(() =>
            {
                seq1 = null;
                mTransfer.Callback?.Invoke();
                GameObject.Destroy();
            });
        GameObject.Active = false;
    }

    public void RecoverHP()
    {
        UsedEffect();
        EntityHero hero = GameLogic.Self!;
        int amount = GameLogic.Random(0f, 1f) < (float)hero.m_EntityData.attribute.AngelR2Rate.Value ? 40 : 20;
        string change = $"HPMax% + {amount}";
        CInstance<TipsManager>.Instance.Show(Tell("天使房标题"), SkillTexts.Foretell(change)!);
        hero.Gain(change);
    }

    public override void KillSequence()
    {
        base.KillSequence();
        seq1?.Kill();
    }
}

/// <summary>Opens its window whenever the hero comes.</summary>
public sealed class EventNormalWindowCtrl : Component
{
    public WindowID windowID;
    GoodsEventEmojiCtrl? eMojiCtrl;

    public string MissAction { get; set; } = "Event_Angel_Miss";

    protected override void Awake()
    {
        eMojiCtrl = Transform.Find("child/child/body/Emotion_BG")?.GetComponent<GoodsEventEmojiCtrl>();
        if (Transform.Find("child")?.GetComponent<Animation>() is not { } ani || ani[MissAction] is not { } miss) return;
        miss.Speed = -1;
        ani.Play(MissAction, 1);
    }
    protected override void OnTriggerEnter(Collider other)
    {
        if (!GameLogic.Release.Entity.IsSelfObject(other.GameObject)) return;
        if (eMojiCtrl) eMojiCtrl.Near();
        new Tween().Wait(0.3f).Call(() => WindowUI.ShowWindow(windowID));
    }
    protected override void OnTriggerExit(Collider other)
    {
        if (!eMojiCtrl || !GameLogic.Release.Entity.IsSelfObject(other.GameObject)) return;
        if (windowID == WindowID.WindowID_EventFirstShop && FirstItemOnectrl.AllSold) eMojiCtrl.GameObject.Active = false;      // it calls nobody back
        else eMojiCtrl.Far();
    }
}

/// <summary>The mark above an event object: its name, "!" when the hero is near, "?" when he has left, unless it has a name of its own.</summary>
public sealed class GoodsEventEmojiCtrl : Component
{
    const string EventEmojiNear = "EventEmojiNear";
    static readonly List<GoodsEventEmojiCtrl> signs = new();
    static readonly Vector2 size = new(220, 80);
    /// <summary>The text of its name, where that is not the room's.</summary>
    public string Named { get; set; } = "";
    Text? text;
    Animation? ani;

    protected override void Awake()
    {
        text = Transform.Find("child/Text")?.GetComponent<Text>();
        ani = Transform.Find("child")?.GetComponent<Animation>();
    }
    protected override void OnEnable()
    {
        var rooms = LocalModelManager.Instance.RoomConfig;
        // the god of the first skill stands there without a door before it
        int first = GameLogic.Hold.BattleData.Memory.firstgod;
        int room = first > 0 ? rooms.GetGodSkillIDList().GetValueOrDefault(first)
            : GameLogic.Release ? GameLogic.Release.MapCreatorCtrl.mRoomChildID : 0;
        RoomConfig? row = rooms.GetBeanById(room);
        Say(Named != "" ? Tell(Named) : row == null ? "?" : Tell(row.Name));
        if (ani) ani.Enabled = true;
        signs.Add(this);
    }
    protected override void OnDisable()
    {
        signs.Remove(this);
        if (ani) ani.Enabled = false;
    }

    /// <summary>Where a name of this size is read, which would lie there over one of these.</summary>
    public static Vector3 Above(Vector3 at, float width, float height)
    {
        foreach (var sign in signs)
        {
            if (!sign.text) continue;
            var way = Utils.WorldToUIPoint(sign.text!.Transform.Position) - at;
            float room = (size.Y * GameLogic.HeightScale + height) / 2;
            if (Math.Abs(way.X) < (size.X + width) / 2 && Math.Abs(way.Y) < room) at.Y += way.Y + room;
        }
        return at;
    }

    void Say(string value) { if (text) text.Value = value; }
    public void Near() => Mark("!", 1);
    public void Far() => Mark(Named != "" ? Tell(Named) : "?", -1);
    void Mark(string value, float speed)
    {
        Say(value);
        if (!ani || ani[EventEmojiNear] is not { } clip) return;
        clip.Speed = speed;
        ani.Play(EventEmojiNear, speed > 0 ? 0 : 1);
    }
}

/// <summary>Shows the god whose door was taken.</summary>
public sealed class GodLook : Component
{
    /// <summary>By the god's type; the first stands for every other kind of skills.</summary>
    public List<Body> gods = new();
    public BodyRenderer god;
    /// <summary>The fox who guides the player stands there himself.</summary>
    public bool IsGuide => god.Body == gods[0];

    protected override void Awake()
    {
        int type = GameLogic.Self ? GameLogic.Self.NowSkillType : 0;
        god.Body = gods[type >= 0 && type < gods.Count ? type : 0];
    }
}
