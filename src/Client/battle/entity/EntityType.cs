/// <summary>The kind of an entity, as the character table numbers it.</summary>
public enum EntityType { Invalid = 0, Hero = 1, Soldier = 11, Elite = 12, Boss = 21, Baby = 31, PartBody = 32, Tower = 33, Ornament = 51 }

/// <summary>Hitted: being knocked back.</summary>
public enum EntityState { Normal, Hitted, Dead }
