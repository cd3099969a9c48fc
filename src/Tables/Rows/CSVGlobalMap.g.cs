// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A nation of the world map.</summary>
public sealed partial class CSVGlobalMap : ICSVTable
{
    public int iNationID;
    public string sNationName = "";
    public string sNationInfoLogo = "";
    public string sNationFlag = "";
    public string sNationLogo = "";
    public string sNationDesc = "";
    public int iSurvivorNum;
    public int iInfectorNum;
    public int iUnlockLevel;
    public float[] fArrUnlockPos = [];
    public List<int> iListBattle = [];

    public static List<CSVGlobalMap> DataList => TableSet.Current.CSVGlobalMap;

    public override void Deserialize(CSVReader reader)
    {
        iNationID = reader.ReadInt();
        sNationName = reader.ReadString();
        sNationInfoLogo = reader.ReadString();
        sNationFlag = reader.ReadString();
        sNationLogo = reader.ReadString();
        sNationDesc = reader.ReadString();
        iSurvivorNum = reader.ReadInt();
        iInfectorNum = reader.ReadInt();
        iUnlockLevel = reader.ReadInt();
        fArrUnlockPos = reader.ReadFloatArray();
        iListBattle = reader.ReadIntList();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iNationID);
        writer.WriteString(sNationName);
        writer.WriteString(sNationInfoLogo);
        writer.WriteString(sNationFlag);
        writer.WriteString(sNationLogo);
        writer.WriteString(sNationDesc);
        writer.WriteInt(iSurvivorNum);
        writer.WriteInt(iInfectorNum);
        writer.WriteInt(iUnlockLevel);
        writer.WriteFloatArray(fArrUnlockPos);
        writer.WriteIntList(iListBattle);
    }
}
