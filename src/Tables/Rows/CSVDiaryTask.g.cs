// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A task of the diary.</summary>
public sealed partial class CSVDiaryTask : ICSVTable
{
    public int iTaskID;
    public string sTaskName = "";
    public string sSimpleTip = "";
    public int iCompleteType;
    public int iCompleteParameter1;
    public int iCompleteParameter2;
    public int iCompleteParameter3;
    public int iRewardType;
    public int iRewardCount;
    public string sTaskMainDesc = "";
    public string sTaskDesc = "";
    public string sDescParameter = "";

    public static List<CSVDiaryTask> DataList => TableSet.Current.CSVDiaryTask;

    public override void Deserialize(CSVReader reader)
    {
        iTaskID = reader.ReadInt();
        sTaskName = reader.ReadString();
        sSimpleTip = reader.ReadString();
        iCompleteType = reader.ReadInt();
        iCompleteParameter1 = reader.ReadInt();
        iCompleteParameter2 = reader.ReadInt();
        iCompleteParameter3 = reader.ReadInt();
        iRewardType = reader.ReadInt();
        iRewardCount = reader.ReadInt();
        sTaskMainDesc = reader.ReadString();
        sTaskDesc = reader.ReadString();
        sDescParameter = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iTaskID);
        writer.WriteString(sTaskName);
        writer.WriteString(sSimpleTip);
        writer.WriteInt(iCompleteType);
        writer.WriteInt(iCompleteParameter1);
        writer.WriteInt(iCompleteParameter2);
        writer.WriteInt(iCompleteParameter3);
        writer.WriteInt(iRewardType);
        writer.WriteInt(iRewardCount);
        writer.WriteString(sTaskMainDesc);
        writer.WriteString(sTaskDesc);
        writer.WriteString(sDescParameter);
    }
}
