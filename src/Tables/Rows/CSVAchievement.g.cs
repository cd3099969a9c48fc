// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One level of an achievement.</summary>
public sealed partial class CSVAchievement : ICSVTable
{
    public int iID;
    public int iAchieveType;
    public string sParamValue = "";
    public int iParamIdNext;
    public string sGift = "";
    public int iCurrentLevel;
    public string sIconPath = "";
    public int iBaseType;

    public static List<CSVAchievement> DataList => TableSet.Current.CSVAchievement;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iAchieveType = reader.ReadInt();
        sParamValue = reader.ReadString();
        iParamIdNext = reader.ReadInt();
        sGift = reader.ReadString();
        iCurrentLevel = reader.ReadInt();
        sIconPath = reader.ReadString();
        iBaseType = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iAchieveType);
        writer.WriteString(sParamValue);
        writer.WriteInt(iParamIdNext);
        writer.WriteString(sGift);
        writer.WriteInt(iCurrentLevel);
        writer.WriteString(sIconPath);
        writer.WriteInt(iBaseType);
    }
}
