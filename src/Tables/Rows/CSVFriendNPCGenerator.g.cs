// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A friendly survivor out on a map.</summary>
public sealed partial class CSVFriendNPCGenerator : ICSVTable
{
    public int iID;
    public float fActiveRange;
    public string sSpeakLine1 = "";
    public string sSpeakLine2 = "";
    public string sSpeakLine3 = "";
    public string sSpeakLine4 = "";
    public string sSpeakLine5 = "";
    public string sRandItems = "";
    public string sCertainItem = "";
    public string sNpcLogo = "";
    public int iBoxId;

    public static List<CSVFriendNPCGenerator> DataList => TableSet.Current.CSVFriendNPCGenerator;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        fActiveRange = reader.ReadFloat();
        sSpeakLine1 = reader.ReadString();
        sSpeakLine2 = reader.ReadString();
        sSpeakLine3 = reader.ReadString();
        sSpeakLine4 = reader.ReadString();
        sSpeakLine5 = reader.ReadString();
        sRandItems = reader.ReadString();
        sCertainItem = reader.ReadString();
        sNpcLogo = reader.ReadString();
        iBoxId = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteFloat(fActiveRange);
        writer.WriteString(sSpeakLine1);
        writer.WriteString(sSpeakLine2);
        writer.WriteString(sSpeakLine3);
        writer.WriteString(sSpeakLine4);
        writer.WriteString(sSpeakLine5);
        writer.WriteString(sRandItems);
        writer.WriteString(sCertainItem);
        writer.WriteString(sNpcLogo);
        writer.WriteInt(iBoxId);
    }
}
