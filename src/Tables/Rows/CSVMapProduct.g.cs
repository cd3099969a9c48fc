// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A product that a map is known for.</summary>
public sealed partial class CSVMapProduct : ICSVTable
{
    public int iProductDescID;
    public string sProductName = "";
    public string sIconPath = "";

    public static List<CSVMapProduct> DataList => TableSet.Current.CSVMapProduct;

    public override void Deserialize(CSVReader reader)
    {
        iProductDescID = reader.ReadInt();
        sProductName = reader.ReadString();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iProductDescID);
        writer.WriteString(sProductName);
        writer.WriteString(sIconPath);
    }
}
