// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A text in the other languages.</summary>
public sealed partial class CSVLangulageStandardConfig : ICSVTable
{
    public string sID = "";
    public string sEN = "";
    public string sRU = "";
    public string sKR = "";
    public string sJP = "";
    public string sTW = "";

    public static List<CSVLangulageStandardConfig> DataList => TableSet.Current.CSVLangulageStandardConfig;

    public override void Deserialize(CSVReader reader)
    {
        sID = reader.ReadString();
        sEN = reader.ReadString();
        sRU = reader.ReadString();
        sKR = reader.ReadString();
        sJP = reader.ReadString();
        sTW = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteString(sID);
        writer.WriteString(sEN);
        writer.WriteString(sRU);
        writer.WriteString(sKR);
        writer.WriteString(sJP);
        writer.WriteString(sTW);
    }
}
