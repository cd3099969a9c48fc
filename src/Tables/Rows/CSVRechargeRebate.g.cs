// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A reward for purchases during an activity.</summary>
public sealed partial class CSVRechargeRebate : ICSVTable
{
    public int iID;
    public int iGroupId;
    public string sPackItemUI = "";
    public int iNeedCost;
    public int iNeedCostGoogle;
    public string sActDuration = "";

    public static List<CSVRechargeRebate> DataList => TableSet.Current.CSVRechargeRebate;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iGroupId = reader.ReadInt();
        sPackItemUI = reader.ReadString();
        iNeedCost = reader.ReadInt();
        iNeedCostGoogle = reader.ReadInt();
        sActDuration = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iGroupId);
        writer.WriteString(sPackItemUI);
        writer.WriteInt(iNeedCost);
        writer.WriteInt(iNeedCostGoogle);
        writer.WriteString(sActDuration);
    }
}
