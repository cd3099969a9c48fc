// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>One day of the weekly sign-in.</summary>
public sealed partial class CSVWeekSignIn : ICSVTable
{
    public int iID;
    public int iDays;
    public int iItemId1;
    public int iItemNum1;
    public int iItemId2;
    public int iItemNum2;
    public int iItemId3;
    public int iItemNum3;
    public string sDaysDesc = "";

    public static List<CSVWeekSignIn> DataList => TableSet.Current.CSVWeekSignIn;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iDays = reader.ReadInt();
        iItemId1 = reader.ReadInt();
        iItemNum1 = reader.ReadInt();
        iItemId2 = reader.ReadInt();
        iItemNum2 = reader.ReadInt();
        iItemId3 = reader.ReadInt();
        iItemNum3 = reader.ReadInt();
        sDaysDesc = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iDays);
        writer.WriteInt(iItemId1);
        writer.WriteInt(iItemNum1);
        writer.WriteInt(iItemId2);
        writer.WriteInt(iItemNum2);
        writer.WriteInt(iItemId3);
        writer.WriteInt(iItemNum3);
        writer.WriteString(sDaysDesc);
    }
}
