// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A hair style.</summary>
public sealed partial class CSVHairStyle : ICSVTable
{
    public int iHairID;
    public int iRoleType;
    public string sHairModelPath = "";
    public string sIconPath = "";

    public static List<CSVHairStyle> DataList => TableSet.Current.CSVHairStyle;

    public override void Deserialize(CSVReader reader)
    {
        iHairID = reader.ReadInt();
        iRoleType = reader.ReadInt();
        sHairModelPath = reader.ReadString();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iHairID);
        writer.WriteInt(iRoleType);
        writer.WriteString(sHairModelPath);
        writer.WriteString(sIconPath);
    }
}
