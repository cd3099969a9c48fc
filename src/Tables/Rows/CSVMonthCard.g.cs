// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A card that pays every day for a month.</summary>
public sealed partial class CSVMonthCard : ICSVTable
{
    public int iID;
    public string sPackItem = "";
    public string sGoldDesc = "";
    public string sPowerDesc = "";
    public int iPrice;
    public int iGooglePrice;
    public int iDisplayPrice;
    public int iDiscount;
    public int iContinueTime;
    public string sProductID = "";
    public string sName = "";
    public string sGiftDesc = "";

    public static List<CSVMonthCard> DataList => TableSet.Current.CSVMonthCard;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sPackItem = reader.ReadString();
        sGoldDesc = reader.ReadString();
        sPowerDesc = reader.ReadString();
        iPrice = reader.ReadInt();
        iGooglePrice = reader.ReadInt();
        iDisplayPrice = reader.ReadInt();
        iDiscount = reader.ReadInt();
        iContinueTime = reader.ReadInt();
        sProductID = reader.ReadString();
        sName = reader.ReadString();
        sGiftDesc = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sPackItem);
        writer.WriteString(sGoldDesc);
        writer.WriteString(sPowerDesc);
        writer.WriteInt(iPrice);
        writer.WriteInt(iGooglePrice);
        writer.WriteInt(iDisplayPrice);
        writer.WriteInt(iDiscount);
        writer.WriteInt(iContinueTime);
        writer.WriteString(sProductID);
        writer.WriteString(sName);
        writer.WriteString(sGiftDesc);
    }
}
