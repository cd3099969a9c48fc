// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A dog house and the dog that lives in it.</summary>
public sealed partial class CSVDogHouse : ICSVTable
{
    public int iBuildID;
    public int iMaxLife;
    public int iMaxHunger;
    public int iConsumeHunger;
    public string sProductItemIDs = "";
    public int iExtraSkillId;
    public int iSkillTime;
    public int iSkillSlowRec;
    public int iSkillFastRec;
    public int iHunterBagNum;
    public int iProductTime;
    public string sRecycleItemType = "";
    public int iMonsterID;
    public int iItemID;
    public string sSkillIconInMap = "";
    public string sBagRely = "";
    public float[] fArrRotation = [];
    public float[] fArrOffset = [];
    public float[] fArrOffset2 = [];
    public float[] fArrUiRotation = [];
    public float[] fArrUiOffset = [];
    public float[] fArrSceneOffset = [];
    public string sCatchBag = "";
    public string sSkillInactive = "";
    public string sSkillActive = "";
    public string sDogClass = "";
    public string sSkillDes = "";
    public int iLuxury;

    public static List<CSVDogHouse> DataList => TableSet.Current.CSVDogHouse;

    public override void Deserialize(CSVReader reader)
    {
        iBuildID = reader.ReadInt();
        iMaxLife = reader.ReadInt();
        iMaxHunger = reader.ReadInt();
        iConsumeHunger = reader.ReadInt();
        sProductItemIDs = reader.ReadString();
        iExtraSkillId = reader.ReadInt();
        iSkillTime = reader.ReadInt();
        iSkillSlowRec = reader.ReadInt();
        iSkillFastRec = reader.ReadInt();
        iHunterBagNum = reader.ReadInt();
        iProductTime = reader.ReadInt();
        sRecycleItemType = reader.ReadString();
        iMonsterID = reader.ReadInt();
        iItemID = reader.ReadInt();
        sSkillIconInMap = reader.ReadString();
        sBagRely = reader.ReadString();
        fArrRotation = reader.ReadFloatArray();
        fArrOffset = reader.ReadFloatArray();
        fArrOffset2 = reader.ReadFloatArray();
        fArrUiRotation = reader.ReadFloatArray();
        fArrUiOffset = reader.ReadFloatArray();
        fArrSceneOffset = reader.ReadFloatArray();
        sCatchBag = reader.ReadString();
        sSkillInactive = reader.ReadString();
        sSkillActive = reader.ReadString();
        sDogClass = reader.ReadString();
        sSkillDes = reader.ReadString();
        iLuxury = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBuildID);
        writer.WriteInt(iMaxLife);
        writer.WriteInt(iMaxHunger);
        writer.WriteInt(iConsumeHunger);
        writer.WriteString(sProductItemIDs);
        writer.WriteInt(iExtraSkillId);
        writer.WriteInt(iSkillTime);
        writer.WriteInt(iSkillSlowRec);
        writer.WriteInt(iSkillFastRec);
        writer.WriteInt(iHunterBagNum);
        writer.WriteInt(iProductTime);
        writer.WriteString(sRecycleItemType);
        writer.WriteInt(iMonsterID);
        writer.WriteInt(iItemID);
        writer.WriteString(sSkillIconInMap);
        writer.WriteString(sBagRely);
        writer.WriteFloatArray(fArrRotation);
        writer.WriteFloatArray(fArrOffset);
        writer.WriteFloatArray(fArrOffset2);
        writer.WriteFloatArray(fArrUiRotation);
        writer.WriteFloatArray(fArrUiOffset);
        writer.WriteFloatArray(fArrSceneOffset);
        writer.WriteString(sCatchBag);
        writer.WriteString(sSkillInactive);
        writer.WriteString(sSkillActive);
        writer.WriteString(sDogClass);
        writer.WriteString(sSkillDes);
        writer.WriteInt(iLuxury);
    }
}
