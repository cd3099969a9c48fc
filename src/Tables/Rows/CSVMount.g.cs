// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A way to travel on the world map.</summary>
public sealed partial class CSVMount : ICSVTable
{
    public int iID;
    public int iBuildID;
    public float fMoveStaminaUnit;
    public float fBicycleConsume;
    public float fGasCounsume;
    public float fMoveTimeUnit;
    public float fSpeedUpStaminaUnit;

    public static List<CSVMount> DataList => TableSet.Current.CSVMount;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iBuildID = reader.ReadInt();
        fMoveStaminaUnit = reader.ReadFloat();
        fBicycleConsume = reader.ReadFloat();
        fGasCounsume = reader.ReadFloat();
        fMoveTimeUnit = reader.ReadFloat();
        fSpeedUpStaminaUnit = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iBuildID);
        writer.WriteFloat(fMoveStaminaUnit);
        writer.WriteFloat(fBicycleConsume);
        writer.WriteFloat(fGasCounsume);
        writer.WriteFloat(fMoveTimeUnit);
        writer.WriteFloat(fSpeedUpStaminaUnit);
    }
}
