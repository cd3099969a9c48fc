// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One day of a festival's sign-in.</summary>
public sealed partial class CSVFestivalSignIn : ICSVTable
{
    public int iID;
    public int iGroup;
    public string sTimeRange = "";
    public int iDaysIndex;
    public string sDaysDesc = "";
    public string sPackItemUI = "";
    public string sTime = "";
    public string sDesc = "";

    public static List<CSVFestivalSignIn> DataList => TableSet.Current.CSVFestivalSignIn;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iGroup = reader.ReadInt();
        sTimeRange = reader.ReadString();
        iDaysIndex = reader.ReadInt();
        sDaysDesc = reader.ReadString();
        sPackItemUI = reader.ReadString();
        sTime = reader.ReadString();
        sDesc = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iGroup);
        writer.WriteString(sTimeRange);
        writer.WriteInt(iDaysIndex);
        writer.WriteString(sDaysDesc);
        writer.WriteString(sPackItemUI);
        writer.WriteString(sTime);
        writer.WriteString(sDesc);
    }
}
