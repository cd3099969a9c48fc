// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A backpack.</summary>
public sealed partial class CSVBagpack : ICSVTable
{
    public int iBagpackID;
    public int iAddGrid;
    public List<int> iListConfigID = [];

    public static List<CSVBagpack> DataList => TableSet.Current.CSVBagpack;

    public override void Deserialize(CSVReader reader)
    {
        iBagpackID = reader.ReadInt();
        iAddGrid = reader.ReadInt();
        iListConfigID = reader.ReadIntList();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBagpackID);
        writer.WriteInt(iAddGrid);
        writer.WriteIntList(iListConfigID);
    }
}
