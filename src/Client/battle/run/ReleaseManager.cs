using System;
using System.Collections.Generic;
using Com.Core;
using Com.Manager;
using Jix.Util;
using TableTool;

/// <summary>Holds the services of one battle: each is made when first used, and all go when the battle ends.</summary>
public sealed class ReleaseManager : Component
{
    GameManager? _Game;
    EntityManager? _Entity;
    BulletManager? _Bullet, _PlayerBullet;
    EffectManager? _Effect;
    MapEffectManager? _MapEffect;
    EntityCacheManager? _EntityCache;
    GameFormManager? _Form;
    MapCreator? _MapCreator;
    FindPath? _Path;
    GoodsCreateManager? _GoodsCreate;
    ReleaseModeManager? _Mode;

    public GameManager Game => _Game ? _Game : _Game = Facade.GameMgr;
    public EntityManager Entity => _Entity ? _Entity : _Entity = new GameObject("EntityManager").AddComponent<EntityManager>();
    /// <summary>Steps every bullet, pick-up and good of the room.</summary>
    public BulletManager Bullet => _Bullet ??= new(0) { parent = GameNode.m_BulletParent };
    /// <summary>Only keeps the hero's bullets.</summary>
    public BulletManager PlayerBullet => _PlayerBullet ??= new(1) { parent = GameNode.m_PlayerBullet };
    public EffectManager Effect => _Effect ??= new();
    public MapEffectManager MapEffect => _MapEffect ??= new();
    public EntityCacheManager EntityCache => _EntityCache ??= new();
    public GameFormManager Form => _Form ??= new();
    public MapCreator MapCreatorCtrl => _MapCreator ??= new();
    public FindPath Path => _Path ??= new();
    public GoodsCreateManager GoodsCreate => _GoodsCreate ??= new();
    public ReleaseModeManager Mode => _Mode ??= new();

    /// <summary>Windows that are about to open over the battle.</summary>
    public HashSet<WindowID> Announced { get; } = new();

    protected override void Awake() => GameLogic.SetRelease(this);

    /// <summary>Ends the battle and leaves nothing of it behind. The order matters: later steps use what earlier ones leave.</summary>
    public void Release()
    {
        TimeController.Instance.RecoverTimeScale();
        Announced.Clear();
        Bullet.Release();
        PlayerBullet.Release();
        Effect.Release();
        GoodsCreate.Release();
        _Path?.DeInit();
        Game.Release();
        EntityCache.Release();
        Entity.DeInit();
        Mode.DeInit();
        MapEffect.Release();
        LocalModelManager.Instance.Drop_Drop.ClearGoldDrop();
        CInstance<TipsManager>.Instance.Clear();
        Updater.GetUpdater().OnRelease();
        Updater.UpdaterDeinit();
        Goods1151.DoorData?.DeInit();
        GameNode.m_Battle.DestroyNow();
        GameTools.DestroyChildren(GameNode.MapCacheNode);
        GameLogic.Hold.Sound.DeInit();
        _MapCreator?.Deinit();
        _Entity!.GameObject.DestroyNow();
        TimeClock.Clear();
        Timer.Unregister();
        GameTools.DestroyChildren(GameNode.m_HP);

        _Game = null;
        _Entity = null;
        _Bullet = _PlayerBullet = null;
        _Effect = null;
        _MapEffect = null;
        _EntityCache = null;
        _Form = null;
        _MapCreator = null;
        _Path = null;
        _GoodsCreate = null;
        _Mode = null;
        Goods1151.DoorData = null;
        GameLogic.ResetPause();
        GameLogic.Hold.NewRun();
        GC.Collect();
    }
}
