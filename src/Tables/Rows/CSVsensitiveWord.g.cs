// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A word that must not appear in names and messages.</summary>
public sealed partial class CSVsensitiveWord : ICSVTable
{
    public string sID = "";

    public static List<CSVsensitiveWord> DataList => TableSet.Current.CSVsensitiveWord;

    public override void Deserialize(CSVReader reader)
    {
        sID = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteString(sID);
    }
}
