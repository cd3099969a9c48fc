using Zell.Character;

namespace CSV;

partial class CSVHeroAttr
{
    public List<AttrPair> mAttrLst = [];

    public override void PrePostDeserialize(TableSet tables) => mAttrLst = tables.Attributes.Parse(sAttribute);

    /// <summary>The id and value of each bonus.</summary>
    public List<(int, float)> GetAll() => [.. mAttrLst.Select(a => (a.Id, a.Value))];
}
