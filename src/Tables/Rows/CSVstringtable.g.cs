// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A text of the game by its key.</summary>
public sealed partial class CSVstringtable : ICSVTable
{
    public string sID = "";
    public string sValue = "";

    public static List<CSVstringtable> DataList => TableSet.Current.CSVstringtable;

    public override void Deserialize(CSVReader reader)
    {
        sID = reader.ReadString();
        sValue = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteString(sID);
        writer.WriteString(sValue);
    }
}
