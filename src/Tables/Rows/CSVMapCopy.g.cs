// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One playable version of a map with what appears there.</summary>
public sealed partial class CSVMapCopy : ICSVTable
{
    public int iMapCopyID;
    public int iMapID;
    public int iIsSyncMap;
    public string sCollectRes = "";
    public int iNPCCheckDuration;
    public int iNPCAppearRate;
    public string sRandomNPC = "";
    public int iMaxNPCNum;
    public int iMapEvtRate;
    public string sMapEvtList = "";
    public string sMonsterTrigger = "";

    public static List<CSVMapCopy> DataList => TableSet.Current.CSVMapCopy;

    public override void Deserialize(CSVReader reader)
    {
        iMapCopyID = reader.ReadInt();
        iMapID = reader.ReadInt();
        iIsSyncMap = reader.ReadInt();
        sCollectRes = reader.ReadString();
        iNPCCheckDuration = reader.ReadInt();
        iNPCAppearRate = reader.ReadInt();
        sRandomNPC = reader.ReadString();
        iMaxNPCNum = reader.ReadInt();
        iMapEvtRate = reader.ReadInt();
        sMapEvtList = reader.ReadString();
        sMonsterTrigger = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iMapCopyID);
        writer.WriteInt(iMapID);
        writer.WriteInt(iIsSyncMap);
        writer.WriteString(sCollectRes);
        writer.WriteInt(iNPCCheckDuration);
        writer.WriteInt(iNPCAppearRate);
        writer.WriteString(sRandomNPC);
        writer.WriteInt(iMaxNPCNum);
        writer.WriteInt(iMapEvtRate);
        writer.WriteString(sMapEvtList);
        writer.WriteString(sMonsterTrigger);
    }
}
