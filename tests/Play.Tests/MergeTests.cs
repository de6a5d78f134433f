using System.Linq;

/// <summary>Spare pieces make another one finer, and nothing that sat in them is lost.</summary>
[Collection(VisitsLast.Visits)]
public sealed class MergeTests
{
    const int Quiver = 1020101, Cape = 1030101, CapePlace = 2;

    static int Have(int item) => LocalSave.Instance.GetHaveEquips(true).Count(one => one.EquipID == item);
    static EquipCombineOne Cell(int item) => Visitor.WindowOf(WindowID.WindowID_EquipCombine).GetComponentsInChildren<EquipCombineOne>()
        .First(cell => cell.GameObject.ActiveInHierarchy && cell.mData.EquipID == item && !cell.mChoose_Second.Active);

    static void Choose(int item)
    {
        Visitor.Tap(Cell(item).equip.mButton);
        Visitor.Run(.5f);
    }

    static void Merge(int item)
    {
        Visitor.OpenHero();
        Visitor.Tap("starUp_Btn");
        Visitor.Tap("Button_Merge");
        Visitor.Until(WindowID.WindowID_EquipCombine);
        Visitor.Run(.5f);
        for (int i = 0; i < 3; i++) Choose(item);
        Visitor.Tap(WindowID.WindowID_EquipCombine, "Button_Combine");
        Visitor.Until(WindowID.WindowID_EquipCombineUp);
    }

    static void Close()
    {
        Visitor.Run(6);
        Visitor.Tap(WindowID.WindowID_EquipCombineUp, "Button_Close");
        Visitor.Tap(WindowID.WindowID_EquipCombine, "Button_Close");
        Visitor.Run(1);
    }

    /// <summary>What one wears is finer at once, in the next fight and tomorrow.</summary>
    [Fact]
    public void AWornPieceIsFinerAtOnce()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(chapter: 3);
        visitor.Gift($"3:500 item:{Cape}:3");
        Visitor.Run(1.5f);
        Visitor.Dismiss();
        Household.Wear();
        Visitor.Run(1);
        Visitor.OpenHero();
        Visitor.Run(1);
        int before = Visitor.Life;
        Merge(Cape);
        Close();
        Visitor.Tap("Role_Btn");
        Visitor.Run(1);
        Assert.Equal((0, Cape + 1), (Have(Cape), LocalSave.Instance.Get_WearEquipByPos(CapePlace)?.EquipID));
        int life = Visitor.Life;
        Assert.True(life > before, $"{before} and then {life}");

        Visitor.Play();
        Visitor.Run(2);
        Assert.Equal(life, GameLogic.Self!.m_EntityData.MaxHP);
        visitor.Return();
        Visitor.Enter();
        Visitor.Arrive();
        Assert.Equal(Cape + 1, LocalSave.Instance.Get_WearEquipByPos(CapePlace)?.EquipID);
    }

    [Fact]
    public void ThreeQuiversBecomeAFinerOne()
    {
        using var errors = new Errors();
        using var visitor = new Visitor();
        visitor.Settle(chapter: 3);
        visitor.Gift($"3:500 item:{Quiver}:3");
        Visitor.Run(1.5f);
        Visitor.Dismiss();
        Merge(Quiver);
        Assert.Equal((0, 1), (Have(Quiver), Have(Quiver + 1)));
        Close();

        visitor.Return();
        Visitor.Enter();
        Visitor.Arrive();
        Assert.Equal((0, 1), (Have(Quiver), Have(Quiver + 1)));
    }
}
