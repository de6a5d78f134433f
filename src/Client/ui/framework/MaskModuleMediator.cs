/// <summary>Lies unseen over everything and keeps touches away.</summary>
public sealed class MaskModuleMediator() : WindowMediator("MaskUIPanel")
{
    protected override void OnLanguageChange() { }
}
