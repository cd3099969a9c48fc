// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>Goods of the shop.</summary>
public sealed partial class CSVStoreGoods : ICSVTable
{
    public int iID;
    public int iItemType;
    public int iItemId;
    public string sItemName = "";
    public int iNum;
    public int iPrice;
    public int iLimitedType;
    public int iLimitedNum;
    public int iOnSale;
    public int iDisplaySort;
    public string sLevelCondition = "";
    public string sActDuration = "";

    public static List<CSVStoreGoods> DataList => TableSet.Current.CSVStoreGoods;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iItemType = reader.ReadInt();
        iItemId = reader.ReadInt();
        sItemName = reader.ReadString();
        iNum = reader.ReadInt();
        iPrice = reader.ReadInt();
        iLimitedType = reader.ReadInt();
        iLimitedNum = reader.ReadInt();
        iOnSale = reader.ReadInt();
        iDisplaySort = reader.ReadInt();
        sLevelCondition = reader.ReadString();
        sActDuration = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iItemType);
        writer.WriteInt(iItemId);
        writer.WriteString(sItemName);
        writer.WriteInt(iNum);
        writer.WriteInt(iPrice);
        writer.WriteInt(iLimitedType);
        writer.WriteInt(iLimitedNum);
        writer.WriteInt(iOnSale);
        writer.WriteInt(iDisplaySort);
        writer.WriteString(sLevelCondition);
        writer.WriteString(sActDuration);
    }
}
