using Zell.Character;

namespace CSV;

partial class CSVWeapon
{
    public List<AttrPair> AttrLst = [];

    public override void PrePostDeserialize(TableSet tables) => AttrLst = tables.Attributes.Parse(sAttribute);
}
