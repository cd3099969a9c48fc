// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A tuning value by its name.</summary>
public sealed partial class CSVGlobalParam : ICSVTable
{
    public int iID;
    public int iType;
    public string sKey = "";
    public string sValue = "";

    public static List<CSVGlobalParam> DataList => TableSet.Current.CSVGlobalParam;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iType = reader.ReadInt();
        sKey = reader.ReadString();
        sValue = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iType);
        writer.WriteString(sKey);
        writer.WriteString(sValue);
    }
}
