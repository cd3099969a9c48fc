// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A kind of thing that can be collected on maps.</summary>
public sealed partial class CSVMapCollectPoint : ICSVTable
{
    public int iCollectPointID;
    public string sCollectName = "";
    public string sDropId = "";
    public float fDropRate;
    public int iDropRateID;
    public int iSvrRefreshDuration;
    public int iMaxHP;
    public int iCollectType;
    public int iAddGrid;
    public float fCollectTime;
    public int iFunc;
    public float fItemActiveRange;
    public List<int> iListUseWeaponId = [];
    public int iDurabilityCoefficient;
    public List<int> iListAddSkillEffect = [];
    public string sModelPath = "";
    public int iAddExp;
    public int iNpcConfigID;
    public string sNPCExchangeNeeds = "";
    public int iIconPath;
    public string sMiniMapIcon = "";
    public string sOpenMiniMapIcon = "";
    public float fDeathEffectDuration;
    public string sDeadEffectPath = "";
    public int iShowHP;
    public int iNpcBuildID;
    public string sPromptEffectPath = "";
    public float[] fArrPromptEffectOffset = [];

    public static List<CSVMapCollectPoint> DataList => TableSet.Current.CSVMapCollectPoint;

    public override void Deserialize(CSVReader reader)
    {
        iCollectPointID = reader.ReadInt();
        sCollectName = reader.ReadString();
        sDropId = reader.ReadString();
        fDropRate = reader.ReadFloat();
        iDropRateID = reader.ReadInt();
        iSvrRefreshDuration = reader.ReadInt();
        iMaxHP = reader.ReadInt();
        iCollectType = reader.ReadInt();
        iAddGrid = reader.ReadInt();
        fCollectTime = reader.ReadFloat();
        iFunc = reader.ReadInt();
        fItemActiveRange = reader.ReadFloat();
        iListUseWeaponId = reader.ReadIntList();
        iDurabilityCoefficient = reader.ReadInt();
        iListAddSkillEffect = reader.ReadIntList();
        sModelPath = reader.ReadString();
        iAddExp = reader.ReadInt();
        iNpcConfigID = reader.ReadInt();
        sNPCExchangeNeeds = reader.ReadString();
        iIconPath = reader.ReadInt();
        sMiniMapIcon = reader.ReadString();
        sOpenMiniMapIcon = reader.ReadString();
        fDeathEffectDuration = reader.ReadFloat();
        sDeadEffectPath = reader.ReadString();
        iShowHP = reader.ReadInt();
        iNpcBuildID = reader.ReadInt();
        sPromptEffectPath = reader.ReadString();
        fArrPromptEffectOffset = reader.ReadFloatArray();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iCollectPointID);
        writer.WriteString(sCollectName);
        writer.WriteString(sDropId);
        writer.WriteFloat(fDropRate);
        writer.WriteInt(iDropRateID);
        writer.WriteInt(iSvrRefreshDuration);
        writer.WriteInt(iMaxHP);
        writer.WriteInt(iCollectType);
        writer.WriteInt(iAddGrid);
        writer.WriteFloat(fCollectTime);
        writer.WriteInt(iFunc);
        writer.WriteFloat(fItemActiveRange);
        writer.WriteIntList(iListUseWeaponId);
        writer.WriteInt(iDurabilityCoefficient);
        writer.WriteIntList(iListAddSkillEffect);
        writer.WriteString(sModelPath);
        writer.WriteInt(iAddExp);
        writer.WriteInt(iNpcConfigID);
        writer.WriteString(sNPCExchangeNeeds);
        writer.WriteInt(iIconPath);
        writer.WriteString(sMiniMapIcon);
        writer.WriteString(sOpenMiniMapIcon);
        writer.WriteFloat(fDeathEffectDuration);
        writer.WriteString(sDeadEffectPath);
        writer.WriteInt(iShowHP);
        writer.WriteInt(iNpcBuildID);
        writer.WriteString(sPromptEffectPath);
        writer.WriteFloatArray(fArrPromptEffectOffset);
    }
}
