// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A place for a vehicle at home.</summary>
public sealed partial class CSVGarage : ICSVTable
{
    public int iID;
    public int iIsInitUnlock;
    public int iUnlockGold;

    public static List<CSVGarage> DataList => TableSet.Current.CSVGarage;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iIsInitUnlock = reader.ReadInt();
        iUnlockGold = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iIsInitUnlock);
        writer.WriteInt(iUnlockGold);
    }
}
