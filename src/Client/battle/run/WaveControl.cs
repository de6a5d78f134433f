using Jix.Util;

/// <summary>A ring that grows on the floor and goes.</summary>
public sealed class WaveControl : Component
{
    public float speed = 5, wavetime = 2;
    public Transform Plane;
    float currenttime;

    protected override void Update()
    {
        currenttime += Updater.delta;
        Plane.LocalScale = new(currenttime * speed, 1, currenttime * speed);
        if (currenttime >= wavetime) GameObject.Destroy();
    }
}
