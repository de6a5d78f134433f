public sealed partial class LocalSave
{
    /// <summary>One reward: type 1 a currency by the server's slot, 3 an item.</summary>
    public class RewardData
    {
        public int type, id, count;
    }

    public class DateTimeClass
    {
        public int year, month, day, hour, minute, second;
    }

    /// <summary>A time since the server's first day.</summary>
    public class OpenServerDateClass
    {
        public int day, hour, minute, second;
    }
}
