// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The model of a character, with its bones and sizes.</summary>
public sealed partial class CSVModelConfig : ICSVTable
{
    public int iConfigID;
    public string sModelPath = "";
    public List<string> sListZombieRandomTexture = [];
    public string sCorpsePath = "";
    public string sAnimPath = "";
    public int iAnimConfigID;
    public float fScale;
    public string sCenterBone = "";
    public float[] fArrCollider = [];
    public float[] fArrColliderOffset = [];
    public float[] fArrDropOffset = [];
    public float fYoffset;
    public string sLegPath = "";
    public string sFeetPath = "";
    public string sClothe = "";
    public string sWeaponBone = "";
    public string sAvtar = "";
    public string sControllerPath = "";
    public string sServerCollider = "";

    public static List<CSVModelConfig> DataList => TableSet.Current.CSVModelConfig;

    public override void Deserialize(CSVReader reader)
    {
        iConfigID = reader.ReadInt();
        sModelPath = reader.ReadString();
        sListZombieRandomTexture = reader.ReadStringList();
        sCorpsePath = reader.ReadString();
        sAnimPath = reader.ReadString();
        iAnimConfigID = reader.ReadInt();
        fScale = reader.ReadFloat();
        sCenterBone = reader.ReadString();
        fArrCollider = reader.ReadFloatArray();
        fArrColliderOffset = reader.ReadFloatArray();
        fArrDropOffset = reader.ReadFloatArray();
        fYoffset = reader.ReadFloat();
        sLegPath = reader.ReadString();
        sFeetPath = reader.ReadString();
        sClothe = reader.ReadString();
        sWeaponBone = reader.ReadString();
        sAvtar = reader.ReadString();
        sControllerPath = reader.ReadString();
        sServerCollider = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iConfigID);
        writer.WriteString(sModelPath);
        writer.WriteStringList(sListZombieRandomTexture);
        writer.WriteString(sCorpsePath);
        writer.WriteString(sAnimPath);
        writer.WriteInt(iAnimConfigID);
        writer.WriteFloat(fScale);
        writer.WriteString(sCenterBone);
        writer.WriteFloatArray(fArrCollider);
        writer.WriteFloatArray(fArrColliderOffset);
        writer.WriteFloatArray(fArrDropOffset);
        writer.WriteFloat(fYoffset);
        writer.WriteString(sLegPath);
        writer.WriteString(sFeetPath);
        writer.WriteString(sClothe);
        writer.WriteString(sWeaponBone);
        writer.WriteString(sAvtar);
        writer.WriteString(sControllerPath);
        writer.WriteString(sServerCollider);
    }
}
