// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A weapon or tool.</summary>
public sealed partial class CSVWeapon : ICSVTable
{
    public int iWeaponID;
    public int iWeaponType;
    public int iWeaponstyle;
    public string sWeaponModelPath = "";
    public int iDurability;
    public float fAttackTimesPerDurability;
    public int iDamage;
    public int iLifeDamage;
    public List<string> sListSkillID = [];
    public List<string> sListLifeSkillId = [];
    public List<int> iListCollectPointID = [];
    public int iPerDurability;
    public string sDropInitDurability = "";
    public string sAttribute = "";
    public int iMask;
    public string sBrokeSoundPath = "";
    public string sSwitchSoundPath = "";
    public string sWeaponSoundPath = "";

    public static List<CSVWeapon> DataList => TableSet.Current.CSVWeapon;

    public override void Deserialize(CSVReader reader)
    {
        iWeaponID = reader.ReadInt();
        iWeaponType = reader.ReadInt();
        iWeaponstyle = reader.ReadInt();
        sWeaponModelPath = reader.ReadString();
        iDurability = reader.ReadInt();
        fAttackTimesPerDurability = reader.ReadFloat();
        iDamage = reader.ReadInt();
        iLifeDamage = reader.ReadInt();
        sListSkillID = reader.ReadStringList();
        sListLifeSkillId = reader.ReadStringList();
        iListCollectPointID = reader.ReadIntList();
        iPerDurability = reader.ReadInt();
        sDropInitDurability = reader.ReadString();
        sAttribute = reader.ReadString();
        iMask = reader.ReadInt();
        sBrokeSoundPath = reader.ReadString();
        sSwitchSoundPath = reader.ReadString();
        sWeaponSoundPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iWeaponID);
        writer.WriteInt(iWeaponType);
        writer.WriteInt(iWeaponstyle);
        writer.WriteString(sWeaponModelPath);
        writer.WriteInt(iDurability);
        writer.WriteFloat(fAttackTimesPerDurability);
        writer.WriteInt(iDamage);
        writer.WriteInt(iLifeDamage);
        writer.WriteStringList(sListSkillID);
        writer.WriteStringList(sListLifeSkillId);
        writer.WriteIntList(iListCollectPointID);
        writer.WriteInt(iPerDurability);
        writer.WriteString(sDropInitDurability);
        writer.WriteString(sAttribute);
        writer.WriteInt(iMask);
        writer.WriteString(sBrokeSoundPath);
        writer.WriteString(sSwitchSoundPath);
        writer.WriteString(sWeaponSoundPath);
    }
}
