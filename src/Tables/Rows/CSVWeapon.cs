/*
 * Turns a weapon row's attribute text into a list of pairs.
 */
using Zell.Character;

namespace CSV;

partial class CSVWeapon
{
    public List<AttrPair> AttrLst = [];

    public bool IsGun => iWeaponType == 1;

    /// <summary>
    /// Deserialize must fill sAttribute first.
    /// </summary>
    public override void PrePostDeserialize(TableSet tables) => AttrLst = tables.Attributes.Parse(sAttribute);
}
