// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A map.</summary>
public sealed partial class CSVMapConfig : ICSVTable
{
    public int iMapID;
    public int iMapType;
    public string sMapName = "";
    public string sOpenCondition = "";
    public int iOpenLv;
    public int iMinLv;
    public int iMaxLv;
    public int iMinPlayerCount;
    public int iMaxPlayerCount;
    public int iDiffculty;
    public int iPollution;
    public int iSyncMap;
    public string sMapIconPath = "";
    public string sMapModelPath = "";
    public string sMapPicturePath = "";
    public string sDesc = "";
    public string sBGM = "";
    public float[] fArrPosition = [];
    public float fangle;
    public string sProductionIds = "";
    public string sProductDesc = "";
    public string sMinimapBg = "";
    public float[] fArrMinimapBgCenter = [];
    public int[] iArrMinimapBgSize = [];
    public float fPixelMeter;
    public float[] fArrMinimapCenter = [];
    public string sMapRes = "";
    public int iRefreshTime;
    public int iRelive;
    public string sPathData = "";
    public int iDoorNum;
    public int iCombatMode;
    public int iValidTime;
    public string sNaveFileName = "";
    public string sGameStart = "";
    public string sRoleZombiePos = "";
    public string sDeadMapIconPath = "";
    public string sSafeArea = "";
    public int iMonsterNumMax;
    public string sscreenXY = "";
    public float[] fArrRoleZombieMapIconOffset = [];
    public float fSubMapPathTraceSize;
    public string sVehiclePosAndRota = "";

    public static List<CSVMapConfig> DataList => TableSet.Current.CSVMapConfig;

    public override void Deserialize(CSVReader reader)
    {
        iMapID = reader.ReadInt();
        iMapType = reader.ReadInt();
        sMapName = reader.ReadString();
        sOpenCondition = reader.ReadString();
        iOpenLv = reader.ReadInt();
        iMinLv = reader.ReadInt();
        iMaxLv = reader.ReadInt();
        iMinPlayerCount = reader.ReadInt();
        iMaxPlayerCount = reader.ReadInt();
        iDiffculty = reader.ReadInt();
        iPollution = reader.ReadInt();
        iSyncMap = reader.ReadInt();
        sMapIconPath = reader.ReadString();
        sMapModelPath = reader.ReadString();
        sMapPicturePath = reader.ReadString();
        sDesc = reader.ReadString();
        sBGM = reader.ReadString();
        fArrPosition = reader.ReadFloatArray();
        fangle = reader.ReadFloat();
        sProductionIds = reader.ReadString();
        sProductDesc = reader.ReadString();
        sMinimapBg = reader.ReadString();
        fArrMinimapBgCenter = reader.ReadFloatArray();
        iArrMinimapBgSize = reader.ReadIntArray();
        fPixelMeter = reader.ReadFloat();
        fArrMinimapCenter = reader.ReadFloatArray();
        sMapRes = reader.ReadString();
        iRefreshTime = reader.ReadInt();
        iRelive = reader.ReadInt();
        sPathData = reader.ReadString();
        iDoorNum = reader.ReadInt();
        iCombatMode = reader.ReadInt();
        iValidTime = reader.ReadInt();
        sNaveFileName = reader.ReadString();
        sGameStart = reader.ReadString();
        sRoleZombiePos = reader.ReadString();
        sDeadMapIconPath = reader.ReadString();
        sSafeArea = reader.ReadString();
        iMonsterNumMax = reader.ReadInt();
        sscreenXY = reader.ReadString();
        fArrRoleZombieMapIconOffset = reader.ReadFloatArray();
        fSubMapPathTraceSize = reader.ReadFloat();
        sVehiclePosAndRota = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iMapID);
        writer.WriteInt(iMapType);
        writer.WriteString(sMapName);
        writer.WriteString(sOpenCondition);
        writer.WriteInt(iOpenLv);
        writer.WriteInt(iMinLv);
        writer.WriteInt(iMaxLv);
        writer.WriteInt(iMinPlayerCount);
        writer.WriteInt(iMaxPlayerCount);
        writer.WriteInt(iDiffculty);
        writer.WriteInt(iPollution);
        writer.WriteInt(iSyncMap);
        writer.WriteString(sMapIconPath);
        writer.WriteString(sMapModelPath);
        writer.WriteString(sMapPicturePath);
        writer.WriteString(sDesc);
        writer.WriteString(sBGM);
        writer.WriteFloatArray(fArrPosition);
        writer.WriteFloat(fangle);
        writer.WriteString(sProductionIds);
        writer.WriteString(sProductDesc);
        writer.WriteString(sMinimapBg);
        writer.WriteFloatArray(fArrMinimapBgCenter);
        writer.WriteIntArray(iArrMinimapBgSize);
        writer.WriteFloat(fPixelMeter);
        writer.WriteFloatArray(fArrMinimapCenter);
        writer.WriteString(sMapRes);
        writer.WriteInt(iRefreshTime);
        writer.WriteInt(iRelive);
        writer.WriteString(sPathData);
        writer.WriteInt(iDoorNum);
        writer.WriteInt(iCombatMode);
        writer.WriteInt(iValidTime);
        writer.WriteString(sNaveFileName);
        writer.WriteString(sGameStart);
        writer.WriteString(sRoleZombiePos);
        writer.WriteString(sDeadMapIconPath);
        writer.WriteString(sSafeArea);
        writer.WriteInt(iMonsterNumMax);
        writer.WriteString(sscreenXY);
        writer.WriteFloatArray(fArrRoleZombieMapIconOffset);
        writer.WriteFloat(fSubMapPathTraceSize);
        writer.WriteString(sVehiclePosAndRota);
    }
}
