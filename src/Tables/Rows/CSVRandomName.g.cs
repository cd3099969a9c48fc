// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A name for somebody met on a map.</summary>
public sealed partial class CSVRandomName : ICSVTable
{
    public string sSurname = "";
    public string sFirstName = "";

    public static List<CSVRandomName> DataList => TableSet.Current.CSVRandomName;

    public override void Deserialize(CSVReader reader)
    {
        sSurname = reader.ReadString();
        sFirstName = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteString(sSurname);
        writer.WriteString(sFirstName);
    }
}
