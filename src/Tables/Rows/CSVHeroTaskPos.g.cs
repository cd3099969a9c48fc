// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A place for a hero who is out on an errand.</summary>
public sealed partial class CSVHeroTaskPos : ICSVTable
{
    public int iID;
    public int iInitUnlock;
    public int iUnlockGold;

    public static List<CSVHeroTaskPos> DataList => TableSet.Current.CSVHeroTaskPos;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iInitUnlock = reader.ReadInt();
        iUnlockGold = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iInitUnlock);
        writer.WriteInt(iUnlockGold);
    }
}
