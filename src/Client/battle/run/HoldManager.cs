using System;
using System.Collections.Generic;
using Com.Base;
using TableTool;

/// <summary>Holds what outlives single battles: sound, language, drops, the tutorial and the state of the run.</summary>
public sealed class HoldManager : BaseManager
{
    DropManager? _Drop;
    HoldPoolManager? _Pool;
    GuideManager? _Guide;
    BattleModuleData? _BattleData;
    int mPreLoadCount = -1;

    public SoundManager Sound { get; private set; }
    public void SetSound(SoundManager sound) => Sound = sound;
    public LanguageManager Language => LanguageManager.Instance;
    public DropManager Drop => _Drop ??= new();
    public HoldPoolManager Pool => _Pool ??= new();
    public GuideManager Guide => _Guide ??= new() { FirstStageID = 1000 };
    /// <summary>The run, or between two of them one that has not begun.</summary>
    public BattleModuleData BattleData => _BattleData ??= new(ClientNet.Common.Base.TimeAPI.GetTime());

    /// <summary>Drops the run with all that it knew.</summary>
    public BattleModuleData NewRun()
    {
        BattleData.Challenge_DeInit();
        return _BattleData = new(BattleData.Random.nextLong());
    }

    protected override void Awake() => GameLogic.SetHold(this);

    /// <summary>Begins a run.</summary>
    public void BattleDataReset()
    {
        Drop.Reset();
        BattleData.Reset();
        GameConfig.MapGood.Clear();
        mPreLoadCount = -1;
        PreLoad(0);
    }

    /// <summary>Makes ready what a room needs, once a run and in rising order.</summary>
    public void PreLoad(int id)
    {
        if (id <= mPreLoadCount || LocalModelManager.Instance.Preload_load.GetBeanById(id) is not { } row) return;
        mPreLoadCount = id;
        Each(row.PlayerBulletsPath, (bullet, count) => PreLoadPlayerBullet(int.Parse(bullet), count));
        Each(row.BulletsPath, (bullet, count) => PreLoadBullet(int.Parse(bullet), count));
        Each(row.EffectsPath, PreLoadEffect);
        Each(row.MapEffectsPath, PreLoadMapEffect);
        Each(row.GoodsPath, (good, count) => PreLoadGoods(int.Parse(good), count));
        PreLoadPicture(row.PicturePath);
    }

    static void Each(string[]? entries, Action<string, int> load)
    {
        foreach (string entry in entries ?? [])
        {
            string[] parts = entry.Split(',');
            load(parts[0], int.Parse(parts[1]));
        }
    }

    public void PreLoadPicture(string[]? path)
    {
        foreach (string atlas in path ?? []) Resources.Load<SpriteAtlas>("Atlas/" + atlas)?.Prepare();
    }
    public void PreLoadPlayerBullet(int BulletID, int count)
    {
        BulletManager pool = GameLogic.Release.PlayerBullet;
        All(count, take => pool.Get(BulletID, take), o => pool.Cache(BulletID, o));
    }
    public void PreLoadBullet(int BulletID, int count = 6) =>
        All(count, take => GameLogic.BulletGet(BulletID, take), o => GameLogic.BulletCache(BulletID, o));
    public void PreLoadEffect(string path, int count) => All(count, take => GameLogic.EffectGet(path, take), GameLogic.EffectCache);
    public void PreLoadMapEffect(string path, int count)
    {
        for (int i = 0; i < count; i++) GameLogic.Release.MapEffect.Get(path);
    }
    public void PreLoadGoods(int goodid, int count) =>
        All(count, take => GameLogic.EffectGet("Game/Food/" + goodid, take), GameLogic.EffectCache);

    // All are taken before the first goes back: else the pool would hand out the same one again.
    static void All(int count, Action<Action<GameObject>> get, Action<GameObject> cache)
    {
        var taken = new List<GameObject>();
        for (int i = 0; i < count; i++) get(taken.Add);
        taken.ForEach(cache);
    }
}
