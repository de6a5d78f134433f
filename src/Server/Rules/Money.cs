using System;
using ClientLogic.Data;
using ClientNet.Common.Collection;
using TableTool;

namespace Server;

sealed partial class Player
{
    const int MostMoney = 2_000_000_000;

    public readonly DPlayerCurrencyBox Money = new();

    public static int Config(int row) => LocalModelManager.Instance.Config_config.GetValue<int>(row);

    /// <summary>Takes a price, or refuses.</summary>
    public void Pay(int slot, long price)
    {
        if (price <= 0) return;
        if (slot == Slot.Keys) Keys.Settle(this);
        int before = Money.GetAmount(slot);
        Check(before >= price, GameError.ERR_NOTENOUGH_CURRENCY, slot);
        Set(slot, before - price);
        if (!prices.Contains(slot)) prices.Add(slot);
    }

    /// <summary>Pays a reward. Nothing to pay is answered too: the client may have coins waiting.</summary>
    public void Earn(int slot, long amount)
    {
        if (slot == Slot.Keys) Keys.Settle(this);
        Set(slot, Money.GetAmount(slot) + amount);
        rewards.Add(slot);
    }

    public void Empty(int slot)
    {
        Set(slot, 0);
        prices.Add(slot);
    }

    public void Set(int slot, long amount)
    {
        Check(slot is >= Slot.Keys and <= CurrencyHelper.CUR_CHAR_END - 1);
        int before = Money.GetAmount(slot);
        Money.SetAmount(slot, (int)Math.Clamp(amount, 0, MostMoney));
        if (slot == Slot.Keys) Keys.Changed(this, before);
    }
}

/// <summary>Which start money an account has got.</summary>
sealed class StartMoneyRecord : Record
{
    public readonly CustomBitArray Paid = new(4);
    protected override void Fields(ref FieldList f) => f.Part(Paid);
}

sealed partial class Player
{
    public readonly StartMoneyRecord StartMoney = new();
}

static class ClientMoney
{
    /// <summary>The client reports a difference. Nothing that it adds is believed but the start money, which comes once for each currency.</summary>
    [On(Cmd.CMD_UPDATE_MONEY)]
    static void Change(Player player, Request request)
    {
        int slot = request[0], change = request[1];
        Player.Check(slot is >= Slot.Keys and < CurrencyHelper.CUR_CHAR_END);
        request.Always(() => player.Answer(Reply.CMD_UPDATE_MONEY, slot, player.Money.GetAmount(slot)));
        if (slot == Slot.Keys) Keys.Settle(player);
        if (change < 0) player.Set(slot, (long)player.Money.GetAmount(slot) + change);
        if (change <= 0 || slot > Slot.Gold || player.StartMoney.Paid[slot]) return;
        player.StartMoney.Paid[slot] = true;
        player.Set(slot, player.Money.GetAmount(slot) + (slot == Slot.Keys ? 2 * Player.Config(Keys.Most) : 100));
    }
}
