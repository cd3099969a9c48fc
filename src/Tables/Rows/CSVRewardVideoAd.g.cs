// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A reward for watching an advert.</summary>
public sealed partial class CSVRewardVideoAd : ICSVTable
{
    public int iID;
    public int iType;
    public string sValue = "";

    public static List<CSVRewardVideoAd> DataList => TableSet.Current.CSVRewardVideoAd;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iType = reader.ReadInt();
        sValue = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iType);
        writer.WriteString(sValue);
    }
}
