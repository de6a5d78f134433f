using TableTool;

#nullable disable

public sealed partial class LocalSave
{
    /// <summary>One owned item, piece of equipment or pet.</summary>
    public partial class EquipOne
    {
        public ulong RowID;
        public int EquipID, Count, WearIndex;
        public bool bNew;

        public Equip_equip data => LocalModelManager.Instance.Equip_equip.GetBeanById(EquipID);
        public int Position => data?.Position ?? 0;
        public bool IsBaby => Position == 8;
        public int CurrentMaxLevel => data?.MaxLevel ?? 0;
    }

    /// <summary>One talent card.</summary>
    public partial class CardOne
    {
        public int CardID, SortID, level, HaveCount;

        public Skill_slotout data => LocalModelManager.Instance.Skill_slotout.GetBeanById(CardID);
        public bool IsNeedLevel => level >= data?.LevelNeed;
        public bool IsMaxLevel => level >= data?.LevelLimit;
        public bool Unlock => level > 0;
    }
}
