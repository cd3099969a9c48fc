// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A pack of gold for money.</summary>
public sealed partial class CSVRecharge : ICSVTable
{
    public int iRechargeID;
    public string sNmae = "";
    public string sDes = "";
    public string sGoldIcon = "";
    public int iGetGold;
    public int iAddGold;
    public int iPrice;
    public int iGooglePrice;
    public string sProductID = "";
    public int iPlatform;

    public static List<CSVRecharge> DataList => TableSet.Current.CSVRecharge;

    public override void Deserialize(CSVReader reader)
    {
        iRechargeID = reader.ReadInt();
        sNmae = reader.ReadString();
        sDes = reader.ReadString();
        sGoldIcon = reader.ReadString();
        iGetGold = reader.ReadInt();
        iAddGold = reader.ReadInt();
        iPrice = reader.ReadInt();
        iGooglePrice = reader.ReadInt();
        sProductID = reader.ReadString();
        iPlatform = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iRechargeID);
        writer.WriteString(sNmae);
        writer.WriteString(sDes);
        writer.WriteString(sGoldIcon);
        writer.WriteInt(iGetGold);
        writer.WriteInt(iAddGold);
        writer.WriteInt(iPrice);
        writer.WriteInt(iGooglePrice);
        writer.WriteString(sProductID);
        writer.WriteInt(iPlatform);
    }
}
