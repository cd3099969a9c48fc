// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>When and where monsters appear on a map.</summary>
public sealed partial class CSVSceneSpawnMonster : ICSVTable
{
    public int iID;
    public int iMapID;
    public string sTriggerConditions = "";
    public string sParam = "";
    public int iInitialState;
    public List<int> iListNextID = [];
    public List<int> iListRemoveID = [];
    public List<int> iListMonsterTeamID = [];
    public int iMonsterNumMax;
    public string sSpecialSpawnPos = "";
    public string sTipsBroadcast = "";

    public static List<CSVSceneSpawnMonster> DataList => TableSet.Current.CSVSceneSpawnMonster;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iMapID = reader.ReadInt();
        sTriggerConditions = reader.ReadString();
        sParam = reader.ReadString();
        iInitialState = reader.ReadInt();
        iListNextID = reader.ReadIntList();
        iListRemoveID = reader.ReadIntList();
        iListMonsterTeamID = reader.ReadIntList();
        iMonsterNumMax = reader.ReadInt();
        sSpecialSpawnPos = reader.ReadString();
        sTipsBroadcast = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iMapID);
        writer.WriteString(sTriggerConditions);
        writer.WriteString(sParam);
        writer.WriteInt(iInitialState);
        writer.WriteIntList(iListNextID);
        writer.WriteIntList(iListRemoveID);
        writer.WriteIntList(iListMonsterTeamID);
        writer.WriteInt(iMonsterNumMax);
        writer.WriteString(sSpecialSpawnPos);
        writer.WriteString(sTipsBroadcast);
    }
}
