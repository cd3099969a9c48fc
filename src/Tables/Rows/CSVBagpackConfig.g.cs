// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>How a backpack hangs on one kind of character.</summary>
public sealed partial class CSVBagpackConfig : ICSVTable
{
    public int iBagpackCfgID;
    public int iRoleType;
    public string sModelPath = "";
    public string sBindBone = "";
    public float[] fArrRotation = [];
    public float[] fArrOffset = [];
    public float[] fArrBagRotation = [];
    public float[] fArrBagOffset = [];

    public static List<CSVBagpackConfig> DataList => TableSet.Current.CSVBagpackConfig;

    public override void Deserialize(CSVReader reader)
    {
        iBagpackCfgID = reader.ReadInt();
        iRoleType = reader.ReadInt();
        sModelPath = reader.ReadString();
        sBindBone = reader.ReadString();
        fArrRotation = reader.ReadFloatArray();
        fArrOffset = reader.ReadFloatArray();
        fArrBagRotation = reader.ReadFloatArray();
        fArrBagOffset = reader.ReadFloatArray();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBagpackCfgID);
        writer.WriteInt(iRoleType);
        writer.WriteString(sModelPath);
        writer.WriteString(sBindBone);
        writer.WriteFloatArray(fArrRotation);
        writer.WriteFloatArray(fArrOffset);
        writer.WriteFloatArray(fArrBagRotation);
        writer.WriteFloatArray(fArrBagOffset);
    }
}
