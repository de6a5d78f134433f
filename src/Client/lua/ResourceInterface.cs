using System;
using Com.Res;

namespace LuaInterfaces;

/// <summary>Gives scripts the game's sprites and materials, by number. Each call gives a request's number: who is done hands it back.</summary>
public static class ResourceInterface
{
    public static Sprite? GetDefaultSprite() => Resources.Load<Sprite>("frames/inset");

    public static int CreateSprite(int res_id, Action<object?> func) => SpritRequestManager.Instance.GetRequest(res_id, (_, sprite, _) =>
    {
        if (sprite) func(sprite);
        else Debug.LogWarningFormat("Sprite is null:{0}", res_id);
    });

    /// <summary>Shows the sprite on the image; the other one when there is no such number.</summary>
    public static int LinkSprite(int res_id, Image image, Sprite? default_image = null) => SpritRequestManager.Instance.GetRequest(res_id, (_, sprite, _) =>
    {
        if (!sprite) Debug.LogWarningFormat("Sprite is null:{0}", res_id);
        if (image && (sprite as Sprite ?? default_image) is { } shown) image.Sprite = shown;
    });

    public static void RecycleSprit(int id) => SpritRequestManager.Instance.ReturnRequest(id);

    public static int LoadMaterial(int res_id, Action<object?> handle) => ResourceRequestManager.Instance.GetRequest(res_id, (_, res, _) => { if (res is Material) handle(res); });

    /// <summary>0 gives the image back its own look.</summary>
    public static int LinkMaterial(int res_id, Image image, Material? default_material = null)
    {
        if (res_id == 0)
        {
            image.Material = null;
            return 0;
        }
        return ResourceRequestManager.Instance.GetRequest(res_id, (_, res, _) =>
        {
            if (res is Material material) image.Material = material;
            else Debug.LogWarning($"Material is null:{res_id}");
        });
    }

    public static void RecycleMaterial(int useID) => ResourceRequestManager.Instance.ReturnRequest(useID);
    /// <summary>Makes something ready for later.</summary>
    public static void LoadResource(int resID) => Com.Res.ResourceManager.Instance.StartLoad(resID);
}
