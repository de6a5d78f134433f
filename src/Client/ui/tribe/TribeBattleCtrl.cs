/// <summary>The hunt, as a tab of the hunting ground.</summary>
public sealed class TribeBattleCtrl : TribeBaseCtrl
{
    protected override void OnLanguageChange() { }
}
