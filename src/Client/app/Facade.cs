namespace Com.Core
{
    /// <summary>The managers by name.</summary>
    public static partial class Facade
    {
        static Com.Manager.GameManager? game;
        static Com.Manager.CameraManager? camera;
        static Com.Manager.UIEventManager? uiEvent;

        /// <summary>Steps the game from its start on.</summary>
        public static Com.Manager.GameManager GameMgr => game ? game! : game = Main.GetOrAdd<Com.Manager.GameManager>();
        public static Com.Manager.CameraManager CameraMgr => camera ? camera! : camera = Main.GetOrAdd<Com.Manager.CameraManager>();

        public static Com.Manager.UIEventManager UIEventMgr => uiEvent ? uiEvent! : uiEvent = Main.GetOrAdd<Com.Manager.UIEventManager>();

        static GameObject Main => GameObject.Find("Main") is { } main ? main : new GameObject("Main");
    }
}

namespace Com.Manager
{
    public partial class CameraManager : Com.Base.BaseManager
    {
        /// <summary>Where a place of the battle lies in the interface, from its middle.</summary>
        public Vector2 WorldToUIPoint(Vector3 worldpos) => GameNode.m_Camera.WorldToScreen(worldpos) - new Vector2(Screen.Width, Screen.Height) / 2;
    }
}
