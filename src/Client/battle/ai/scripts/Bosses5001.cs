// The behaviours of the bosses 5001 to 5016.

class AI5005 : AIBase
{
    ActionBase Leap() => Seq(WithTouch(W, SlamHero(W)), Wait(1000, 2000));
    protected override void OnInitOnce() => InitCallData(3024, 4, 1, 2, 3);
    protected override void OnInit() => Plan(OneOf(
        (5, FirstOf(Leap().If(() => m_Entity.m_EntityData.GetHPPercent() >= 0.4f), Times(3, Leap).If(Chance(34)), Times(4, Leap).If(Chance(50)), Times(5, Leap))),
        (5, Seq(Attack(O(0, 5011)), Wait(3000, 4000))),
        (5, Seq(Attack(O(1, 8071)), Wait(3000, 4000))),
        (10, CallSome(3024))).If(IsAlive));
}
