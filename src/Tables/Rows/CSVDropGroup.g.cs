// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One item that can drop, and how likely it is.</summary>
public sealed partial class CSVDropGroup : ICSVTable
{
    public int iDropGroupID;
    public int iItemID;
    public int iRate;
    public int iItemType;
    public int iIntervalLowe;
    public int iIntervalUppe;
    public int iItemGrade;
    public int iDropLimit;
    public int iDropCeiling;
    public int iHaveRecord;

    public static List<CSVDropGroup> DataList => TableSet.Current.CSVDropGroup;

    public override void Deserialize(CSVReader reader)
    {
        iDropGroupID = reader.ReadInt();
        iItemID = reader.ReadInt();
        iRate = reader.ReadInt();
        iItemType = reader.ReadInt();
        iIntervalLowe = reader.ReadInt();
        iIntervalUppe = reader.ReadInt();
        iItemGrade = reader.ReadInt();
        iDropLimit = reader.ReadInt();
        iDropCeiling = reader.ReadInt();
        iHaveRecord = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iDropGroupID);
        writer.WriteInt(iItemID);
        writer.WriteInt(iRate);
        writer.WriteInt(iItemType);
        writer.WriteInt(iIntervalLowe);
        writer.WriteInt(iIntervalUppe);
        writer.WriteInt(iItemGrade);
        writer.WriteInt(iDropLimit);
        writer.WriteInt(iDropCeiling);
        writer.WriteInt(iHaveRecord);
    }
}
