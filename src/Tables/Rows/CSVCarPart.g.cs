// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A part that can be fitted to a vehicle.</summary>
public sealed partial class CSVCarPart : ICSVTable
{
    public int iID;
    public int iAccType;
    public string sAccName = "";
    public string sDes = "";
    public string sAccModelPath = "";
    public float fAccLife;
    public float fAccDef;
    public float fAccWeight;
    public float fAccPower;
    public float fEngFuelCons;
    public int iIncVehicleSpace;
    public float fCollDamRed;
    public float fCollBaseDam;
    public string sSpecFunc = "";
    public int iMultiPartType;
    public int iMaxSameMultiPart;
    public string sAccCraftMat = "";
    public int iDurab;
    public int iAtkSkill;
    public int iDefaultAtkPower;
    public float fAutoAtkSpd;
    public float fAmmoCons;

    public static List<CSVCarPart> DataList => TableSet.Current.CSVCarPart;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iAccType = reader.ReadInt();
        sAccName = reader.ReadString();
        sDes = reader.ReadString();
        sAccModelPath = reader.ReadString();
        fAccLife = reader.ReadFloat();
        fAccDef = reader.ReadFloat();
        fAccWeight = reader.ReadFloat();
        fAccPower = reader.ReadFloat();
        fEngFuelCons = reader.ReadFloat();
        iIncVehicleSpace = reader.ReadInt();
        fCollDamRed = reader.ReadFloat();
        fCollBaseDam = reader.ReadFloat();
        sSpecFunc = reader.ReadString();
        iMultiPartType = reader.ReadInt();
        iMaxSameMultiPart = reader.ReadInt();
        sAccCraftMat = reader.ReadString();
        iDurab = reader.ReadInt();
        iAtkSkill = reader.ReadInt();
        iDefaultAtkPower = reader.ReadInt();
        fAutoAtkSpd = reader.ReadFloat();
        fAmmoCons = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iAccType);
        writer.WriteString(sAccName);
        writer.WriteString(sDes);
        writer.WriteString(sAccModelPath);
        writer.WriteFloat(fAccLife);
        writer.WriteFloat(fAccDef);
        writer.WriteFloat(fAccWeight);
        writer.WriteFloat(fAccPower);
        writer.WriteFloat(fEngFuelCons);
        writer.WriteInt(iIncVehicleSpace);
        writer.WriteFloat(fCollDamRed);
        writer.WriteFloat(fCollBaseDam);
        writer.WriteString(sSpecFunc);
        writer.WriteInt(iMultiPartType);
        writer.WriteInt(iMaxSameMultiPart);
        writer.WriteString(sAccCraftMat);
        writer.WriteInt(iDurab);
        writer.WriteInt(iAtkSkill);
        writer.WriteInt(iDefaultAtkPower);
        writer.WriteFloat(fAutoAtkSpd);
        writer.WriteFloat(fAmmoCons);
    }
}
