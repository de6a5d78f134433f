using System.Collections.Generic;

/// <summary>Somebody or something beside the fight. All of them play their clip together when a room is won.</summary>
public sealed class SceneObject : Component
{
    static readonly List<SceneObject> all = new();

    public Animation objAnimator;
    public string aniName = "";

    protected override void OnEnable() => all.Add(this);
    protected override void OnDisable() => all.Remove(this);

    public void PlayAnimotor() => objAnimator.Play(aniName);
    public static void PlayAllAnimotor() { foreach (var one in all) one.PlayAnimotor(); }
}
