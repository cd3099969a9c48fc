using CSV;

namespace Server;

/// <summary>Finds the rows about an item.</summary>
static class ItemRows
{
    public static CSVItemAll? Item(this TableSet tables, int id) => tables.CSVItemAll.Find(row => row.iItemID == id);

    public static CSVEquipment? Equipment(this TableSet tables, int id) => tables.CSVEquipment.Find(row => row.iEquipID == id);

    public static CSVWeapon? Weapon(this TableSet tables, int id) => tables.CSVWeapon.Find(row => row.iWeaponID == id);

    public static CSVBagpack? Bagpack(this TableSet tables, int id) => tables.CSVBagpack.Find(row => row.iBagpackID == id);

    public static CSVSupplyItem? Supply(this TableSet tables, int id) => tables.CSVSupplyItem.Find(row => row.iSupplyID == id);

    /// <summary>Whether it can be worn or wielded.</summary>
    public static bool IsGear(this TableSet tables, int id) =>
        (tables.Weapon(id), tables.Equipment(id), tables.Bagpack(id)) is not (null, null, null);

    /// <summary>A tuning value; the other one when the tables don't set it.</summary>
    public static int Global(this TableSet tables, string key, int otherwise) =>
        int.TryParse(tables.CSVGlobalParam.Find(row => row.sKey == key)?.sValue, out var value) ? value : otherwise;
}
