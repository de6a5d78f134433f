/// <summary>Moves the layers behind the tribe at their own speeds as the player drags it: far ones little, near ones more.</summary>
public sealed class TribeMoveCtrl : Component
{
    public RectTransform? move_00, move_01, move_02, move_03, move_04, move_05, move_06;
    public float Offset { get; set; } = 195;

    static readonly float[] factors = [2, 1.5f, .8f, .6f, .4f, .2f, .05f];
    RectTransform?[] layers = [];

    protected override void Awake()
    {
        layers = [move_00, move_01, move_02, move_03, move_04, move_05, move_06];
        float narrow = (float)GameLogic.DesignWidth / GameLogic.DesignHeight * GameLogic.Height / GameLogic.Width;
        if (narrow < 1) RectTransform.SizeDelta = new(narrow * GameLogic.DesignWidth + 2 * Offset, 0);
    }

    protected override void Update()
    {
        float x = RectTransform.AnchoredPosition.X;
        for (int i = 0; i < layers.Length; i++)
            if (layers[i]) layers[i]!.AnchoredPosition = layers[i]!.AnchoredPosition with { X = x * factors[i] };
    }
}
