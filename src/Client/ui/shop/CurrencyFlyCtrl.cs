using System;

/// <summary>Coins that burst from where they were won and fly to their counter, which rises as they land.</summary>
public static class CurrencyFlyCtrl
{
    const int Most = 10;
    const int GoldFlies = 1060009, GoldLands = 5000009, DiamondsFly = 1060072, DiamondsLand = 1060073;
    const float Scatter = Screen.Width / 7f, Every = .03f, Edge = 40;
    const string Flying = "Flying";
    /// <summary>The hero's place on the tab bar, where things go that have no counter.</summary>
    static readonly Vector3 hero = new(204, 70, 0);
    static readonly CurrencyType[] ranType = [CurrencyType.Gold, CurrencyType.Exp, CurrencyType.Scroll];

    /// <summary>Some are on their way, over whatever opens now.</summary>
    public static bool IsFlying => GameNode.m_Front3.Find(Flying);

    /// <summary>From the middle of the screen.</summary>
    public static void PlayGet(CurrencyType type, long allcount, Action<long>? OnOverOne = null, Action? onFinish = null, bool mask = false) =>
        PlayGet(type, allcount, new Vector3(Screen.Width, Screen.Height, 0) / 2, OnOverOne, onFinish, mask);

    /// <summary>To the counter of the open bar; without a bar nothing flies, and nothing is called.</summary>
    public static void PlayGet(CurrencyType type, long allcount, Vector3 startpos, Action<long>? OnOverOne = null, Action? onFinish = null, bool mask = false)
    {
        if (CurrencyUICtrl.Current == null) return;
        Vector3? end = type switch
        {
            CurrencyType.Scroll or CurrencyType.HuoZhong => hero,
            CurrencyType.LevelExp => new(Screen.Width, Screen.Height, 0),
            _ => CurrencyUICtrl.Current.GetUseStartPos(type),
        };
        if (end is { } endpos) PlayGet(type, allcount, startpos, endpos, OnOverOne, onFinish, mask);
    }

    public static void PlayGet(CurrencyType type, long allcount, Vector3 startpos, Vector3 endpos, Action<long>? OnOverOne = null, Action? onFinish = null, bool mask = false)
    {
        if (allcount < 1) return;
        if (mask) WindowUI.ShowMask(true);
        Fly(type, allcount, startpos, endpos, share =>
        {
            Land(type, share);
            OnOverOne?.Invoke(share);
        }, () =>
        {
            if (mask) WindowUI.ShowMask(false);
            onFinish?.Invoke();
        });
    }

    /// <summary>From the bar's counter to what is being paid.</summary>
    public static void UseCurrency(CurrencyType type, long count, Vector3 endpos, Action? callback = null) =>
        Mvc.Send(NotifyConst.UI_Currency.UseCurrency, new CurrencyUseStruct(type, count, endpos, callback));
    public sealed record CurrencyUseStruct(CurrencyType type, long count, Vector3 endpos, Action? callback);

    /// <summary>Into the counter, without counting.</summary>
    public static void GetCurrency(CurrencyType type, int count, Vector3 startpos) =>
        Mvc.Send(NotifyConst.UI_Currency.GetCurrency, new CurrencyGetStruct(type, count, startpos));
    public sealed record CurrencyGetStruct(CurrencyType type, long count, Vector3 startpos);

    /// <summary>Only to look at, and gone with its page.</summary>
    public static void PlayRanGet(Transform page, Vector3 startpos, Vector3 endpos)
    {
        for (int i = Rng.Int(5, 10); i > 0; i--) Fly(ranType[Rng.Int(0, ranType.Length)], 1, startpos, endpos, null, null, i * Every, 30, page);
    }

    /// <summary>One key that opens something.</summary>
    public static void PlayKeyUse(int count, Vector3 startpos, Vector3 endpos, Action? onFinish)
    {
        WindowUI.ShowMask(true);
        var key = Coin(CurrencyType.Key, startpos, GameNode.m_FrontEvent);
        key.Transform.MoveTo(endpos, 1).Real().Call(() =>
        {
            WindowUI.ShowMask(false);
            if (key) key.Destroy();
            onFinish?.Invoke();
        });
    }

    internal static void Fly(CurrencyType type, long allcount, Vector3 start, Vector3 end, Action<long>? landed, Action? finished, float first = 0, float scatter = Scatter, Transform? page = null)
    {
        int count = (int)Math.Clamp(allcount, 1, Most);
        long before = 0;
        var (flies, lands) = type switch { CurrencyType.Gold => (GoldFlies, GoldLands), CurrencyType.Diamond => (DiamondsFly, DiamondsLand), _ => (0, 0) };
        SoundManager.PlayUI(flies);
        for (int i = 0; i < count; i++)
        {
            int number = i + 1;
            var coin = Coin(type, start, page ?? GameNode.m_Front3);
            var group = coin.GetComponent<CanvasGroup>()!;
            group.Alpha = 0;
            var aside = Vector3.Clamp(start + new Vector3(Rng.Float(-scatter, scatter), Rng.Float(-scatter, scatter), 0),
                new(Edge, Edge, 0), new(Screen.Width - Edge, Screen.Height - Edge, 0));       // from a house at the edge, too
            new Tween().Wait(first + i * Every).Then(coin.Transform.MoveTo(aside, .2f)).With(group.FadeTo(1, .4f))
                .Then(coin.Transform.MoveTo(end, .7f).Ease(Ease.InBack)).Real().Call(() =>
                {
                    if (coin) coin.Destroy();
                    SoundManager.PlayUI(lands);
                    long now = allcount * number / count;
                    landed?.Invoke(now - before);
                    before = now;
                    if (number == count) finished?.Invoke();
                });
        }
    }

    static GameObject Coin(CurrencyType type, Vector3 at, Transform parent)
    {
        var coin = CInstance<UIResourceCreator>.Instance.get_gameobject("UIPanel/CurrencyUI/CurrencyFly", parent);
        coin.Name = Flying;
        coin.GetComponent<Image>()!.Sprite = SpriteManager.GetUICommonCurrency(type);
        coin.Transform.Position = at with { Z = 0 };
        return coin;
    }

    static void Land(CurrencyType type, long share)
    {
        if (CurrencyUICtrl.Current != null && CurrencyUICtrl.Current.Find(type) is { } counter) counter.Bump();
        var save = LocalSave.Instance;
        switch (type)
        {
            case CurrencyType.Gold: save.Modify_ShowGold(share); break;
            case CurrencyType.Diamond: save.Modify_ShowDiamond(share); break;
            case CurrencyType.Key: save.Modify_Key((int)share, true, false); break;
            case CurrencyType.ForgeKey: save.Modify_ShowForgeKey(share); break;
            case CurrencyType.TalentKey: save.Modify_ShowTalentKey(share, true); break;
            case CurrencyType.PetFood: save.Modify_ShowPetFood(share); break;
            case CurrencyType.WoodKey: save.Modify_ShowWoodKey(share); break;
            case CurrencyType.StoneKey: save.Modify_ShowStoneKey(share); break;
        }
    }
}
