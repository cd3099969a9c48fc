// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One day of the monthly sign-in.</summary>
public sealed partial class CSVMonthSignIn : ICSVTable
{
    public int iID;
    public int iDays;
    public int iItemId;
    public int iItemNum;
    public int iReplenishCost;

    public static List<CSVMonthSignIn> DataList => TableSet.Current.CSVMonthSignIn;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iDays = reader.ReadInt();
        iItemId = reader.ReadInt();
        iItemNum = reader.ReadInt();
        iReplenishCost = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iDays);
        writer.WriteInt(iItemId);
        writer.WriteInt(iItemNum);
        writer.WriteInt(iReplenishCost);
    }
}
