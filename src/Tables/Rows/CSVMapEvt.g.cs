// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An event that may happen on a map.</summary>
public sealed partial class CSVMapEvt : ICSVTable
{
    public int iMapEvtID;
    public int iEndType;
    public string sRewardItemId = "";

    public static List<CSVMapEvt> DataList => TableSet.Current.CSVMapEvt;

    public override void Deserialize(CSVReader reader)
    {
        iMapEvtID = reader.ReadInt();
        iEndType = reader.ReadInt();
        sRewardItemId = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iMapEvtID);
        writer.WriteInt(iEndType);
        writer.WriteString(sRewardItemId);
    }
}
