// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One thing that a map event places.</summary>
public sealed partial class CSVMapEvtConfig : ICSVTable
{
    public int iID;
    public int iMapEvtID;
    public int iDataType;
    public int iDataId;
    public string sPosInfo = "";

    public static List<CSVMapEvtConfig> DataList => TableSet.Current.CSVMapEvtConfig;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iMapEvtID = reader.ReadInt();
        iDataType = reader.ReadInt();
        iDataId = reader.ReadInt();
        sPosInfo = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iMapEvtID);
        writer.WriteInt(iDataType);
        writer.WriteInt(iDataId);
        writer.WriteString(sPosInfo);
    }
}
