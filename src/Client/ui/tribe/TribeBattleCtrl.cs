/// <summary>The hunt, as a tab of the hunting ground.</summary>
public sealed class TribeBattleCtrl : TribeBaseCtrl
{
    public HuntingUICtrl mHuntingUICtrl;

    protected override void OnOpen() => mHuntingUICtrl.Show(true);
    protected override void OnClose() => mHuntingUICtrl.Show(false);
    protected override void OnLanguageChange() { }
}
