/// <summary>Shakes the picture of the camera on its object.</summary>
public sealed class CameraShake : Component
{
    public float shakeLevel = 5, setShakeTime = 1.5f, shakeFps = 45;
    const float shakeDelta = 0.005f;

    Camera selfCamera;
    float fps, shakeTime, frameTime;
    bool isshakeCamera;

    protected override void Awake()
    {
        selfCamera = GetComponent<Camera>()!;
        Rest();
    }

    void Rest()
    {
        isshakeCamera = false;
        (fps, shakeTime, frameTime) = (shakeFps, setShakeTime, 0.03f);
    }

    /// <summary>What is 0 stays as it was. Time and rate count from the next shake on.</summary>
    public void shake(float Level, float Time, float Fps)
    {
        if (Level > 0) shakeLevel = Level;
        if (Time > 0) setShakeTime = Time;
        if (Fps > 0) shakeFps = Fps;
        isshakeCamera = true;
    }

    protected override void Update()
    {
        if (!isshakeCamera) return;
        shakeTime -= Time.Delta;
        if (shakeTime <= 0)
        {
            selfCamera.Viewport = new(0, 0, 1, 1);
            Rest();
            return;
        }
        frameTime += Time.Delta;
        if (frameTime <= 1 / fps) return;
        frameTime = 0;
        selfCamera.Viewport = new(Jolt(), Jolt(), 1, 1);
    }

    float Jolt() => shakeDelta * (shakeLevel * Rng.Float(0, 1) - 1);
}

/// <summary>Fits a second camera to the screen.</summary>
public sealed class BoxCameraCtrl : Component
{
    protected override void Awake() => GetComponent<Camera>()!.Size *= GameLogic.WidthScale;
}
