/// <summary>Sprites by what they show.</summary>
public static partial class SpriteManager
{
    public static Sprite? GetSkillIcon(int id) => Later<Sprite?>(null);
    public static Sprite? GetUICommon(string name) => Later<Sprite?>(null);
}
