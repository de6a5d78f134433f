namespace Com.Define
{
    /// <summary>What the scripts can hear of.</summary>
    public enum UI_EVENT_TYPE
    {
        UI_EVENT_TYPE_BEGIN, UI_EVENT_START_GAME, UI_EVENT_STAGE_ENTER, UI_EVENT_UPDATE_PLAYER_LIST, UI_EVENT_SCENE_LOAD, UI_EVENT_SCENE_DO,
        UI_EVENT_SCENE_CLOSE, UI_EVENT_SOCKET_CONNECT_RESULT, UI_EVENT_SOCKET_DISCONNECT_RESULT, UI_EVENT_ACCOUNT_UI_CTRL_OPEN,
        UI_EVENT_NEW_PLAYER = 11, UI_EVENT_PLAYER_LEVEL_UP, UI_EVENT_TYPE_NUM,
    }
}

namespace Com.Manager
{
    using Com.Define;

    /// <summary>Tells the scripts what happens. Their handlers and the arguments' frames live on their side.</summary>
    public sealed class UIEventManager : Com.Base.BaseManager
    {
        LuaState? m_LuaState;

        public void InitStart(LuaState lua) => m_LuaState = lua;
        public void OnGameEvent(UI_EVENT_TYPE key) => m_LuaState?.Raise((int)key);
        public void OnGameEvent(UI_EVENT_TYPE key, bool arg0) => m_LuaState?.Raise((int)key, arg0);
        public void OnGameEvent(UI_EVENT_TYPE key, int arg0) => m_LuaState?.Raise((int)key, arg0);
        public void OnGameEvent(UI_EVENT_TYPE key, int arg0, int arg1) => m_LuaState?.Raise((int)key, arg0, arg1);
        public void OnGameEvent(int key, System.Collections.Generic.List<object> args) => m_LuaState?.Raise(key, [.. args]);
        public void Clear() => m_LuaState?.ForgetEvents();
    }
}
