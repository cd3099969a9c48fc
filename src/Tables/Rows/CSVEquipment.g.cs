// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A piece of clothing or armour.</summary>
public sealed partial class CSVEquipment : ICSVTable
{
    public int iEquipID;
    public int iEquipPos;
    public string sEquipModelPath = "";
    public int iRoleType;
    public int iDurability;
    public float fDefenseTimesPerDurability;
    public int iArmor;
    public float fMoveSpeed;
    public string sDropInitDurability = "";
    public int iHP;
    public int iEffectID;
    public string sAttribute = "";
    public string sBodyMaskPath = "";
    public string sEquipSoundPath = "";

    public static List<CSVEquipment> DataList => TableSet.Current.CSVEquipment;

    public override void Deserialize(CSVReader reader)
    {
        iEquipID = reader.ReadInt();
        iEquipPos = reader.ReadInt();
        sEquipModelPath = reader.ReadString();
        iRoleType = reader.ReadInt();
        iDurability = reader.ReadInt();
        fDefenseTimesPerDurability = reader.ReadFloat();
        iArmor = reader.ReadInt();
        fMoveSpeed = reader.ReadFloat();
        sDropInitDurability = reader.ReadString();
        iHP = reader.ReadInt();
        iEffectID = reader.ReadInt();
        sAttribute = reader.ReadString();
        sBodyMaskPath = reader.ReadString();
        sEquipSoundPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iEquipID);
        writer.WriteInt(iEquipPos);
        writer.WriteString(sEquipModelPath);
        writer.WriteInt(iRoleType);
        writer.WriteInt(iDurability);
        writer.WriteFloat(fDefenseTimesPerDurability);
        writer.WriteInt(iArmor);
        writer.WriteFloat(fMoveSpeed);
        writer.WriteString(sDropInitDurability);
        writer.WriteInt(iHP);
        writer.WriteInt(iEffectID);
        writer.WriteString(sAttribute);
        writer.WriteString(sBodyMaskPath);
        writer.WriteString(sEquipSoundPath);
    }
}
