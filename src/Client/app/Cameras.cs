namespace Com.Cameras;

public abstract class BaseCamera
{
    public abstract Camera camera { get; }
    public Transform CameraTrans => camera.Transform;

    /// <summary>How much a screen taller than 16:9 shows beyond the usual.</summary>
    public static float GetFOVScale() => GetFOVScale(Screen.Width, Screen.Height);
    public static float GetFOVScale(float width, float height) =>
        height / width > 1.7777778f ? GameLogic.DesignWidth / width * height / GameLogic.DesignHeight : 1;
}

/// <summary>The battle's camera, for scripts.</summary>
public sealed class GameCamera : BaseCamera
{
    public override Camera camera => GameNode.m_Camera;

    public void SetPos(float x, float y, float z) => CameraTrans.LocalPosition = new(x, y, z);
    public void SetRot(float x, float y, float z) => CameraTrans.LocalEulerAngles = new(x, y, z);

    public void SetCameraShake(float Level, float Time, float Fps)
    {
        if (camera.GetComponent<CameraShake>() is { } mShake) mShake.shake(Level, Time, Fps);
    }
}

public sealed class UICamera : BaseCamera
{
    public override Camera camera => GameNode.m_UICamera;

    /// <summary>From the interface's units to those of objects that stand in it.</summary>
    public float GetScaleFactor() => 1 / (GetFOVScale() - 0.2f) * (2 * camera.Size / 10);

    int DefaultWidth = Engine.Screen.Finest;
    float mAspect = 1;

    /// <summary>What the settings ask for counts as the whole picture.</summary>
    public void InitReslution() => DefaultWidth = Engine.Screen.Finest;

    public void ResetReslution() => (Engine.Screen.Finest, mAspect) = (DefaultWidth, 1);

    /// <summary>Draws only a part of the pixels, at least 0.7 of each side, or half when forced: a way out for slow machines.</summary>
    public void SetScreenReslution(float aspect, bool force)
    {
        if (aspect == mAspect) return;
        if (mAspect == 1) InitReslution();
        mAspect = aspect;
        Engine.Screen.Finest = (int)System.MathF.Round(System.Math.Clamp(aspect, force ? .5f : .7f, 1) * System.Math.Min(DefaultWidth, 1080));
    }
}
