using System;
using Jix.Util;

// The behaviours of the soldiers 3041 to 3087.

class AI3046 : AIRemote;
class AI3049 : AIBase { protected override void OnInit() => Plan(Wait(3000), Do(() => m_Entity.Ring(W, Muzzle, 10))); }
class AI3069 : AIBase { protected override void OnInit() => Plan(RoamAndCharge(), Attack(W)); }
class AI3070 : AI3069;
