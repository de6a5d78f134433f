using Jix.Util;

// The behaviours of the bosses 5035 to 5073 and of the towers.

class AI5044 : AIGroundBase
{
    readonly WeightRandomCount weight = new(1, 4);
    ActionBase Strike(int weapon) => Seq(Attack(weapon), Wait(100));
    ActionBase Either(int k) => Strike(O(k, k == 0 ? 5117 : 5118));
    protected override void OnInit() => PlanAnew(weight.GetRandom() switch
    {
        0 => Times(GameLogic.Random(2, 4), () => Either(GameLogic.Random(0, 2))),
        1 => Burrow(4),
        2 => Times(2, () => Strike(O(2, 5119))),
        _ => Strike(W)
    });
}
