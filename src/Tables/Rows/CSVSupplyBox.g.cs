// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A supply box of the depot.</summary>
public sealed partial class CSVSupplyBox : ICSVTable
{
    public int iSupplyBoxID;
    public string sName = "";
    public int iWaitTime;
    public int iOpenMoney;
    public string sRandItemsA = "";
    public int iCountA;
    public string sRandItemsB = "";
    public int iCountB;
    public string sRandItemsC = "";
    public int iCountC;
    public string sIconPath = "";
    public string sDesc = "";

    public static List<CSVSupplyBox> DataList => TableSet.Current.CSVSupplyBox;

    public override void Deserialize(CSVReader reader)
    {
        iSupplyBoxID = reader.ReadInt();
        sName = reader.ReadString();
        iWaitTime = reader.ReadInt();
        iOpenMoney = reader.ReadInt();
        sRandItemsA = reader.ReadString();
        iCountA = reader.ReadInt();
        sRandItemsB = reader.ReadString();
        iCountB = reader.ReadInt();
        sRandItemsC = reader.ReadString();
        iCountC = reader.ReadInt();
        sIconPath = reader.ReadString();
        sDesc = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iSupplyBoxID);
        writer.WriteString(sName);
        writer.WriteInt(iWaitTime);
        writer.WriteInt(iOpenMoney);
        writer.WriteString(sRandItemsA);
        writer.WriteInt(iCountA);
        writer.WriteString(sRandItemsB);
        writer.WriteInt(iCountB);
        writer.WriteString(sRandItemsC);
        writer.WriteInt(iCountC);
        writer.WriteString(sIconPath);
        writer.WriteString(sDesc);
    }
}
