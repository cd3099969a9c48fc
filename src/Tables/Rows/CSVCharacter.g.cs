// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A playable survivor.</summary>
public sealed partial class CSVCharacter : ICSVTable
{
    public int iRoleType;
    public string sName = "";
    public string sDesc = "";
    public string sHeadIconPath = "";
    public int iConfigID;
    public int iBaseSkill;
    public int iCollectSkill;
    public List<int> iListBoxSkill = [];
    public int iBandageSkill;
    public int iRescureSkill;
    public int iFakeDeadSkill;
    public int iSlashSkill;
    public float fCombatSight;
    public int iBaseDamage;
    public int iBaseArmor;
    public float fBaseMoveSpeed;
    public float fRotateSpeed;
    public float fCrawlSpeed;
    public int iMaxHP;
    public int iMaxHunger;
    public int iReduceHungerSec;
    public int iHpForHunger;
    public int iMaxThirsty;
    public int iReduceThirstySec;
    public int iHpForThirsty;
    public int iMaxBrain;
    public int iReduceBrainSec;
    public int iHpForBrain;
    public int iMaxStamina;
    public int iIncreaseStaminaSec;
    public int iHairStyle;
    public int iHairColor;
    public int iBodyColor;
    public List<string> sListEquipSoltNoneIocnPath = [];
    public int iNearDeathTime;
    public string sProfileUIPath = "";
    public string sUnlockItem = "";
    public int iCanInitCreate;
    public string sTowardSpeedPer = "";
    public string sInitAttribute = "";
    public int iZombieRoleConfigID;
    public int iRoleZombieMonsterId;
    public string sRoleZombieMarerial = "";

    public static List<CSVCharacter> DataList => TableSet.Current.CSVCharacter;

    public override void Deserialize(CSVReader reader)
    {
        iRoleType = reader.ReadInt();
        sName = reader.ReadString();
        sDesc = reader.ReadString();
        sHeadIconPath = reader.ReadString();
        iConfigID = reader.ReadInt();
        iBaseSkill = reader.ReadInt();
        iCollectSkill = reader.ReadInt();
        iListBoxSkill = reader.ReadIntList();
        iBandageSkill = reader.ReadInt();
        iRescureSkill = reader.ReadInt();
        iFakeDeadSkill = reader.ReadInt();
        iSlashSkill = reader.ReadInt();
        fCombatSight = reader.ReadFloat();
        iBaseDamage = reader.ReadInt();
        iBaseArmor = reader.ReadInt();
        fBaseMoveSpeed = reader.ReadFloat();
        fRotateSpeed = reader.ReadFloat();
        fCrawlSpeed = reader.ReadFloat();
        iMaxHP = reader.ReadInt();
        iMaxHunger = reader.ReadInt();
        iReduceHungerSec = reader.ReadInt();
        iHpForHunger = reader.ReadInt();
        iMaxThirsty = reader.ReadInt();
        iReduceThirstySec = reader.ReadInt();
        iHpForThirsty = reader.ReadInt();
        iMaxBrain = reader.ReadInt();
        iReduceBrainSec = reader.ReadInt();
        iHpForBrain = reader.ReadInt();
        iMaxStamina = reader.ReadInt();
        iIncreaseStaminaSec = reader.ReadInt();
        iHairStyle = reader.ReadInt();
        iHairColor = reader.ReadInt();
        iBodyColor = reader.ReadInt();
        sListEquipSoltNoneIocnPath = reader.ReadStringList();
        iNearDeathTime = reader.ReadInt();
        sProfileUIPath = reader.ReadString();
        sUnlockItem = reader.ReadString();
        iCanInitCreate = reader.ReadInt();
        sTowardSpeedPer = reader.ReadString();
        sInitAttribute = reader.ReadString();
        iZombieRoleConfigID = reader.ReadInt();
        iRoleZombieMonsterId = reader.ReadInt();
        sRoleZombieMarerial = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iRoleType);
        writer.WriteString(sName);
        writer.WriteString(sDesc);
        writer.WriteString(sHeadIconPath);
        writer.WriteInt(iConfigID);
        writer.WriteInt(iBaseSkill);
        writer.WriteInt(iCollectSkill);
        writer.WriteIntList(iListBoxSkill);
        writer.WriteInt(iBandageSkill);
        writer.WriteInt(iRescureSkill);
        writer.WriteInt(iFakeDeadSkill);
        writer.WriteInt(iSlashSkill);
        writer.WriteFloat(fCombatSight);
        writer.WriteInt(iBaseDamage);
        writer.WriteInt(iBaseArmor);
        writer.WriteFloat(fBaseMoveSpeed);
        writer.WriteFloat(fRotateSpeed);
        writer.WriteFloat(fCrawlSpeed);
        writer.WriteInt(iMaxHP);
        writer.WriteInt(iMaxHunger);
        writer.WriteInt(iReduceHungerSec);
        writer.WriteInt(iHpForHunger);
        writer.WriteInt(iMaxThirsty);
        writer.WriteInt(iReduceThirstySec);
        writer.WriteInt(iHpForThirsty);
        writer.WriteInt(iMaxBrain);
        writer.WriteInt(iReduceBrainSec);
        writer.WriteInt(iHpForBrain);
        writer.WriteInt(iMaxStamina);
        writer.WriteInt(iIncreaseStaminaSec);
        writer.WriteInt(iHairStyle);
        writer.WriteInt(iHairColor);
        writer.WriteInt(iBodyColor);
        writer.WriteStringList(sListEquipSoltNoneIocnPath);
        writer.WriteInt(iNearDeathTime);
        writer.WriteString(sProfileUIPath);
        writer.WriteString(sUnlockItem);
        writer.WriteInt(iCanInitCreate);
        writer.WriteString(sTowardSpeedPer);
        writer.WriteString(sInitAttribute);
        writer.WriteInt(iZombieRoleConfigID);
        writer.WriteInt(iRoleZombieMonsterId);
        writer.WriteString(sRoleZombieMarerial);
    }
}
