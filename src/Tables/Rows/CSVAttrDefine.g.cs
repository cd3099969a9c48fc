// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The three names and ids of a character attribute.</summary>
public sealed partial class CSVAttrDefine : ICSVTable
{
    public int iAttrID;
    public string sAttrName = "";
    public string sAttrDefine = "";
    public int iAttrValueId;
    public string sAttrValueDefine = "";
    public int iAttrRateId;
    public string sAttrRateDefine = "";

    public static List<CSVAttrDefine> DataList => TableSet.Current.CSVAttrDefine;

    public override void Deserialize(CSVReader reader)
    {
        iAttrID = reader.ReadInt();
        sAttrName = reader.ReadString();
        sAttrDefine = reader.ReadString();
        iAttrValueId = reader.ReadInt();
        sAttrValueDefine = reader.ReadString();
        iAttrRateId = reader.ReadInt();
        sAttrRateDefine = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iAttrID);
        writer.WriteString(sAttrName);
        writer.WriteString(sAttrDefine);
        writer.WriteInt(iAttrValueId);
        writer.WriteString(sAttrValueDefine);
        writer.WriteInt(iAttrRateId);
        writer.WriteString(sAttrRateDefine);
    }
}
