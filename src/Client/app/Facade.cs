namespace Com.Core
{
    /// <summary>The managers by name.</summary>
    public static partial class Facade
    {
        public static Com.Manager.CameraManager CameraMgr => Later<Com.Manager.CameraManager>(null!);
    }
}

namespace Com.Manager
{
    public partial class CameraManager : Com.Base.BaseManager
    {
        public Vector2 WorldToUIPoint(Vector3 worldpos) => Later(Vector2.Zero);
    }
}
