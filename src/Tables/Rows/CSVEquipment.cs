/*
 * Parses sAttribute into AttrLst, which stays empty until PrePostDeserialize replaces the list.
 */
using Zell.Character;

namespace CSV;

partial class CSVEquipment
{
    public List<AttrPair> AttrLst = [];

    public override void PrePostDeserialize(TableSet tables) => AttrLst = tables.Attributes.Parse(sAttribute);
}
