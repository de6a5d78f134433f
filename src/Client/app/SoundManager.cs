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

    /// <summary>One playing sound; its object waits for the next when it is over.</summary>
    sealed class SoundData(AudioSource audio)
    {
        public readonly AudioSource audio = audio;
        public int id;
        public GameObject? owner;
    }

    readonly List<SoundData> playing = new();
    readonly Stack<SoundData> idle = new();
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
        foreach (var data in instance.playing) if (data.id == id && data.audio) data.audio.Stop();
    }

    GameObject? Play(Sound_sound row, Vector3 position, GameObject? owner, float volume = 1)
    {
        if (!bSound || Resources.Load<AudioClip>("Sound/" + row.Path) is not { } clip) return null;
        var data = idle.Count > 0 ? idle.Pop() : null;
        if (data == null || !data.audio) data = new(new GameObject("Sound").AddComponent<AudioSource>());
        var audio = data.audio;
        (data.id, data.owner) = (row.ID, row.Loop ? owner : null);
        audio.Transform.SetParent(row.Stereo ? GameNode.SoundNode : GameNode.SoundUINode, false);
        audio.Transform.LocalPosition = row.Stereo ? position : Vector3.Zero;
        audio.GameObject.Active = true;
        (audio.Group, audio.Clip, audio.Volume, audio.Loop) = ("SFX", clip, row.Volumn * volume, data.owner != null);
        audio.Play();
        playing.Add(data);
        return audio.GameObject;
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
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            var data = playing[i];
            if (data.audio && data.audio.Loop && !(data.owner && data.owner.ActiveInHierarchy)) data.audio.Stop();
            if (data.audio && data.audio.IsPlaying) continue;
            playing.RemoveAt(i);
            if (!data.audio) continue;
            data.audio.GameObject.Active = false;
            idle.Push(data);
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
        while (idle.TryPop(out var data)) if (data.audio) data.audio.GameObject.Destroy();
        GameTools.DestroyChildren(GameNode.SoundNode);
    }

    static Sound_sound? Row(int id) => LocalModelManager.Instance.Sound_sound.GetBeanById(id);
}
