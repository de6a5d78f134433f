using System.Collections.Generic;

/// <summary>Somebody or something beside the fight. All of them play their clip together when a room is won; others are only seen for a moment.</summary>
public sealed class SceneObject : Component
{
    const float Shown = .2f;
    static readonly List<SceneObject> all = new();

    public Animation objAnimator;
    public string aniName = "";
    /// <summary>Else nobody sees it until it is shown.</summary>
    public bool isAwakeActive = true;

    protected override void Awake()
    {
        all.Add(this);
        if (!isAwakeActive) GameObject.Active = false;
    }
    protected override void OnDestroy() => all.Remove(this);

    public void PlayAnimotor() => objAnimator.Play(aniName);
    public void SetObjActive(bool active)
    {
        GameObject.Active = active;
        if (active) new Tween().Wait(Shown).Call(() => { if (this) GameObject.Active = false; });
    }

    public static SceneObject? GetSceneObj(Collider other) => all.Find(one => one.GameObject == other.GameObject);
    public static void PlayAllAnimotor() { foreach (var one in all) if (one.GameObject.ActiveInHierarchy) one.PlayAnimotor(); }
    public static void SetAllActive(bool active) { foreach (var one in all.ToArray()) one.SetObjActive(active); }
}
