using System;
using System.Collections.Generic;
using TableTool;

/// <summary>Every sound, by its number in the sound table.</summary>
public sealed class SoundManager : Component
{
    public enum SoundUIType { ePopUI = 1000013, eRebornSecond = 1000014 }
    public enum BackgroundMusicType { eAccount, eMain, eBattle, eGoldMusic, eLullaby }

    const int WalkSound = 1050001;
    const float WalkEvery = 0.3f;
    static readonly int[] mBGList = { 1010001, 1010002, 0, 1010018, 1010016 };

    /// <summary>One playing sound.</summary>
    public sealed class SoundData(int id, AudioSource audio)
    {
        public readonly int id = id;
        public readonly AudioSource audio = audio;
    }

    readonly List<SoundData> playing = new();
    readonly Dictionary<int, float> loopList = new();
    bool bSound, bMusic, walk_Start;
    float walk_Time, musicVolume = 1, battleVolume = 1;

    static SoundManager? instance;

    protected override void Awake()
    {
        instance = this;
        if (GameLogic.Hold) GameLogic.Hold.SetSound(this);
        InitSound();
        InitMusic();
    }

    /// <summary>A sound of the interface; 0 and -1 are silence.</summary>
    public static void PlayUI(int id, GameObject? owner = null)
    {
        if (id is 0 or -1 || !instance) return;
        if (Row(id) is { } row) instance.Play(row, default, owner);
        else Debug.LogWarning("not find sound id:" + id);
    }

    public static void PlayUI(SoundUIType type, GameObject? owner = null) => PlayUI((int)type, owner);

    /// <summary>A sound of the battle; one that repeats too soon is left out.</summary>
    public static GameObject? PlayAtPos(int id, Vector3 position, GameObject? owner = null)
    {
        if (!instance || Row(id) is not { } row) return null;
        return row.LoopTime > 0 && instance.CheckLoopTime(row) ? null : instance.Play(row, position, owner, instance.battleVolume);
    }

    public static void StopUI(int id)
    {
        if (!instance) return;
        foreach (var data in instance.playing.FindAll(data => data.id == id && data.audio)) data.audio.GetComponent<AutoDespawnSound>()!.OnEndSound();
    }

    GameObject? Play(Sound_sound row, Vector3 position, GameObject? owner, float volume = 1)
    {
        if (!bSound || Resources.Load<AudioClip>("Sound/" + row.Path) is not { } clip || GameLogic.HoldGet("Sound/AudioSource", row.Stereo) is not { } o) return null;
        var (data, timer) = (new SoundData(row.ID, o.GetComponent<AudioSource>()!), o.GetComponent<AutoDespawnSound>()!);
        bool loops = row.Loop && owner && owner.ActiveInHierarchy;
        o.Transform.SetParent(row.Stereo ? GameNode.SoundNode : GameNode.SoundUINode, false);
        o.Transform.LocalPosition = row.Stereo ? position : Vector3.Zero;
        (data.audio.Group, data.audio.Clip, data.audio.Volume, data.audio.Loop) = ("SFX", clip, row.Volumn * volume, loops);
        data.audio.Play();
        (timer.sounddata, timer.callback) = (data, DespawnSoundCallback);
        timer.SetDespawnTime(loops ? float.MaxValue : clip.Length);
        if (loops) owner!.GetOrAdd<AutoDestroySound>().SetSoundData(data);
        playing.Add(data);
        return o;
    }

    /// <summary>The object waits for the next sound.</summary>
    void DespawnSoundCallback(string key, SoundData? data)
    {
        playing.Remove(data!);
        GameLogic.HoldCache(data!.audio.GameObject);
    }

    bool CheckLoopTime(Sound_sound row)
    {
        if (loopList.TryGetValue(row.ID, out float until) && Time.Real < until) return true;
        loopList[row.ID] = Time.Real + row.LoopTime;
        return false;
    }

    public static void PlayWalk() { if (instance) instance.walk_Start = true; }
    public static void StopWalk() { if (instance) instance.walk_Start = false; }

    protected override void Update()
    {
        if (GameNode.BackgroundMusic) GameNode.BackgroundMusic.Drive = GameLogic.GameState == EGameState.Gaming && GameLogic.Release && GameLogic.Release.Entity.GetActiveEntityCount() > 0 ? 1 : 0;
        if (walk_Start && Time.Now - walk_Time > WalkEvery)
        {
            walk_Time = Time.Now;
            PlayAtPos(WalkSound, Vector3.Zero);
        }
    }

    public bool GetSound() => bSound;
    public bool GetMusic() => bMusic;
    public void InitSound() => bSound = PlayerPrefsEncrypt.GetBool("Sound", true);
    public bool ChangeSound() { SetSound(!bSound); return bSound; }
    public bool ChangeMusic() { SetMusic(!bMusic); return bMusic; }

    public void SetSound(bool on)
    {
        PlayerPrefsEncrypt.SetBool("Sound", on);
        bSound = on;
    }

    public void InitMusic()
    {
        bMusic = PlayerPrefsEncrypt.GetBool("Music", true);
        UpdateMusicVolume();
    }

    public void SetMusic(bool on)
    {
        PlayerPrefsEncrypt.SetBool("Music", on);
        bMusic = on;
        UpdateMusicVolume();
    }

    /// <summary>From 0 to 1, until other music begins.</summary>
    public static void SetBackgroundVolume(float volume)
    {
        if (!instance) return;
        instance.musicVolume = Math.Clamp(volume, 0, 1);
        instance.UpdateMusicVolume();
    }

    void UpdateMusicVolume() { if (GameNode.BackgroundMusic) GameNode.BackgroundMusic.Volume = bMusic ? musicVolume : 0; }

    /// <summary>Goes over to other music; the same goes on without a break.</summary>
    public static void PlayBackgroundMusic(BackgroundMusicType type)
    {
        var music = GameNode.BackgroundMusic;
        if (!instance || !music) return;
        int id = mBGList[(int)type];
        var row = type == BackgroundMusicType.eBattle ? GameLogic.Release.MapCreatorCtrl.GetRoomSound() : Row(id);
        if (row == null)
        {
            Debug.LogWarning("not find sound id:" + id);
            return;
        }
        var clip = Resources.Load<AudioClip>("Sound/" + row.Path);
        if (!clip) { music.Stop(); return; }
        instance.battleVolume = type == BackgroundMusicType.eBattle ? row.Volumn : 1;       // where the music is soft, steps and arrows are
        if (music.Clip == clip && music.IsPlaying) return;
        instance.musicVolume = row.Volumn;
        (music.Group, music.Clip, music.Loop) = ("Music", clip, row.Loop);
        instance.UpdateMusicVolume();
        music.Play();
    }

    public static void PauseBackgroundMusic() { if (GameNode.BackgroundMusic) GameNode.BackgroundMusic.Pause(); }
    public static void ResumeBackgroundMusic() { if (GameNode.BackgroundMusic) GameNode.BackgroundMusic.Play(); }
    public static void StopBackgroundMusic() { if (GameNode.BackgroundMusic) GameNode.BackgroundMusic.Stop(); }

    /// <summary>Ends what sounds in the rooms; what comes from no place rings out.</summary>
    public void DeInit()
    {
        playing.RemoveAll(data => !data.audio || data.audio.Transform.Parent == GameNode.SoundNode);
        GameLogic.Hold.Pool.Release();      // until the end of the frame it would hand them out
        GameTools.DestroyChildren(GameNode.SoundNode);
    }

    static Sound_sound? Row(int id) => LocalModelManager.Instance.Sound_sound.GetBeanById(id);
}
