// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A clan activity and when it is open.</summary>
public sealed partial class CSVClanActivity : ICSVTable
{
    public int iActivityID;
    public string sActivityName = "";
    public int iOpenLv;
    public int iMapId;
    public string sWeek1 = "";
    public string sWeek2 = "";
    public string sWeek3 = "";
    public string sWeek4 = "";
    public string sWeek5 = "";
    public string sWeek6 = "";
    public string sWeek7 = "";
    public List<int> iListRewards = [];
    public string sIntroduction = "";
    public string sDesc = "";
    public string sIconPath = "";

    public static List<CSVClanActivity> DataList => TableSet.Current.CSVClanActivity;

    public override void Deserialize(CSVReader reader)
    {
        iActivityID = reader.ReadInt();
        sActivityName = reader.ReadString();
        iOpenLv = reader.ReadInt();
        iMapId = reader.ReadInt();
        sWeek1 = reader.ReadString();
        sWeek2 = reader.ReadString();
        sWeek3 = reader.ReadString();
        sWeek4 = reader.ReadString();
        sWeek5 = reader.ReadString();
        sWeek6 = reader.ReadString();
        sWeek7 = reader.ReadString();
        iListRewards = reader.ReadIntList();
        sIntroduction = reader.ReadString();
        sDesc = reader.ReadString();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iActivityID);
        writer.WriteString(sActivityName);
        writer.WriteInt(iOpenLv);
        writer.WriteInt(iMapId);
        writer.WriteString(sWeek1);
        writer.WriteString(sWeek2);
        writer.WriteString(sWeek3);
        writer.WriteString(sWeek4);
        writer.WriteString(sWeek5);
        writer.WriteString(sWeek6);
        writer.WriteString(sWeek7);
        writer.WriteIntList(iListRewards);
        writer.WriteString(sIntroduction);
        writer.WriteString(sDesc);
        writer.WriteString(sIconPath);
    }
}
