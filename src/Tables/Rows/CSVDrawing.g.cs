// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A blueprint.</summary>
public sealed partial class CSVDrawing : ICSVTable
{
    public int iDrawingID;
    public string sDrawingName = "";
    public string sIcon = "";
    public string sDesc = "";
    public int iDisplayOrder;
    public int iReceiveWay;
    public int iStudyRoleLevel;
    public int iStudyNeedPoint;
    public int iItemID;
    public List<int> iListStuffIDs = [];
    public List<int> iListStuffCounts = [];
    public int iRoleType;
    public string sIconTip = "";

    public static List<CSVDrawing> DataList => TableSet.Current.CSVDrawing;

    public override void Deserialize(CSVReader reader)
    {
        iDrawingID = reader.ReadInt();
        sDrawingName = reader.ReadString();
        sIcon = reader.ReadString();
        sDesc = reader.ReadString();
        iDisplayOrder = reader.ReadInt();
        iReceiveWay = reader.ReadInt();
        iStudyRoleLevel = reader.ReadInt();
        iStudyNeedPoint = reader.ReadInt();
        iItemID = reader.ReadInt();
        iListStuffIDs = reader.ReadIntList();
        iListStuffCounts = reader.ReadIntList();
        iRoleType = reader.ReadInt();
        sIconTip = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iDrawingID);
        writer.WriteString(sDrawingName);
        writer.WriteString(sIcon);
        writer.WriteString(sDesc);
        writer.WriteInt(iDisplayOrder);
        writer.WriteInt(iReceiveWay);
        writer.WriteInt(iStudyRoleLevel);
        writer.WriteInt(iStudyNeedPoint);
        writer.WriteInt(iItemID);
        writer.WriteIntList(iListStuffIDs);
        writer.WriteIntList(iListStuffCounts);
        writer.WriteInt(iRoleType);
        writer.WriteString(sIconTip);
    }
}
