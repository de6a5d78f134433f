/// <summary>The places in the scene that battles and windows attach things to. Each is found or made when first asked for, and again after it is gone.</summary>
public static class GameNode
{
    static GameObject? net, light, cameraParent, battle, room, monster, survive, mainMap, camera, background;
    static Transform? root, hp, root3D, joy, main, inGame, inGame2, front, frontEvent, front2, front3, frontMask, frontNet, tipsUI, tips,
        pool, poolMap, playerBullet, bullet, sound, soundUI, mapCache;
    static Camera? uiCamera;

    static GameObject Find(ref GameObject? kept, string path) => kept ? kept! : kept = GameObject.Find(path)!;
    static Transform Find(ref Transform? kept, string path) => kept ? kept : kept = GameObject.Find(path)!.Transform;
    static Transform Child(ref Transform? kept, string name) => kept ? kept! : kept = m_Root.Find(name)!;
    static GameObject Make(ref GameObject? kept, string name, GameObject? parent = null) =>
        kept ? kept : kept = new GameObject(name, parent ? parent.Transform : null);
    static Transform Make(ref Transform? kept, string name) => kept ? kept : kept = new GameObject(name).Transform;

    // ---- the interface
    public static Transform m_Root => Find(ref root, "Canvas");
    /// <summary>Hit-point bars and numbers.</summary>
    public static Transform m_HP => Child(ref hp, "HPParent");
    public static Transform m_Joy => Child(ref joy, "Joy");
    public static Transform m_UIMain => Child(ref main, "MainUI");
    public static Transform m_InGame => Child(ref inGame, "GameUI");
    /// <summary>The window of the battle, while it is open.</summary>
    public static Transform? BattleWindow => m_InGame.Find("BattleUI(Clone)");
    public static Transform m_InGame2 => Child(ref inGame2, "GameUI2");
    public static Transform m_Tips => Child(ref tips, "Tips");
    public static Camera m_UICamera => uiCamera ? uiCamera! : uiCamera = GameObject.Find("Canvas/UICamera")!.GetComponent<Camera>()!;
    public static Transform m_Front => Find(ref front, "Main/Front");
    public static Transform m_FrontEvent => Find(ref frontEvent, "Main/FrontEvent");
    public static Transform m_Front2 => Find(ref front2, "Main/Front2");
    public static Transform m_Front3 => Find(ref front3, "Main/Front3");
    public static Transform m_FrontMask => Find(ref frontMask, "Main/FrontMask");
    public static Transform m_FrontNet => Find(ref frontNet, "Main/FrontNet");
    public static Transform m_TipsUI => Find(ref tipsUI, "Main/FrontTips");

    // ---- the world
    public static Transform m_3DRoot => Find(ref root3D, "3DCanvas");
    public static GameObject m_Light => Find(ref light, "light");
    public static GameObject m_CameraParent => Find(ref cameraParent, "CameraControlM");
    public static Camera m_Camera => Find(ref camera, "CameraControlM/Camera").GetComponent<Camera>()!;
    public static Animation m_CameraAni => m_CameraParent.GetComponent<Animation>()!;
    public static AudioSource BackgroundMusic => Find(ref background, "CameraControlM").GetComponent<AudioSource>()!;

    // ---- made for a battle, gone with it
    public static GameObject m_Battle => Make(ref battle, "BattleRoot");
    public static GameObject m_Room => Make(ref room, "Room", m_Battle);
    public static GameObject m_Monster => Make(ref monster, "Monster", m_Room);
    public static GameObject m_SurviveResRoot => Make(ref survive, "SurviveResRoot", m_Battle);

    // ---- pools
    public static GameObject m_Net => Make(ref net, "NetNode");
    public static GameObject m_MainMapRoot => Make(ref mainMap, "MainMapRoot");
    public static Transform m_PoolParent => Make(ref pool, "PoolParent");
    public static Transform m_PoolMapParent => Make(ref poolMap, "PoolMapParent");
    public static Transform m_PlayerBullet => Make(ref playerBullet, "PlayerBullet");
    public static Transform m_BulletParent => Make(ref bullet, "BulletParent");
    public static Transform SoundNode => Make(ref sound, "Sound3DNode");
    public static Transform SoundUINode => Make(ref soundUI, "Sound2DNode");
    public static Transform MapCacheNode => Make(ref mapCache, "MapCache");

    /// <summary>Shakes the camera, while a room is being played.</summary>
    public static void CameraShake(CameraShakeType type)
    {
        if (GameLogic.Release.Game.RoomState == RoomState.Runing) m_CameraAni.Play("CamShake_" + type);
    }

    public static void DestroyMonsterNode()
    {
        if (monster) monster.Destroy();
        monster = null;
    }
}

public enum CameraShakeType { Crit, BridgeDown, FirstDrop, EquipDrop }
