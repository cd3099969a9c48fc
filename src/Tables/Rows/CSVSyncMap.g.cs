// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A map that players share, and when it is open.</summary>
public sealed partial class CSVSyncMap : ICSVTable
{
    public int iMapID;
    public int iStamina;
    public int iMapType;
    public string sGlobalMapIconPath = "";
    public string sWeek1 = "";
    public string sWeek2 = "";
    public string sWeek3 = "";
    public string sWeek4 = "";
    public string sWeek5 = "";
    public string sWeek6 = "";
    public string sWeek7 = "";

    public static List<CSVSyncMap> DataList => TableSet.Current.CSVSyncMap;

    public override void Deserialize(CSVReader reader)
    {
        iMapID = reader.ReadInt();
        iStamina = reader.ReadInt();
        iMapType = reader.ReadInt();
        sGlobalMapIconPath = reader.ReadString();
        sWeek1 = reader.ReadString();
        sWeek2 = reader.ReadString();
        sWeek3 = reader.ReadString();
        sWeek4 = reader.ReadString();
        sWeek5 = reader.ReadString();
        sWeek6 = reader.ReadString();
        sWeek7 = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iMapID);
        writer.WriteInt(iStamina);
        writer.WriteInt(iMapType);
        writer.WriteString(sGlobalMapIconPath);
        writer.WriteString(sWeek1);
        writer.WriteString(sWeek2);
        writer.WriteString(sWeek3);
        writer.WriteString(sWeek4);
        writer.WriteString(sWeek5);
        writer.WriteString(sWeek6);
        writer.WriteString(sWeek7);
    }
}
