// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A map that is open for a limited time.</summary>
public sealed partial class CSVMapLimit : ICSVTable
{
    public int iMapID;
    public string sAppearCondition = "";
    public string sLevelCondition = "";
    public int iLongTime;
    public int iShortTime;
    public string sPosition = "";
    public string sMapIconPath = "";

    public static List<CSVMapLimit> DataList => TableSet.Current.CSVMapLimit;

    public override void Deserialize(CSVReader reader)
    {
        iMapID = reader.ReadInt();
        sAppearCondition = reader.ReadString();
        sLevelCondition = reader.ReadString();
        iLongTime = reader.ReadInt();
        iShortTime = reader.ReadInt();
        sPosition = reader.ReadString();
        sMapIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iMapID);
        writer.WriteString(sAppearCondition);
        writer.WriteString(sLevelCondition);
        writer.WriteInt(iLongTime);
        writer.WriteInt(iShortTime);
        writer.WriteString(sPosition);
        writer.WriteString(sMapIconPath);
    }
}
