// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A hair colour.</summary>
public sealed partial class CSVHairColor : ICSVTable
{
    public int iHairColorID;
    public float[] fArrHairColorValue = [];
    public string sIconPath = "";

    public static List<CSVHairColor> DataList => TableSet.Current.CSVHairColor;

    public override void Deserialize(CSVReader reader)
    {
        iHairColorID = reader.ReadInt();
        fArrHairColorValue = reader.ReadFloatArray();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iHairColorID);
        writer.WriteFloatArray(fArrHairColorValue);
        writer.WriteString(sIconPath);
    }
}
