// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A puzzle that players uncover piece by piece.</summary>
public sealed partial class CSVPuzzleGame : ICSVTable
{
    public int iID;
    public string sTimes = "";
    public string sAwards = "";
    public string sPicPath = "";
    public int iPicNum;

    public static List<CSVPuzzleGame> DataList => TableSet.Current.CSVPuzzleGame;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sTimes = reader.ReadString();
        sAwards = reader.ReadString();
        sPicPath = reader.ReadString();
        iPicNum = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sTimes);
        writer.WriteString(sAwards);
        writer.WriteString(sPicPath);
        writer.WriteInt(iPicNum);
    }
}
