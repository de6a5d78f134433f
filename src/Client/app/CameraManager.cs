using Com.Base;

namespace Com.Manager;

/// <summary>Brings places of the battle into the interface.</summary>
public sealed class CameraManager : BaseManager
{
    /// <summary>Where a place of the battle lies in the interface, from its middle.</summary>
    public Vector2 WorldToUIPoint(Vector3 worldPos, Camera? cam = null) =>
        (cam ? cam! : GameNode.m_Camera).WorldToScreen(worldPos) - new Vector2(Screen.Width, Screen.Height) / 2;
}
