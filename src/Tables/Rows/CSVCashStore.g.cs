// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A pack of the cash store.</summary>
public sealed partial class CSVCashStore : ICSVTable
{
    public int iGiftPackID;
    public string sName = "";
    public int iSellable;
    public int iPayType;
    public int iLimitType;
    public int iLimitParameter;
    public string sPackItem = "";
    public int iGmoney;
    public int iGooglePrice;
    public int iPrice;
    public string sPackItemUI = "";
    public int iDisplayPrice;
    public int iDiscount;
    public int iTab;
    public string sIconPath = "";
    public string sProductID = "";
    public string sGiftDescription = "";
    public int iRoleType;
    public string sActDuration = "";
    public int iTag;
    public int iDistribution;

    public static List<CSVCashStore> DataList => TableSet.Current.CSVCashStore;

    public override void Deserialize(CSVReader reader)
    {
        iGiftPackID = reader.ReadInt();
        sName = reader.ReadString();
        iSellable = reader.ReadInt();
        iPayType = reader.ReadInt();
        iLimitType = reader.ReadInt();
        iLimitParameter = reader.ReadInt();
        sPackItem = reader.ReadString();
        iGmoney = reader.ReadInt();
        iGooglePrice = reader.ReadInt();
        iPrice = reader.ReadInt();
        sPackItemUI = reader.ReadString();
        iDisplayPrice = reader.ReadInt();
        iDiscount = reader.ReadInt();
        iTab = reader.ReadInt();
        sIconPath = reader.ReadString();
        sProductID = reader.ReadString();
        sGiftDescription = reader.ReadString();
        iRoleType = reader.ReadInt();
        sActDuration = reader.ReadString();
        iTag = reader.ReadInt();
        iDistribution = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iGiftPackID);
        writer.WriteString(sName);
        writer.WriteInt(iSellable);
        writer.WriteInt(iPayType);
        writer.WriteInt(iLimitType);
        writer.WriteInt(iLimitParameter);
        writer.WriteString(sPackItem);
        writer.WriteInt(iGmoney);
        writer.WriteInt(iGooglePrice);
        writer.WriteInt(iPrice);
        writer.WriteString(sPackItemUI);
        writer.WriteInt(iDisplayPrice);
        writer.WriteInt(iDiscount);
        writer.WriteInt(iTab);
        writer.WriteString(sIconPath);
        writer.WriteString(sProductID);
        writer.WriteString(sGiftDescription);
        writer.WriteInt(iRoleType);
        writer.WriteString(sActDuration);
        writer.WriteInt(iTag);
        writer.WriteInt(iDistribution);
    }
}
