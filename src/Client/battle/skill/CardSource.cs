/// <summary>Who offers cards beside the gods 1 to 6, as <see cref="EntityHero.NowSkillType"/> and the cards' SkillType count them.</summary>
public static class CardSource
{
    public const int LevelUps = 8, Wizard = 9, Artisan = 11, Gods = 12, Stall = 13, WizardPartners = 15;
}
