// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skin colour.</summary>
public sealed partial class CSVBodyColor : ICSVTable
{
    public int iBodyColorID;
    public float[] fArrBodyColorValue = [];
    public string sIconPath = "";

    public static List<CSVBodyColor> DataList => TableSet.Current.CSVBodyColor;

    public override void Deserialize(CSVReader reader)
    {
        iBodyColorID = reader.ReadInt();
        fArrBodyColorValue = reader.ReadFloatArray();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBodyColorID);
        writer.WriteFloatArray(fArrBodyColorValue);
        writer.WriteString(sIconPath);
    }
}
