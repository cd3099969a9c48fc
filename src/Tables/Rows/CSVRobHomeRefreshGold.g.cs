// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The price of another look for homes to raid.</summary>
public sealed partial class CSVRobHomeRefreshGold : ICSVTable
{
    public int iConfigID;
    public int iCostMoney;

    public static List<CSVRobHomeRefreshGold> DataList => TableSet.Current.CSVRobHomeRefreshGold;

    public override void Deserialize(CSVReader reader)
    {
        iConfigID = reader.ReadInt();
        iCostMoney = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iConfigID);
        writer.WriteInt(iCostMoney);
    }
}
