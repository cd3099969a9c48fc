// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A step of the gift for the first purchase.</summary>
public sealed partial class CSVRechargeGift : ICSVTable
{
    public int iID;
    public string sName = "";
    public int iNeedCost;
    public int iNeedCostGoogle;
    public string sValueDesc = "";
    public string sPackItem1 = "";
    public string sPackItemUI1 = "";
    public string sIconPath1 = "";
    public string sPackItem2 = "";
    public string sPackItemUI2 = "";
    public string sIconPath2 = "";
    public string sPackItem3 = "";
    public string sPackItemUI3 = "";
    public string sIconPath3 = "";
    public string sGiftDesc = "";
    public int iIsShowNum;

    public static List<CSVRechargeGift> DataList => TableSet.Current.CSVRechargeGift;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sName = reader.ReadString();
        iNeedCost = reader.ReadInt();
        iNeedCostGoogle = reader.ReadInt();
        sValueDesc = reader.ReadString();
        sPackItem1 = reader.ReadString();
        sPackItemUI1 = reader.ReadString();
        sIconPath1 = reader.ReadString();
        sPackItem2 = reader.ReadString();
        sPackItemUI2 = reader.ReadString();
        sIconPath2 = reader.ReadString();
        sPackItem3 = reader.ReadString();
        sPackItemUI3 = reader.ReadString();
        sIconPath3 = reader.ReadString();
        sGiftDesc = reader.ReadString();
        iIsShowNum = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sName);
        writer.WriteInt(iNeedCost);
        writer.WriteInt(iNeedCostGoogle);
        writer.WriteString(sValueDesc);
        writer.WriteString(sPackItem1);
        writer.WriteString(sPackItemUI1);
        writer.WriteString(sIconPath1);
        writer.WriteString(sPackItem2);
        writer.WriteString(sPackItemUI2);
        writer.WriteString(sIconPath2);
        writer.WriteString(sPackItem3);
        writer.WriteString(sPackItemUI3);
        writer.WriteString(sIconPath3);
        writer.WriteString(sGiftDesc);
        writer.WriteInt(iIsShowNum);
    }
}
