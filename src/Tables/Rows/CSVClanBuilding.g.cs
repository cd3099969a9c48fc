// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One level of a clan building.</summary>
public sealed partial class CSVClanBuilding : ICSVTable
{
    public int iClanBuidingID;
    public string sName = "";
    public int iFuncID;
    public int iFuncLv;
    public string sFuncParam = "";
    public string sUpgradeItems = "";
    public string sRepairItems = "";
    public int iMaxNum;
    public int iHP;
    public string sIconPath = "";
    public string sModelPath = "";
    public string sModelAnchor = "";
    public string sActivityCfg = "";
    public int iActicityConMax;
    public int iDonationMax;
    public float fClanMonsterDam2Con;

    public static List<CSVClanBuilding> DataList => TableSet.Current.CSVClanBuilding;

    public override void Deserialize(CSVReader reader)
    {
        iClanBuidingID = reader.ReadInt();
        sName = reader.ReadString();
        iFuncID = reader.ReadInt();
        iFuncLv = reader.ReadInt();
        sFuncParam = reader.ReadString();
        sUpgradeItems = reader.ReadString();
        sRepairItems = reader.ReadString();
        iMaxNum = reader.ReadInt();
        iHP = reader.ReadInt();
        sIconPath = reader.ReadString();
        sModelPath = reader.ReadString();
        sModelAnchor = reader.ReadString();
        sActivityCfg = reader.ReadString();
        iActicityConMax = reader.ReadInt();
        iDonationMax = reader.ReadInt();
        fClanMonsterDam2Con = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iClanBuidingID);
        writer.WriteString(sName);
        writer.WriteInt(iFuncID);
        writer.WriteInt(iFuncLv);
        writer.WriteString(sFuncParam);
        writer.WriteString(sUpgradeItems);
        writer.WriteString(sRepairItems);
        writer.WriteInt(iMaxNum);
        writer.WriteInt(iHP);
        writer.WriteString(sIconPath);
        writer.WriteString(sModelPath);
        writer.WriteString(sModelAnchor);
        writer.WriteString(sActivityCfg);
        writer.WriteInt(iActicityConMax);
        writer.WriteInt(iDonationMax);
        writer.WriteFloat(fClanMonsterDam2Con);
    }
}
