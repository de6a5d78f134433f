/// <summary>The scene's nodes that the battle looks up by name.</summary>
public static partial class GameNode
{
    public static Camera m_Camera => Later<Camera>(null!);
    public static Transform SoundNode => Later<Transform>(null!);
    public static Transform SoundUINode => Later<Transform>(null!);
    public static AudioSource? BackgroundMusic => Later<AudioSource?>(null);
}
