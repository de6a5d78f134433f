namespace Jix.UI
{
    /// <summary>Greys its picture while it is switched on.</summary>
    public sealed class GrayColor : Component
    {
        public Material? hueMaterial;

        Graphic m_Graphic => GetComponent<Graphic>()!;

        protected override void OnEnable() => m_Graphic.Material = hueMaterial ? hueMaterial : ResourceManager.GetGrayMaterial();
        protected override void OnDisable() => m_Graphic.Material = null;
    }
}

/// <summary>One text in three layers, each a little lower than the one before it.</summary>
public sealed class TextColorCtrl : Component
{
    public Text Text_Top, Text_Middle, Text_Shadow;

    public string text
    {
        get => Text_Top.Value;
        set => Text_Top.Value = Text_Middle.Value = Text_Shadow.Value = value;
    }

    public float FontSize
    {
        get => Text_Top.Size;
        set
        {
            Text_Top.Size = Text_Middle.Size = Text_Shadow.Size = value;
            Text_Middle.Transform.LocalPosition = new(0, -value / 10, 0);
            Text_Shadow.Transform.LocalPosition = new(0, -value / 5, 0);
        }
    }
}
