// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A reward box of the arsenal.</summary>
public sealed partial class CSVArsenalAward : ICSVTable
{
    public int iID;
    public string sFullItemId = "";
    public int iRequireNum;

    public static List<CSVArsenalAward> DataList => TableSet.Current.CSVArsenalAward;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sFullItemId = reader.ReadString();
        iRequireNum = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sFullItemId);
        writer.WriteInt(iRequireNum);
    }
}
