// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A player level.</summary>
public sealed partial class CSVLevel : ICSVTable
{
    public int iLevel;
    public long lExp;
    public int iPoint;

    public static List<CSVLevel> DataList => TableSet.Current.CSVLevel;

    public override void Deserialize(CSVReader reader)
    {
        iLevel = reader.ReadInt();
        lExp = reader.ReadLong();
        iPoint = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iLevel);
        writer.WriteLong(lExp);
        writer.WriteInt(iPoint);
    }
}
