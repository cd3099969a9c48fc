// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A place in the hero team.</summary>
public sealed partial class CSVHeroTeamPosUnlock : ICSVTable
{
    public int iID;
    public int iUnlockLV;

    public static List<CSVHeroTeamPosUnlock> DataList => TableSet.Current.CSVHeroTeamPosUnlock;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iUnlockLV = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iUnlockLV);
    }
}
