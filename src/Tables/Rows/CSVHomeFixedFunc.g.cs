// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>Something that the game itself places at home.</summary>
public sealed partial class CSVHomeFixedFunc : ICSVTable
{
    public int iConfigID;
    public int iType;
    public int iOpenLevel;
    public int iNPCID;
    public string sModelPath = "";
    public float[] fArrBornInfo = [];

    public static List<CSVHomeFixedFunc> DataList => TableSet.Current.CSVHomeFixedFunc;

    public override void Deserialize(CSVReader reader)
    {
        iConfigID = reader.ReadInt();
        iType = reader.ReadInt();
        iOpenLevel = reader.ReadInt();
        iNPCID = reader.ReadInt();
        sModelPath = reader.ReadString();
        fArrBornInfo = reader.ReadFloatArray();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iConfigID);
        writer.WriteInt(iType);
        writer.WriteInt(iOpenLevel);
        writer.WriteInt(iNPCID);
        writer.WriteString(sModelPath);
        writer.WriteFloatArray(fArrBornInfo);
    }
}
