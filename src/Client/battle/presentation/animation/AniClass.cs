using System;

/// <summary>One pose: its clip, its speed, and which events may follow it without force.</summary>
public sealed class AniClass(string name, string value, Action<AniClass> eventCmd, params string[] follow)
{
    public string name { get; } = name;

    /// <summary>The clip; with an empty one the pose cannot be entered.</summary>
    public string value = value;

    /// <summary>Plays the clip backwards.</summary>
    public bool revert;
    public Action<AniClass> eventCmd { get; } = eventCmd;

    /// <summary>Two brakes at once must not end a pose in the moment it begins.</summary>
    const float Slowest = .1f;
    float speedinit = 1, speed_out = 1, Speed_Weapon = 1, speed_in = 1;
    public float Speed => speedinit * speed_out * MathF.Max(speed_in, Slowest) * Speed_Weapon;

    public void InitSpeedInit(float speed) => speedinit = speed;
    public void UpdateSpeedOut(float speed) => speed_out = speed;
    public void UpdateSpeedIn(float speed) => speed_in += speed;
    public void UpdateSpeedWeapon(float speed) => Speed_Weapon *= speed;
    public bool HaveEvent(string name) => Array.IndexOf(follow, name) >= 0;
}
