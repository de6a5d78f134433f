// The behaviours of the bosses 5017 to 5034.

class AI5030 : AIBase
{
    ActionBase Strike(int weapon, int rest) => Seq(Attack(weapon), Wait(rest), MarchToHero(1000));
    protected override void OnInit() => Plan(Wait(200, 500), OneOf((20, Strike(W, 2000)), (10, Strike(O(0, 5067), 2000)),
        (10, Strike(O(1, 5068), 2500)), (30, Strike(O(2, 5069), 2500)), (20, Strike(O(3, 8068), 2500))).If(HasTarget));
}
