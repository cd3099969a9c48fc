// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A weapon given away at a festival.</summary>
public sealed partial class CSVFestivalWeapon : ICSVTable
{
    public int iID;
    public string sTimes = "";
    public string sDesc = "";
    public int iGiftId;
    public string sPicPath = "";

    public static List<CSVFestivalWeapon> DataList => TableSet.Current.CSVFestivalWeapon;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sTimes = reader.ReadString();
        sDesc = reader.ReadString();
        iGiftId = reader.ReadInt();
        sPicPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sTimes);
        writer.WriteString(sDesc);
        writer.WriteInt(iGiftId);
        writer.WriteString(sPicPath);
    }
}
