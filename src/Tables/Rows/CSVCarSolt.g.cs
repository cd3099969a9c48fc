// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A kind of slot of a vehicle.</summary>
public sealed partial class CSVCarSolt : ICSVTable
{
    public int iID;
    public string sSlotType = "";
    public int iAccType;
    public int iIsSlotSwitch;

    public static List<CSVCarSolt> DataList => TableSet.Current.CSVCarSolt;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        sSlotType = reader.ReadString();
        iAccType = reader.ReadInt();
        iIsSlotSwitch = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteString(sSlotType);
        writer.WriteInt(iAccType);
        writer.WriteInt(iIsSlotSwitch);
    }
}
