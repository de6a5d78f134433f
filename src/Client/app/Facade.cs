namespace Com.Core
{
    /// <summary>The managers by name.</summary>
    public static partial class Facade
    {
        static Com.Manager.GameManager? game;
        /// <summary>Steps the game from its start on.</summary>
        public static Com.Manager.GameManager GameMgr =>
            game ? game! : game = (GameObject.Find("Main") is { } main ? main : new GameObject("Main")).GetOrAdd<Com.Manager.GameManager>();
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
