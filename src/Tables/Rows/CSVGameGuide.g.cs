// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A step of the guide through the first hours.</summary>
public sealed partial class CSVGameGuide : ICSVTable
{
    public int iGameGuideID;
    public int iActionMapID;
    public int iGroupID;
    public int iNeedLv;
    public int iNeedTask;
    public string sNeedItem = "";
    public int iNeedDrawing;
    public int iCompleteCondtion1;
    public string sCompleteParameter1 = "";
    public int iAutoCompleteTask;
    public List<int> iListMainUIOpen = [];
    public List<int> iListOpenFunc = [];
    public List<int> iListUIActions = [];
    public List<int> iListShowPanel = [];
    public string sPrefabAnimPath = "";
    public int iSave;

    public static List<CSVGameGuide> DataList => TableSet.Current.CSVGameGuide;

    public override void Deserialize(CSVReader reader)
    {
        iGameGuideID = reader.ReadInt();
        iActionMapID = reader.ReadInt();
        iGroupID = reader.ReadInt();
        iNeedLv = reader.ReadInt();
        iNeedTask = reader.ReadInt();
        sNeedItem = reader.ReadString();
        iNeedDrawing = reader.ReadInt();
        iCompleteCondtion1 = reader.ReadInt();
        sCompleteParameter1 = reader.ReadString();
        iAutoCompleteTask = reader.ReadInt();
        iListMainUIOpen = reader.ReadIntList();
        iListOpenFunc = reader.ReadIntList();
        iListUIActions = reader.ReadIntList();
        iListShowPanel = reader.ReadIntList();
        sPrefabAnimPath = reader.ReadString();
        iSave = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iGameGuideID);
        writer.WriteInt(iActionMapID);
        writer.WriteInt(iGroupID);
        writer.WriteInt(iNeedLv);
        writer.WriteInt(iNeedTask);
        writer.WriteString(sNeedItem);
        writer.WriteInt(iNeedDrawing);
        writer.WriteInt(iCompleteCondtion1);
        writer.WriteString(sCompleteParameter1);
        writer.WriteInt(iAutoCompleteTask);
        writer.WriteIntList(iListMainUIOpen);
        writer.WriteIntList(iListOpenFunc);
        writer.WriteIntList(iListUIActions);
        writer.WriteIntList(iListShowPanel);
        writer.WriteString(sPrefabAnimPath);
        writer.WriteInt(iSave);
    }
}
