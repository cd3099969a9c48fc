// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One level of a building of the home.</summary>
public sealed partial class CSVHomeBuildModel : ICSVTable
{
    public int iBuildID;
    public string sBuildName = "";
    public int iType;
    public int iSubType;
    public int iFunctionType;
    public string sFunctionParam = "";
    public int iNeedFuel;
    public List<int> iListCondition = [];
    public int iNextLevel;
    public string sNeedItem = "";
    public int iSize;
    public string sModelPath = "";
    public int iIconPath;
    public string sMiniMapIcon = "";
    public int iMaxAmount;
    public int iRecycling;
    public int iMaxHP;
    public int iDamgePerAttack;
    public float fDeathEffectDuration;
    public string sDeadEffectPath = "";
    public int iLuxury;
    public List<int> iListUseWeaponId = [];
    public int iDurabilityCoefficient;
    public List<int> iListAddSkillEffect = [];
    public int iUnlockDifficulty;
    public int iUnlockerID;
    public string sRecycleMaterial = "";
    public string sInitialItem = "";
    public string sWorkSoundPath = "";
    public string sTouchSoundPath = "";
    public int iloop;
    public string sBuildingMoldeColorPath = "";

    public static List<CSVHomeBuildModel> DataList => TableSet.Current.CSVHomeBuildModel;

    public override void Deserialize(CSVReader reader)
    {
        iBuildID = reader.ReadInt();
        sBuildName = reader.ReadString();
        iType = reader.ReadInt();
        iSubType = reader.ReadInt();
        iFunctionType = reader.ReadInt();
        sFunctionParam = reader.ReadString();
        iNeedFuel = reader.ReadInt();
        iListCondition = reader.ReadIntList();
        iNextLevel = reader.ReadInt();
        sNeedItem = reader.ReadString();
        iSize = reader.ReadInt();
        sModelPath = reader.ReadString();
        iIconPath = reader.ReadInt();
        sMiniMapIcon = reader.ReadString();
        iMaxAmount = reader.ReadInt();
        iRecycling = reader.ReadInt();
        iMaxHP = reader.ReadInt();
        iDamgePerAttack = reader.ReadInt();
        fDeathEffectDuration = reader.ReadFloat();
        sDeadEffectPath = reader.ReadString();
        iLuxury = reader.ReadInt();
        iListUseWeaponId = reader.ReadIntList();
        iDurabilityCoefficient = reader.ReadInt();
        iListAddSkillEffect = reader.ReadIntList();
        iUnlockDifficulty = reader.ReadInt();
        iUnlockerID = reader.ReadInt();
        sRecycleMaterial = reader.ReadString();
        sInitialItem = reader.ReadString();
        sWorkSoundPath = reader.ReadString();
        sTouchSoundPath = reader.ReadString();
        iloop = reader.ReadInt();
        sBuildingMoldeColorPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBuildID);
        writer.WriteString(sBuildName);
        writer.WriteInt(iType);
        writer.WriteInt(iSubType);
        writer.WriteInt(iFunctionType);
        writer.WriteString(sFunctionParam);
        writer.WriteInt(iNeedFuel);
        writer.WriteIntList(iListCondition);
        writer.WriteInt(iNextLevel);
        writer.WriteString(sNeedItem);
        writer.WriteInt(iSize);
        writer.WriteString(sModelPath);
        writer.WriteInt(iIconPath);
        writer.WriteString(sMiniMapIcon);
        writer.WriteInt(iMaxAmount);
        writer.WriteInt(iRecycling);
        writer.WriteInt(iMaxHP);
        writer.WriteInt(iDamgePerAttack);
        writer.WriteFloat(fDeathEffectDuration);
        writer.WriteString(sDeadEffectPath);
        writer.WriteInt(iLuxury);
        writer.WriteIntList(iListUseWeaponId);
        writer.WriteInt(iDurabilityCoefficient);
        writer.WriteIntList(iListAddSkillEffect);
        writer.WriteInt(iUnlockDifficulty);
        writer.WriteInt(iUnlockerID);
        writer.WriteString(sRecycleMaterial);
        writer.WriteString(sInitialItem);
        writer.WriteString(sWorkSoundPath);
        writer.WriteString(sTouchSoundPath);
        writer.WriteInt(iloop);
        writer.WriteString(sBuildingMoldeColorPath);
    }
}
