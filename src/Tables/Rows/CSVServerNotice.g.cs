// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A notice of the server.</summary>
public sealed partial class CSVServerNotice : ICSVTable
{
    public int iID;
    public string sKey = "";
    public string sValue = "";

    public static List<CSVServerNotice> DataList => TableSet.Current.CSVServerNotice;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sKey = reader.ReadString();
        sValue = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sKey);
        writer.WriteString(sValue);
    }
}
