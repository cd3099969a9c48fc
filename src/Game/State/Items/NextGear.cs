using CSV;

namespace Zell.GameData;

/// <summary>Knows the weapons, clothes and bags with which a player could soon better his own.</summary>
public static class NextGear
{
    const int MostNamed = 3;

    /// <summary>What comes so many levels later is no use to think of yet.</summary>
    const int LevelsAhead = 5;

    static LocalData Tables => LocalData.Instance;

    /// <summary>Names what a material goes into, the first that can be made first; empty for none.</summary>
    public static string ListFor(int material) => NetData.Instance.MainPlayerData is not { } player ? ""
        : string.Join(", ", Tables.Drawing.Values
            .Where(row => row.iListStuffIDs.Contains(material) && row.iStudyRoleLevel <= player.Level + LevelsAhead && IsBetter(row, player))
            .OrderBy(static row => row.iStudyRoleLevel).Take(MostNamed).Select(static row => Tables.ItemName(row.iItemID)));

    /// <summary>Whether a blueprint is for anything but gear of which the player has as good. Of a tool he needs one, and the best.</summary>
    public static bool IsOfUse(CSVDrawing row, MainPlayerInfo player) =>
        !player.ContainItem(row.iItemID) && (IsBetter(row, player) || IsBestTool(row, player)
            || !(Tables.Weapon.ContainsKey(row.iItemID) || Tables.Equipment.ContainsKey(row.iItemID) || Tables.Bagpack.ContainsKey(row.iItemID)));

    /// <summary>The player can't make another one for the same work that also strikes harder.</summary>
    static bool IsBestTool(CSVDrawing row, MainPlayerInfo player) =>
        Tables.Weapon.TryGetValue(row.iItemID, out var tool) && tool.Raw.iLifeDamage > 0
        && !Tables.Drawing.Values.Any(other => other.iStudyRoleLevel <= player.Level && Tables.Weapon.TryGetValue(other.iItemID, out var rival)
            && rival.GetLifeSkillId(player.RoleType) == tool.GetLifeSkillId(player.RoleType) && rival.Raw.iDamage > tool.Raw.iDamage);

    /// <summary>Where a weapon, clothes or a bag are worn; 0 for anything else.</summary>
    public static int PlaceOf(int item) => Tables.Equipment.TryGetValue(item, out var clothes) ? clothes.iEquipPos
        : Tables.Bagpack.ContainsKey(item) ? WornAt.ExtraBag
        : Tables.Weapon.ContainsKey(item) ? WornAt.Weapon
        : 0;

    public static bool IsBetter(CSVDrawing row, MainPlayerInfo player)
    {
        if (Tables.Equipment.TryGetValue(row.iItemID, out var clothes))
            return clothes.iArmor > (player.GetEquipSlot(clothes.iEquipPos)?.WearingItem?.Defense ?? 0);
        if (Tables.Bagpack.TryGetValue(row.iItemID, out var bag))
            return bag.Raw.iAddGrid > player.GetExtraBagGridCount();

        return Tables.Weapon.ContainsKey(row.iItemID) && row.iStudyRoleLevel > LevelOfWeapons(player);
    }

    /// <summary>The highest level at which players make one that he holds or carries.</summary>
    static int LevelOfWeapons(MainPlayerInfo player) =>
        (player.Inventory?.GetItemOnPlayerByType((int)ItemTypes.Weapon) ?? []).Select(static item => item.csvData.iItemID)
            .Append(player.GetEquipmentSlotItemId(NetEquipmentSlot.weapon))
            .Max(static id => Tables.Item2Drawing.GetValueOrDefault(id)?.iStudyRoleLevel ?? 0);
}
