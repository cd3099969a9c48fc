// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>What shows while a buff lasts.</summary>
public sealed partial class CSVBuff : ICSVTable
{
    public int iBuffID;
    public int iDurationEffectID;
    public int iActiveEffectID;
    public string sIconPath = "";

    public static List<CSVBuff> DataList => TableSet.Current.CSVBuff;

    public override void Deserialize(CSVReader reader)
    {
        iBuffID = reader.ReadInt();
        iDurationEffectID = reader.ReadInt();
        iActiveEffectID = reader.ReadInt();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBuffID);
        writer.WriteInt(iDurationEffectID);
        writer.WriteInt(iActiveEffectID);
        writer.WriteString(sIconPath);
    }
}
