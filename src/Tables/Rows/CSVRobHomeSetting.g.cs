// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A map on which a home can be raided.</summary>
public sealed partial class CSVRobHomeSetting : ICSVTable
{
    public int iMapID;
    public int iRevenge;
    public int iTurePlayer;
    public string sLuxuryRange = "";
    public int iRefreshCD;
    public int iInstantRefreshCost;
    public string sProtectTime = "";
    public string sRuinModelPath = "";

    public static List<CSVRobHomeSetting> DataList => TableSet.Current.CSVRobHomeSetting;

    public override void Deserialize(CSVReader reader)
    {
        iMapID = reader.ReadInt();
        iRevenge = reader.ReadInt();
        iTurePlayer = reader.ReadInt();
        sLuxuryRange = reader.ReadString();
        iRefreshCD = reader.ReadInt();
        iInstantRefreshCost = reader.ReadInt();
        sProtectTime = reader.ReadString();
        sRuinModelPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iMapID);
        writer.WriteInt(iRevenge);
        writer.WriteInt(iTurePlayer);
        writer.WriteString(sLuxuryRange);
        writer.WriteInt(iRefreshCD);
        writer.WriteInt(iInstantRefreshCost);
        writer.WriteString(sProtectTime);
        writer.WriteString(sRuinModelPath);
    }
}
