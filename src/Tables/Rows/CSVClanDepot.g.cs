// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An item that the clan depot takes.</summary>
public sealed partial class CSVClanDepot : ICSVTable
{
    public int iItemID;
    public int iContribution;
    public int iClanContributeLimit;

    public static List<CSVClanDepot> DataList => TableSet.Current.CSVClanDepot;

    public override void Deserialize(CSVReader reader)
    {
        iItemID = reader.ReadInt();
        iContribution = reader.ReadInt();
        iClanContributeLimit = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iItemID);
        writer.WriteInt(iContribution);
        writer.WriteInt(iClanContributeLimit);
    }
}
