// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>Goods of the clan shop.</summary>
public sealed partial class CSVClanShop : ICSVTable
{
    public int iID;
    public int iItemID;
    public int iPrice;
    public int iNeedFunc;
    public int iNeedFuncLv;
    public int iMaxNum;

    public static List<CSVClanShop> DataList => TableSet.Current.CSVClanShop;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iItemID = reader.ReadInt();
        iPrice = reader.ReadInt();
        iNeedFunc = reader.ReadInt();
        iNeedFuncLv = reader.ReadInt();
        iMaxNum = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iItemID);
        writer.WriteInt(iPrice);
        writer.WriteInt(iNeedFunc);
        writer.WriteInt(iNeedFuncLv);
        writer.WriteInt(iMaxNum);
    }
}
