// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>Something that is said or heard during a scene.</summary>
public sealed partial class CSVSceneEvent : ICSVTable
{
    public int iID;
    public int ieventType;
    public string sprotagonistHeadText = "";
    public string ssoundEffect = "";
    public string striggeredEventId = "";

    public static List<CSVSceneEvent> DataList => TableSet.Current.CSVSceneEvent;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        ieventType = reader.ReadInt();
        sprotagonistHeadText = reader.ReadString();
        ssoundEffect = reader.ReadString();
        striggeredEventId = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(ieventType);
        writer.WriteString(sprotagonistHeadText);
        writer.WriteString(ssoundEffect);
        writer.WriteString(striggeredEventId);
    }
}
