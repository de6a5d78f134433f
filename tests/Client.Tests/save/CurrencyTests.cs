using System;
using System.Collections.Generic;
using ClientNet.Common.Collection;

/// <summary>Amounts follow the server, counters follow the coins.</summary>
public sealed class CurrencyTests : IDisposable
{
    readonly SaveFixture world = new();
    static LocalSave Save => SaveFixture.Save;
    public void Dispose() => world.Dispose();

    static CArray<int> Amounts(params (int Slot, int Amount)[] some)
    {
        var all = new CArray<int>(29);
        foreach (var (slot, amount) in some) all[slot] = amount;
        return all;
    }

    static readonly Dictionary<int, (Func<long> Real, Func<long> Shown, Action<long> Land)> counters = new()
    {
        [2] = (() => Save.GetUserInfo().Diamond, () => Save.GetUserInfo().Show_Diamond, Save.Modify_ShowDiamond),
        [3] = (() => Save.GetUserInfo().Gold, () => Save.GetUserInfo().Show_Gold, Save.Modify_ShowGold),
        [6] = (() => Save.GetUserInfo().StoneKey, () => Save.GetUserInfo().Show_StoneKey, Save.Modify_ShowStoneKey),
        [7] = (() => Save.GetUserInfo().WoodKey, () => Save.GetUserInfo().Show_WoodKey, Save.Modify_ShowWoodKey),
        [8] = (() => Save.GetUserInfo().ForgeKey, () => Save.GetUserInfo().Show_ForgeKey, Save.Modify_ShowForgeKey),
        [10] = (() => Save.GetUserInfo().PetFood, () => Save.GetUserInfo().Show_PetFood, Save.Modify_ShowPetFood),
    };

    [Theory]
    [InlineData(2), InlineData(3), InlineData(6), InlineData(7), InlineData(8), InlineData(10)]
    public void EachSlotHasItsCounter(int slot)
    {
        var (real, shown, land) = counters[slot];
        Save.InitCurrencyData(Amounts((slot, 40)), -1);
        Assert.Equal((40, 40), (real(), shown()));
        land(5);
        Assert.Equal(40, shown()); // never more than there is

        // no bar shows the counter, so nothing can fly there
        Save.AddFlyCurrency(new() { flyCurrencyType = slot, flyCurrencyNum = 10 });
        Save.InitCurrencyData(Amounts((slot, 50)), slot);
        Assert.Equal((50, 50), (real(), shown()));
        foreach (var (other, (amount, _, _)) in counters)
            if (other != slot) Assert.Equal(0, amount());
    }

    [Theory]
    [InlineData(3, 10, 50)]
    [InlineData(3, 4, 50)]      // the reward was larger than the window thought
    [InlineData(1, 10, 50)]
    [InlineData(3, 10, 40)]     // refused
    public void CoinsFlyToTheirCounter(int slot, int coins, int after)
    {
        Com.Core.Facade.GameMgr.SetGameState(Com.Manager.GameManager.GameState.eMain);
        WindowUI.ShowWindow(WindowID.WindowID_Currency);
        Func<long> shown = slot == 1 ? () => Save.GetUserInfo().Key : counters[slot].Shown;
        Save.InitCurrencyData(Amounts((slot, 40)), -1);
        Save.AddFlyCurrency(new() { flyCurrencyType = slot, flyCurrencyNum = coins });
        Save.InitCurrencyData(Amounts((slot, after)), slot);
        Assert.Equal(40, shown());
        for (int i = 0; i < 100 && shown() == 40; i++) Host.Step();
        if (after > 40) Assert.InRange(shown(), 41, after - 1);
        Host.Step(60);
        Assert.Equal(after, shown());
        WindowUI.CloseWindow(WindowID.WindowID_Currency);
    }

    [Fact]
    public void ARunShowsNoMoreThanTheServerWillGive()
    {
        Save.InitCurrencyData(Amounts((3, 1000)), -1);
        var rewards = new CustomArray<ClientLogic.Data.DGameRunKeyValue>(8);
        rewards.Add(new() { DataType = 1, Key = 3, Value = 50 });
        rewards.Add(new() { DataType = 3, Key = 1, Value = 7 });
        rewards.Add(new() { DataType = 0, Key = 1010101, Value = 1 });
        Save.InitPreRewardData(rewards);
        Assert.Equal((50, 7, 1010101), (Save.DropGoldDict[3], Save.DropExpNum, Save.PreRewardList[0].id));
        Assert.True(Save.CanAddShowGold(3));
        Save.GetUserInfo().Show_Gold = 1050;
        Assert.False(Save.CanAddShowGold(3));
    }

    [Theory]
    [InlineData(5, false, -2, 0)]
    [InlineData(5, true, -2, 3)]
    [InlineData(-5, false, 2, -3)]
    public void KeysStopAtTheirMaximum(int change, bool over, int before, int after)
    {
        int most = GameConfig.GetMaxKeyCount();
        Save.GetUserInfo().Key = most + before;
        Save.Modify_Key(change, over, false);
        Assert.Equal(most + after, Save.GetUserInfo().Key);
    }
}
