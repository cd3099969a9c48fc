// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One thing placed on a version of a map.</summary>
public sealed partial class CSVMapResourceConfig : ICSVTable
{
    public int iID;
    public int iMapCopyID;
    public int iInMapSrl;
    public int iDataType;
    public int iDataId;
    public string sPosInfo = "";
    public List<string> sListServerCollider = [];

    public static List<CSVMapResourceConfig> DataList => TableSet.Current.CSVMapResourceConfig;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iMapCopyID = reader.ReadInt();
        iInMapSrl = reader.ReadInt();
        iDataType = reader.ReadInt();
        iDataId = reader.ReadInt();
        sPosInfo = reader.ReadString();
        sListServerCollider = reader.ReadStringList();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iMapCopyID);
        writer.WriteInt(iInMapSrl);
        writer.WriteInt(iDataType);
        writer.WriteInt(iDataId);
        writer.WriteString(sPosInfo);
        writer.WriteStringList(sListServerCollider);
    }
}
