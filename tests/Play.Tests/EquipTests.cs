using System.Linq;

/// <summary>What one finds is worn, improved, and goes into the next run.</summary>
[Collection(VisitsLast.Visits)]
public sealed class EquipTests
{
    const int Cape = 1030101, Place = 2, Bow = 1010101, Knives = 1010201;

    static LocalSave Save => LocalSave.Instance;

    static void OpenHero()
    {
        Visitor.Enter();
        Visitor.Arrive();
        Visitor.OpenHero();
    }

    /// <param name="gain">What the banner says.</param>
    static void WearTheOnlySpare(int place, int kind, string? gain = null)
    {
        Visitor.Tap("0/mButton");
        Visitor.Until(WindowID.WindowID_EquipInfo);
        Visitor.Run(.4f);
        Visitor.Tap("Button_Wear");
        Visitor.Until("the piece on the hero", () => Save.Get_WearEquipByPos(place)?.EquipID == kind);
        if (gain != null) Visitor.Until("the banner", () => Visitor.Sees(gain), 3);
        Visitor.Run(1.5f);
    }

    [Fact]
    public void ACapeIsWornImprovedAndStillThereTomorrow()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        OpenHero();
        visitor.Gift($"item:{Cape}:1 item:2000001:3 3:500");
        int bare = Visitor.Life;
        WearTheOnlySpare(Place, Cape, "+80");
        Assert.Equal(bare + 50, Visitor.Life);

        Visitor.Tap("2/button");
        Visitor.Until(WindowID.WindowID_EquipInfo);
        Visitor.Run(.4f);
        Visitor.Tap("Button_Upgrade");
        Visitor.Until("the next level", () => Save.GetEquipSlotLevel(Place) == 2);
        Visitor.Tap("Button_Close");
        Visitor.Run(1.5f);
        Assert.Equal(bare + 106, Visitor.Life);
        Visitor.Tap("Equip_Btn");
        Visitor.Run(.3f);
        Visitor.Tap("Button_GemCombine");
        Visitor.Agree();
        Visitor.Until("more levels", () => Save.GetPropByID(2000001) == null);
        Visitor.Run(.3f);
        Assert.False(Visitor.Sees(LanguageManager.GetLanguageByTID("error_17")), "more was asked for than the materials allow");
        int grown = Save.GetEquipSlotLevel(0) + Save.GetEquipSlotLevel(Place);
        Assert.Equal(5, grown);
        Assert.InRange(Save.GetEquipSlotLevel(0), 2, 3);

        // nothing is left over for the bow: the cape is chosen
        visitor.Gift($"item:{Cape}:1");
        Visitor.Tap("starUp_Btn");
        Visitor.Run(.3f);
        Visitor.Tap("Button_StarUp");
        Visitor.Agree();        // to what nobody has looked at yet
        Visitor.Until("a star", () => Save.GetEquipStarLevel(Place) == 1);

        visitor.Return(level: 2);
        OpenHero();
        Assert.Equal((Cape, grown), (Save.Get_WearEquipByPos(Place)?.EquipID, Save.GetEquipSlotLevel(0) + Save.GetEquipSlotLevel(Place)));
        int life = Visitor.Life;
        Visitor.Play();
        Visitor.Run(2);
        Assert.Equal(life, GameLogic.Self!.m_EntityData.MaxHP);
    }

    [Fact]
    public void OtherWeaponsShootAndSparePiecesBecomeStars()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        OpenHero();
        visitor.Gift($"item:{Knives}:1");
        WearTheOnlySpare(0, Knives);
        visitor.Gift($"item:{Knives}:1");
        Visitor.Tap("starUp_Btn");
        Visitor.Run(.3f);
        Visitor.Tap("Button_StarUp");
        Visitor.Until("a star", () => Save.GetEquipStarLevel(0) == 1);
        Visitor.Run(1);
        Visitor.Play();
        Visitor.Run(2);
        Assert.Equal(Knives, GameLogic.Self!.m_Weapon!.m_Data!.WeaponID);
        Assert.NotNull(GameLogic.Self.m_WeaponHand);
    }

    [Fact]
    public void TheLastStarTakesNoMorePiecesThanItNeeds()
    {
        const int needed = 10, given = 12;
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle();
        visitor.Return(meanwhile: () => visitor.Change<ClientLogic.Data.PlayerEquipBoxAll>("Worn", worn => worn.EquipBoxInfo.SetStar(0, 9)));
        OpenHero();
        visitor.Gift($"item:{Bow}:{given}");
        Visitor.Tap("starUp_Btn");
        Visitor.Run(.3f);
        Visitor.Tap("Button_StarUp");
        Visitor.Until("the last star", () => Save.GetEquipStarLevel(0) == 10);
        Visitor.Run(1);
        Assert.Equal(given - needed, Save.GetHaveEquips(false).Count(one => one.EquipID == Bow));
    }
}
