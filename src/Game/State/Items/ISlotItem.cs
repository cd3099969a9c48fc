namespace Zell.GameData;

/// <summary>An item that can be worn, and what it gives.</summary>
public interface ISlotItem
{
    /// <summary>The durability of what doesn't wear out.</summary>
    const float Endless = 1u << 31;

    int ItemID { get; }

    int EquipPos { get; }

    string IconPath { get; }

    float Attack => 0;

    float Defense => 0;

    float AddMaxHP => 0;

    float MoveSpeed => 0;

    float CurDurability => Endless;

    float MaxDurability => Endless;

    /// <summary>One more use or one more hit leaves nothing of it.</summary>
    bool IsWornOut => false;

    string ModelPath(int roleType);
}
