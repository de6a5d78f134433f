using System;

namespace Assets.Scripts.Utility
{
    /// <summary>Where scripts find the game's managers.</summary>
    public static class LuaHelper
    {
        public static Type? GetType(string classname) => typeof(LuaHelper).Assembly.GetType(classname);
        public static Com.Manager.PanelManager GetPanelManager() => Com.Core.Facade.PanelMgr;
        public static Com.Manager.GameManager GetGameManager() => Com.Core.Facade.GameMgr;
        public static Com.Res.ResManager GetResManager() => Com.Core.Facade.ResMgr;
        public static SoundManager GetSoundManager() => GameLogic.Hold.Sound;
        public static Com.Res.Loader GetLoader() => Com.Res.Loader.Instance;

        public static void OnCallLuaFunc(byte[] data, LuaFunction? func)
        {
            func?.Call(data);
            Debug.LogWarning($"OnCallLuaFunc length:>>{data.Length}");
        }

        public static void OnJsonCallFunc(string data, LuaFunction? func)
        {
            Debug.LogWarning($"OnJsonCallback data:>>{data} lenght:>>{data.Length}");
            func?.Call(data);
        }
    }
}
