// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The reward for one of several days signed in without a gap.</summary>
public sealed partial class CSVChainSignInAward : ICSVTable
{
    public int iID;
    public int iDays;
    public int iItemId;
    public int iItemNum;

    public static List<CSVChainSignInAward> DataList => TableSet.Current.CSVChainSignInAward;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iDays = reader.ReadInt();
        iItemId = reader.ReadInt();
        iItemNum = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iDays);
        writer.WriteInt(iItemId);
        writer.WriteInt(iItemNum);
    }
}
