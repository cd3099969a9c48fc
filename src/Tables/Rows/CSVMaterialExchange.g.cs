// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An exchange that a trader offers.</summary>
public sealed partial class CSVMaterialExchange : ICSVTable
{
    public int iFormulaID;
    public int iConfigID;
    public int iExchangeMax;
    public int iProductID;
    public int iProductCount;
    public int iMaterialID1;
    public int iMaterailCount1;
    public int iMaterialID2;
    public int iMaterailCount2;
    public int iMaterialID3;
    public int iMaterailCount3;

    public static List<CSVMaterialExchange> DataList => TableSet.Current.CSVMaterialExchange;

    public override void Deserialize(CSVReader reader)
    {
        iFormulaID = reader.ReadInt();
        iConfigID = reader.ReadInt();
        iExchangeMax = reader.ReadInt();
        iProductID = reader.ReadInt();
        iProductCount = reader.ReadInt();
        iMaterialID1 = reader.ReadInt();
        iMaterailCount1 = reader.ReadInt();
        iMaterialID2 = reader.ReadInt();
        iMaterailCount2 = reader.ReadInt();
        iMaterialID3 = reader.ReadInt();
        iMaterailCount3 = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iFormulaID);
        writer.WriteInt(iConfigID);
        writer.WriteInt(iExchangeMax);
        writer.WriteInt(iProductID);
        writer.WriteInt(iProductCount);
        writer.WriteInt(iMaterialID1);
        writer.WriteInt(iMaterailCount1);
        writer.WriteInt(iMaterialID2);
        writer.WriteInt(iMaterailCount2);
        writer.WriteInt(iMaterialID3);
        writer.WriteInt(iMaterailCount3);
    }
}
