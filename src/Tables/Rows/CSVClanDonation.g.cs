// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An item that members give to their clan.</summary>
public sealed partial class CSVClanDonation : ICSVTable
{
    public int iDonationID;
    public int iItemID;
    public int iItemNum;
    public int iContribution;

    public static List<CSVClanDonation> DataList => TableSet.Current.CSVClanDonation;

    public override void Deserialize(CSVReader reader)
    {
        iDonationID = reader.ReadInt();
        iItemID = reader.ReadInt();
        iItemNum = reader.ReadInt();
        iContribution = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iDonationID);
        writer.WriteInt(iItemID);
        writer.WriteInt(iItemNum);
        writer.WriteInt(iContribution);
    }
}
