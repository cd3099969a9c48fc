// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The bonus attributes of a hero at one star level.</summary>
public sealed partial class CSVHeroAttr : ICSVTable
{
    public int iID;
    public int iHeroID;
    public int iStarLevel;
    public string sAttribute = "";

    public static List<CSVHeroAttr> DataList => TableSet.Current.CSVHeroAttr;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iHeroID = reader.ReadInt();
        iStarLevel = reader.ReadInt();
        sAttribute = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iHeroID);
        writer.WriteInt(iStarLevel);
        writer.WriteString(sAttribute);
    }
}
