// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>What a friendly survivor does on a map when a guide step starts or ends.</summary>
public sealed partial class CSVActorEvent : ICSVTable
{
    public int iID;
    public int iMapID;
    public int iTriggerType;
    public int iTriggerParameter;
    public int iNPCID;
    public int iAction;
    public string sActionParam = "";
    public string sSpeakLine = "";

    public static List<CSVActorEvent> DataList => TableSet.Current.CSVActorEvent;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iMapID = reader.ReadInt();
        iTriggerType = reader.ReadInt();
        iTriggerParameter = reader.ReadInt();
        iNPCID = reader.ReadInt();
        iAction = reader.ReadInt();
        sActionParam = reader.ReadString();
        sSpeakLine = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iMapID);
        writer.WriteInt(iTriggerType);
        writer.WriteInt(iTriggerParameter);
        writer.WriteInt(iNPCID);
        writer.WriteInt(iAction);
        writer.WriteString(sActionParam);
        writer.WriteString(sSpeakLine);
    }
}
