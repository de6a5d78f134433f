using System;

/// <summary>A ribbon that names somebody, large and for a moment. It waits until the curtain is up.</summary>
public sealed class BattleSignCtrl : Component
{
    const string Clip = "SignShow";
    const float Largest = 1.25f, Widest = 660, Ends = 170;

    public GameObject child;
    public Animation Ani_Sign;
    public Text Text_Title;
    bool waits;

    public void Show(string text)
    {
        Text_Title.Value = text;
        child.Active = false;
        waits = text != "";
    }

    protected override void Update()
    {
        if (!waits || GameLogic.Release.Game.RoomState != RoomState.Runing) return;
        waits = false;
        child.Active = true;
        child.Transform.LocalScale = new(MathF.Min(Largest, Widest / (Text_Title.PreferredWidth + Ends)));
        Ani_Sign.Play(Clip, 0);
    }
}
