using ClientLogic.GameCommon;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.Data;

/// <summary>A character as its owner keeps it: what travels is its model.</summary>
public sealed class CharInfo
{
    public long CharGUID;
    public readonly CustomArrayByte Name = new(101);
    public readonly SCENE_KEY SceneKey = new();
    public byte Sex, Role, Branch, LastLogoutTime;
    public ushort Level;

    public CharInfo() => CleanUp();
    public bool IsValid() => ValueHelper.IS_VALID(CharGUID);

    public void CleanUp()
    {
        Name.CleanUp();
        SceneKey.CleanUp();
        (CharGUID, Sex, Role, Branch, Level, LastLogoutTime) = (-1, 1, 0, 0, 1, 0);
    }
}

public sealed class CharInfoList
{
    public readonly CharInfo[] Chars = new CharInfo[1];
    public byte ValidNum;
    public void CleanUp() => ValidNum = 0;
    public bool IsEmpty() => ValidNum == 0;
    public bool IsValid() => !IsEmpty();
}

/// <summary>One character of the account.</summary>
public sealed class CharModel : Record
{
    public long CharGUID;
    public CustomArrayByte Name = new(101);
    public SCENE_KEY SceneKey = new();
    public byte Sex, Role, Branch;
    public ushort Level;
    public uint LastLogoutTime;

    public override bool IsValid() => CharGUID != long.MaxValue;
    public bool Equal(CharModel src) => CharGUID == src.CharGUID;

    /// <summary>Shares the name and the scene with the character.</summary>
    public void Init(CharInfo info) => (CharGUID, Name, SceneKey, Sex, Role, Branch, Level, LastLogoutTime) =
        (info.CharGUID, info.Name, info.SceneKey, info.Sex, info.Role, info.Branch, info.Level, info.LastLogoutTime);

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref CharGUID); f.Part(Name); f.Part(SceneKey); f.Num(ref Sex, (byte)1); f.Num(ref Role);
        f.Num(ref Branch); f.Num(ref Level, (ushort)1); f.Num(ref LastLogoutTime);
    }
}

/// <summary>The account's characters: none or one.</summary>
public sealed class CharModelList : Record
{
    public readonly CharModel[] Chars = [new CharModel()];
    public byte ValidNum;

    public bool IsEmpty() => ValidNum == 0;
    public override bool IsValid() => !IsEmpty();

    public void Init(CharInfoList src)
    {
        ValidNum = src.ValidNum;
        if (IsValid()) Chars[0].Init(src.Chars[0]);
    }

    /// <summary>Takes the character while the list is empty.</summary>
    public void Add(CharModel data)
    {
        if (!IsEmpty()) return;
        ValidNum = 1;
        Chars[0].CopyFrom(data);
    }

    public bool Remove(long guid)
    {
        if (GetCharIndex(guid) == byte.MaxValue) return false;
        CleanUp();
        return true;
    }

    public byte GetCharIndex(long guid) => IsValid() && Chars[0].CharGUID == guid ? (byte)0 : byte.MaxValue;
    public CharModel? GetCharByIndex(int char_idx) => char_idx == 0 && !IsEmpty() ? Chars[0] : null;
    public CharModel? GetCharByRole(byte role) => Chars[0].IsValid() && Chars[0].Role == role ? Chars[0] : null;
    public bool HasGuid(long guid) => ValueHelper.IS_VALID(guid) && GetCharIndex(guid) == 0;
    public bool HasName(string char_name) => IsValid() && Chars[0].Name.GetString() == char_name;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref ValidNum);
        if (f.Cleaning || ValidNum != 0) f.Part(Chars[0]);
    }
}

/// <summary>A number under a number.</summary>
public sealed class DKeyValue : Record<int>
{
    public int Key, Value;
    protected override int RecordKey => Key;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref Key); f.Num(ref Value);
    }
}

/// <summary>A reward of the run: its kind, its id and its amount.</summary>
public sealed class DGameRunKeyValue : Record<int>
{
    public int DataType, Key, Value;
    protected override int RecordKey => Key;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref DataType); f.Id(ref Key); f.Num(ref Value);
    }
}

/// <summary>The settings that the server keeps, among them the numbered custom-data slots.</summary>
public sealed class DPlayerSetting : Record
{
    public readonly CustomBitArray CommonFlag = new(1024);
    public readonly CustomArray<DKeyValue> UserGuideList = new(5);
    public readonly CArray<int> CustomData = new((int)CUSTOM_DATA_LIST_DEFINE.PLAYER_CUSTION_MAX);
    /// <summary>Marks the slots that the daily reset clears.</summary>
    public readonly CustomBitArray CustomDataFlag = new((int)CUSTOM_DATA_LIST_DEFINE.PLAYER_CUSTION_MAX);

    protected override void Fields(ref FieldList f)
    {
        f.Part(CommonFlag); f.Part(UserGuideList); f.Part(CustomData); f.Part(CustomDataFlag);
    }
}

/// <summary>Lists of numbers under keys, in ten groups.</summary>
public sealed class DPlayerCustomData : Record
{
    public readonly CustomArray<DCustomDataKey> DataList = new(10);
    protected override void Fields(ref FieldList f) => f.Part(DataList);
}

public sealed class DCustomDataKey : Record
{
    public readonly CustomArray<DCustomDataValue> KeyList = new(200, typeof(ushort));
    protected override void Fields(ref FieldList f) => f.Part(KeyList);
}

public sealed class DCustomDataValue : Record<int>
{
    public int Key;
    public readonly CustomArrayValue<int> ValueList = new(5);
    protected override int RecordKey => Key;

    protected override void Fields(ref FieldList f)
    {
        f.Id(ref Key); f.Part(ValueList);
    }
}

/// <summary>Bought gifts by reset: the first entry daily, the second weekly, the third monthly, the others never.</summary>
public sealed class DWorldPayGiftData : Record
{
    public readonly CustomArray<LuaPayGiftDataInfo> GiftTypeList = new(5);

    public void OnDailyReset() => GiftTypeList[0].CleanUp();
    public void OnWeekReset() => GiftTypeList[1].CleanUp();
    public void OnMonthReset() => GiftTypeList[2].CleanUp();
    protected override void Fields(ref FieldList f) => f.Part(GiftTypeList);
}

public sealed class LuaPayGiftDataInfo : Record
{
    public readonly CustomArrayValue<byte> FlagList = new(30, (byte)0);
    protected override void Fields(ref FieldList f) => f.Part(FlagList);
}

/// <summary>Gifts offered to this player alone, and those turned down.</summary>
public sealed class DWorldPreciseGiftData : Record
{
    public readonly CustomArray<LuaPreciseGiftDataInfo> GiftList = new(50);
    public readonly CustomBitArray DenyList = new(50);

    protected override void Fields(ref FieldList f)
    {
        f.Part(GiftList); f.Part(DenyList);
    }
}

public sealed class LuaPreciseGiftDataInfo : Record
{
    public byte BuyCount;
    public uint EndTime, UpdateTime;

    protected override void Fields(ref FieldList f)
    {
        f.Num(ref BuyCount); f.Id(ref EndTime); f.Id(ref UpdateTime);
    }
}
