using System;

/// <summary>Loads a template for a window. What it has made goes with DeInit, when the window closes.</summary>
public sealed class LoadSyncCtrl : Component
{
    public static LoadSyncCtrl? Load<T>(string path, Action<T?>? complete) where T : EngineObject
    {
        if (complete == null) return null;
        var loader = new GameObject($"LoadSyncCtrl.Load[{path}]").AddComponent<LoadSyncCtrl>();
        if (ResourceManager.Load<GameObject>(path) is not { } template)
        {
            Debug.LogFormat("Panel prefab is null:{0}", path);
            return loader;
        }
        complete(template as T);
        loader.DeInit();
        return loader;
    }

    public void DeInit() => GameObject.Destroy();
}
