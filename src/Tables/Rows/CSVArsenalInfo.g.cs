// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A prize of the arsenal.</summary>
public sealed partial class CSVArsenalInfo : ICSVTable
{
    public int iID;
    public int iActivityID;
    public string sItemId = "";
    public int iItemQuality;
    public string sTimeRange = "";

    public static List<CSVArsenalInfo> DataList => TableSet.Current.CSVArsenalInfo;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iActivityID = reader.ReadInt();
        sItemId = reader.ReadString();
        iItemQuality = reader.ReadInt();
        sTimeRange = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iActivityID);
        writer.WriteString(sItemId);
        writer.WriteInt(iItemQuality);
        writer.WriteString(sTimeRange);
    }
}
