// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A task that uncovers pieces of a puzzle.</summary>
public sealed partial class CSVPuzzleTask : ICSVTable
{
    public int iID;
    public int iActivityId;
    public int iRefreshType;
    public int iTaskType;
    public string sTaskParam = "";
    public int iClearTimes;

    public static List<CSVPuzzleTask> DataList => TableSet.Current.CSVPuzzleTask;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iActivityId = reader.ReadInt();
        iRefreshType = reader.ReadInt();
        iTaskType = reader.ReadInt();
        sTaskParam = reader.ReadString();
        iClearTimes = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iActivityId);
        writer.WriteInt(iRefreshType);
        writer.WriteInt(iTaskType);
        writer.WriteString(sTaskParam);
        writer.WriteInt(iClearTimes);
    }
}
