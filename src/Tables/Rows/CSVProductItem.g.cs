// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>What a machine of the home yields.</summary>
public sealed partial class CSVProductItem : ICSVTable
{
    public int iProductID;
    public string sItemModelPath = "";
    public int iProductType;
    public List<int> iListProductItemIDs = [];
    public List<int> iListProductItemCounts = [];
    public int iProductRate;
    public int iProductCount;

    public static List<CSVProductItem> DataList => TableSet.Current.CSVProductItem;

    public override void Deserialize(CSVReader reader)
    {
        iProductID = reader.ReadInt();
        sItemModelPath = reader.ReadString();
        iProductType = reader.ReadInt();
        iListProductItemIDs = reader.ReadIntList();
        iListProductItemCounts = reader.ReadIntList();
        iProductRate = reader.ReadInt();
        iProductCount = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iProductID);
        writer.WriteString(sItemModelPath);
        writer.WriteInt(iProductType);
        writer.WriteIntList(iListProductItemIDs);
        writer.WriteIntList(iListProductItemCounts);
        writer.WriteInt(iProductRate);
        writer.WriteInt(iProductCount);
    }
}
