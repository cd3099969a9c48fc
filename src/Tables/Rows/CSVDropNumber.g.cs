// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The groups that a find draws its items from.</summary>
public sealed partial class CSVDropNumber : ICSVTable
{
    public int iDropID;
    public int iDropLimit;
    public int iDropCeiling;
    public List<int> iListDropGroupID = [];
    public string sActDuration = "";

    public static List<CSVDropNumber> DataList => TableSet.Current.CSVDropNumber;

    public override void Deserialize(CSVReader reader)
    {
        iDropID = reader.ReadInt();
        iDropLimit = reader.ReadInt();
        iDropCeiling = reader.ReadInt();
        iListDropGroupID = reader.ReadIntList();
        sActDuration = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iDropID);
        writer.WriteInt(iDropLimit);
        writer.WriteInt(iDropCeiling);
        writer.WriteIntList(iListDropGroupID);
        writer.WriteString(sActDuration);
    }
}
