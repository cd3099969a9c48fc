// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A window of a guide that explains something.</summary>
public sealed partial class CSVUIGuideDesc : ICSVTable
{
    public int iDescID;
    public string sGuideDesc = "";
    public string sIconPath = "";
    public int iShowArrow;
    public float[] fArrArrowPos = [];
    public float[] fArrArrowPosPad = [];
    public float[] fArrWindowSize = [];
    public float[] fArrWindowSizePad = [];
    public int iShowFocus;
    public float[] fArrFocusSize = [];
    public float[] fArrFocusSizePad = [];

    public static List<CSVUIGuideDesc> DataList => TableSet.Current.CSVUIGuideDesc;

    public override void Deserialize(CSVReader reader)
    {
        iDescID = reader.ReadInt();
        sGuideDesc = reader.ReadString();
        sIconPath = reader.ReadString();
        iShowArrow = reader.ReadInt();
        fArrArrowPos = reader.ReadFloatArray();
        fArrArrowPosPad = reader.ReadFloatArray();
        fArrWindowSize = reader.ReadFloatArray();
        fArrWindowSizePad = reader.ReadFloatArray();
        iShowFocus = reader.ReadInt();
        fArrFocusSize = reader.ReadFloatArray();
        fArrFocusSizePad = reader.ReadFloatArray();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iDescID);
        writer.WriteString(sGuideDesc);
        writer.WriteString(sIconPath);
        writer.WriteInt(iShowArrow);
        writer.WriteFloatArray(fArrArrowPos);
        writer.WriteFloatArray(fArrArrowPosPad);
        writer.WriteFloatArray(fArrWindowSize);
        writer.WriteFloatArray(fArrWindowSizePad);
        writer.WriteInt(iShowFocus);
        writer.WriteFloatArray(fArrFocusSize);
        writer.WriteFloatArray(fArrFocusSizePad);
    }
}
