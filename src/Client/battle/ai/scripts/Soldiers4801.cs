// Those whom nobody has dreamt yet.

class AI4801 : AIBase { protected override void OnInit() => Plan(Wait(500, 900), LeapAndAttack(), Wait(700, 1100)); }
class AI4802 : AIBase { protected override void OnInit() => Plan(Flee(), TurnToHero(), Attack(W), Wait(300), Attack(W), Wait(900, 1300)); }
class AI4803 : AIBase { protected override void OnInit() => Plan(HopAside(2), HopAside(2), TurnToHero(), Attack(W), Wait(600, 900)); }
class AI4804 : AIBase { protected override void OnInit() => Plan(VanishToHero(3, 2), TurnToHero(), Attack(W), Wait(1200, 1600)); }
class AI4805 : AIBase { protected override void OnInit() => Plan(Wander(800, 1400), RainFire(), Wait(1200, 1700)); }
class AI4806 : AIBase { protected override void OnInit() => Plan(FlyOn(4), TurnToHero(), Attack(W), Wait(400, 700)); }
class AI4807 : AIBase { protected override void OnInit() => Plan(Wait(700, 1100), GlideAndCross(3, 6)); }
