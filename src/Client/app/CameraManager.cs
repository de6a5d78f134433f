using Com.Base;
using Com.Cameras;

namespace Com.Manager;

/// <summary>Knows the two cameras, and brings places of the battle into the interface.</summary>
public sealed class CameraManager : BaseManager
{
    public readonly GameCamera gameCamera = new();
    public readonly UICamera uiCamera = new();

    /// <summary>Where a place of the battle lies in the interface, from its middle.</summary>
    public Vector2 WorldToUIPoint(Vector3 worldPos, Camera? cam = null) =>
        (cam ? cam! : GameNode.m_Camera).WorldToScreen(worldPos) - new Vector2(Screen.Width, Screen.Height) / 2;
}
