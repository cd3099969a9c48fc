// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An errand for heroes.</summary>
public sealed partial class CSVHeroTask : ICSVTable
{
    public int iID;
    public int iTaskType;
    public string sTaskName = "";
    public List<int> iListOptionalResourceType = [];
    public List<int> iListItemValue = [];
    public int iDuration;
    public int ienergyCost;
    public string sIconPath = "";

    public static List<CSVHeroTask> DataList => TableSet.Current.CSVHeroTask;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iTaskType = reader.ReadInt();
        sTaskName = reader.ReadString();
        iListOptionalResourceType = reader.ReadIntList();
        iListItemValue = reader.ReadIntList();
        iDuration = reader.ReadInt();
        ienergyCost = reader.ReadInt();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iTaskType);
        writer.WriteString(sTaskName);
        writer.WriteIntList(iListOptionalResourceType);
        writer.WriteIntList(iListItemValue);
        writer.WriteInt(iDuration);
        writer.WriteInt(ienergyCost);
        writer.WriteString(sIconPath);
    }
}
