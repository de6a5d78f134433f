using System.Linq;

/// <summary>Spare pieces make another one finer, and nothing that sat in them is lost.</summary>
[Collection(VisitsLast.Visits)]
public sealed class MergeTests
{
    const int Quiver = 1020101;

    static int Have(int item) => LocalSave.Instance.GetHaveEquips(true).Count(one => one.EquipID == item);
    static EquipCombineOne Cell(int item) => Visitor.WindowOf(WindowID.WindowID_EquipCombine).GetComponentsInChildren<EquipCombineOne>()
        .First(cell => cell.GameObject.ActiveInHierarchy && cell.mData.EquipID == item && !cell.mChoose_Second.Active);

    static void Choose(int item)
    {
        Visitor.Tap(Cell(item).equip.mButton);
        Visitor.Run(.5f);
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
        Visitor.OpenHero();
        Visitor.Tap("starUp_Btn");
        Visitor.Tap("Button_Merge");
        Visitor.Until(WindowID.WindowID_EquipCombine);
        Visitor.Run(.5f);
        for (int i = 0; i < 3; i++) Choose(Quiver);
        Visitor.Tap(WindowID.WindowID_EquipCombine, "Button_Combine");
        Visitor.Until(WindowID.WindowID_EquipCombineUp);
        Assert.Equal((0, 1), (Have(Quiver), Have(Quiver + 1)));
        Visitor.Run(6);
        Visitor.Tap(WindowID.WindowID_EquipCombineUp, "Button_Close");
        Visitor.Tap(WindowID.WindowID_EquipCombine, "Button_Close");
        Visitor.Run(1);

        visitor.Return();
        Visitor.Enter();
        Visitor.Arrive();
        Assert.Equal((0, 1), (Have(Quiver), Have(Quiver + 1)));
    }
}
