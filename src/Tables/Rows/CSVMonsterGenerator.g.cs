// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A kind of monster or other person.</summary>
public sealed partial class CSVMonsterGenerator : ICSVTable
{
    public int iID;
    public string sName = "";
    public int iMaxHP;
    public int iAttack;
    public int iDefense;
    public float fWalkSpeed;
    public float fChaseSpeed;
    public float fRotSpeed;
    public float fCollision;
    public int iMonsterAI;
    public int iAI2;
    public int iConfigID;
    public int iNPCWeapon;
    public List<int> iListNPCEquip = [];
    public int iAddExp;
    public List<int> iListDropId = [];
    public int iIsDropBox;
    public int iArrogance;
    public string sMiniMapIcon = "";
    public string sDeadMiniMapIcon = "";
    public int iRefreshTime;
    public List<int> iListClanDamage = [];
    public int iWeight;
    public string sAttribute = "";

    public static List<CSVMonsterGenerator> DataList => TableSet.Current.CSVMonsterGenerator;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sName = reader.ReadString();
        iMaxHP = reader.ReadInt();
        iAttack = reader.ReadInt();
        iDefense = reader.ReadInt();
        fWalkSpeed = reader.ReadFloat();
        fChaseSpeed = reader.ReadFloat();
        fRotSpeed = reader.ReadFloat();
        fCollision = reader.ReadFloat();
        iMonsterAI = reader.ReadInt();
        iAI2 = reader.ReadInt();
        iConfigID = reader.ReadInt();
        iNPCWeapon = reader.ReadInt();
        iListNPCEquip = reader.ReadIntList();
        iAddExp = reader.ReadInt();
        iListDropId = reader.ReadIntList();
        iIsDropBox = reader.ReadInt();
        iArrogance = reader.ReadInt();
        sMiniMapIcon = reader.ReadString();
        sDeadMiniMapIcon = reader.ReadString();
        iRefreshTime = reader.ReadInt();
        iListClanDamage = reader.ReadIntList();
        iWeight = reader.ReadInt();
        sAttribute = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sName);
        writer.WriteInt(iMaxHP);
        writer.WriteInt(iAttack);
        writer.WriteInt(iDefense);
        writer.WriteFloat(fWalkSpeed);
        writer.WriteFloat(fChaseSpeed);
        writer.WriteFloat(fRotSpeed);
        writer.WriteFloat(fCollision);
        writer.WriteInt(iMonsterAI);
        writer.WriteInt(iAI2);
        writer.WriteInt(iConfigID);
        writer.WriteInt(iNPCWeapon);
        writer.WriteIntList(iListNPCEquip);
        writer.WriteInt(iAddExp);
        writer.WriteIntList(iListDropId);
        writer.WriteInt(iIsDropBox);
        writer.WriteInt(iArrogance);
        writer.WriteString(sMiniMapIcon);
        writer.WriteString(sDeadMiniMapIcon);
        writer.WriteInt(iRefreshTime);
        writer.WriteIntList(iListClanDamage);
        writer.WriteInt(iWeight);
        writer.WriteString(sAttribute);
    }
}
