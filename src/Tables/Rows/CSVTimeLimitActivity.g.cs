// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An activity that runs for a while.</summary>
public sealed partial class CSVTimeLimitActivity : ICSVTable
{
    public int iID;
    public int iActType;
    public string sActParameter = "";
    public string sActDuration = "";
    public string sSpeakLine = "";

    public static List<CSVTimeLimitActivity> DataList => TableSet.Current.CSVTimeLimitActivity;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iActType = reader.ReadInt();
        sActParameter = reader.ReadString();
        sActDuration = reader.ReadString();
        sSpeakLine = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iActType);
        writer.WriteString(sActParameter);
        writer.WriteString(sActDuration);
        writer.WriteString(sSpeakLine);
    }
}
