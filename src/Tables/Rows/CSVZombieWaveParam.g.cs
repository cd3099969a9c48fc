// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A rule of the waves that attack the home.</summary>
public sealed partial class CSVZombieWaveParam : ICSVTable
{
    public int iZombieWaveParamID;
    public string sParamVal = "";

    public static List<CSVZombieWaveParam> DataList => TableSet.Current.CSVZombieWaveParam;

    public override void Deserialize(CSVReader reader)
    {
        iZombieWaveParamID = reader.ReadInt();
        sParamVal = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iZombieWaveParamID);
        writer.WriteString(sParamVal);
    }
}
