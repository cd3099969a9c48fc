// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A place near the player where a hero can stand.</summary>
public sealed partial class CSVFollowPoint : ICSVTable
{
    public int iID;
    public string sFollowPointPos = "";

    public static List<CSVFollowPoint> DataList => TableSet.Current.CSVFollowPoint;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sFollowPointPos = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sFollowPointPos);
    }
}
