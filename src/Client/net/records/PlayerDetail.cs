using ClientLogic.GameCommon;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>Changed properties of a player. Each has its own width on the wire, whatever it is kept in.</summary>
static class PropertyWidth
{
    public static void Base(ref FieldList f, int property, ref int value)
    {
        int size = GamePropertyHelper.GetBasePropertyInfoByInt(property)!.TypeSize;
        if (size == 1) f.NumAs<byte>(ref value);
        else if (size == 2) f.NumAs<short>(ref value);
        else f.Num(ref value);
    }
}

public sealed class PlayerDetail : Record
{
    const int LOGIC_OBJ_DETAIL_END = (int)PropertyType.LOGIC_OBJ_DETAIL_END, PLAYER_DETAIL_PROP_END = (int)PlayerPropertyType.PLAYER_DETAIL_PROP_END;
    static readonly PlayerDetail _Default = new();

    public readonly int[] BaseProp = new int[LOGIC_OBJ_DETAIL_END], ExtProp = new int[PLAYER_DETAIL_PROP_END];
    public readonly CustomBitArray UpdateBaseFlag = new(LOGIC_OBJ_DETAIL_END), UpdateExtFlag = new(PLAYER_DETAIL_PROP_END), UpdateCustomFlag = new(2);
    public readonly DPlayerCurrencyBox CurrencyBox = new();
    public ulong GuildID;

    public PlayerDetail() : base(false) { }
    public static PlayerDetail Default() => _Default;

    /// <summary>Flags what differs; only that is sent.</summary>
    public void CreateUpdateFlag() => CreateUpdateFlag(_Default);
    public void CreateUpdateFlag(PlayerDetail _default)
    {
        for (var i = 0; i < BaseProp.Length; i++) UpdateBaseFlag[i] = BaseProp[i] != _default.BaseProp[i];
        for (var i = 0; i < ExtProp.Length; i++) UpdateExtFlag[i] = ExtProp[i] != _default.ExtProp[i];
        UpdateCustomFlag[0] = !CurrencyBox.Compare(_default.CurrencyBox);
        UpdateCustomFlag[1] = GuildID != _default.GuildID;
    }

    public void CopyChanged(PlayerDetail src) => FieldList.Copy(src, this, true);

    protected override void Fields(ref FieldList f)
    {
        f.Part(UpdateBaseFlag);
        for (var i = 0; i < BaseProp.Length; i++)
            if (f.Has(UpdateBaseFlag, i)) PropertyWidth.Base(ref f, i, ref BaseProp[i]);
        f.Part(UpdateExtFlag);
        for (var i = 0; i < ExtProp.Length; i++)
            if (f.Has(UpdateExtFlag, i)) f.Num(ref ExtProp[i]);
        f.Part(UpdateCustomFlag);
        if (f.Has(UpdateCustomFlag, 0)) f.Part(CurrencyBox);
        if (f.Has(UpdateCustomFlag, 1)) f.Id(ref GuildID);
    }
}

/// <summary>The few properties that change all the time.</summary>
public sealed class PlayerShortDetailInfo : Record
{
    const int REAL_TIME_PROP_BEGIN = (int)PropertyType.REAL_TIME_PROP_BEGIN, MAX_PLAYER_SHORT_DETAIL = 3;
    static readonly PlayerShortDetailInfo _Default = new();

    public readonly int[] ShortProp = new int[MAX_PLAYER_SHORT_DETAIL];
    public readonly CustomBitArray UpdateFlag = new(MAX_PLAYER_SHORT_DETAIL);

    public static PlayerShortDetailInfo Default() => _Default;
    /// <summary>Takes the values; which of them changed is told anew.</summary>
    public override void CopyFrom(ICustomArray src) => ((PlayerShortDetailInfo)src).ShortProp.CopyTo(ShortProp, 0);
    public void CreateUpdateFlag() => CreateUpdateFlag(_Default);
    public void CreateUpdateFlag(PlayerShortDetailInfo _default)
    {
        for (var i = 0; i < ShortProp.Length; i++) UpdateFlag[i] = ShortProp[i] != _default.ShortProp[i];
    }

    public void CopyChanged(PlayerShortDetailInfo src) => FieldList.Copy(src, this, true);

    public void ToPlayerDetail(PlayerDetail detail)
    {
        for (var i = 0; i < ShortProp.Length; i++)
            if (UpdateFlag[i]) detail.BaseProp[REAL_TIME_PROP_BEGIN + i] = ShortProp[i];
    }

    protected override void Fields(ref FieldList f)
    {
        f.Part(UpdateFlag);
        for (var i = 0; i < ShortProp.Length; i++)
            if (f.Has(UpdateFlag, i)) PropertyWidth.Base(ref f, REAL_TIME_PROP_BEGIN + i, ref ShortProp[i]);
    }
}
