/// <summary>One title with its text: it shows for some seconds of the game, then fades.</summary>
public sealed class TipsCtrl : Component
{
    const int Sound = 1000007;

    public Text Text1, Text2;
    /// <summary>Seconds for the title alone, where it has a time of its own; a text takes three more.</summary>
    public float Stays;

    public void Init(string value1, string value2)
    {
        (Text1.Value, Text2.Value) = (value1, value2);
        SoundManager.PlayUI(Sound);
        var ani = GetComponent<Animation>()!;
        ani.Play("TipsOne");
        new Tween().Wait(value2 == "" && Stays > 0 ? Stays : Stays + 3).Call(() => { if (this) ani.Play("TipsOne_Miss"); })
            .Wait(.2f).Call(() => { if (this) CInstance<TipsManager>.Instance.CanShowNext(); })
            .Wait(.3f).Call(() => { if (this) GameObject.Destroy(); });
    }
}
