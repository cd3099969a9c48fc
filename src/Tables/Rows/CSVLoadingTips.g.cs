// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A tip of the loading screen.</summary>
public sealed partial class CSVLoadingTips : ICSVTable
{
    public int iID;
    public string sLevelCondition = "";
    public string sDesc = "";
    public int iItemId;
    public int iIsShow;

    public static List<CSVLoadingTips> DataList => TableSet.Current.CSVLoadingTips;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sLevelCondition = reader.ReadString();
        sDesc = reader.ReadString();
        iItemId = reader.ReadInt();
        iIsShow = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sLevelCondition);
        writer.WriteString(sDesc);
        writer.WriteInt(iItemId);
        writer.WriteInt(iIsShow);
    }
}
