// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A wave of monsters that attacks the home.</summary>
public sealed partial class CSVZombieWaveConfig : ICSVTable
{
    public int iConfigID;
    public int iLuxuryMin;
    public int iLuxuryMax;
    public int iDestroyLimit;
    public string sMonsters = "";
    public string sStartPosition = "";
    public int iTriggerDestroyNum;

    public static List<CSVZombieWaveConfig> DataList => TableSet.Current.CSVZombieWaveConfig;

    public override void Deserialize(CSVReader reader)
    {
        iConfigID = reader.ReadInt();
        iLuxuryMin = reader.ReadInt();
        iLuxuryMax = reader.ReadInt();
        iDestroyLimit = reader.ReadInt();
        sMonsters = reader.ReadString();
        sStartPosition = reader.ReadString();
        iTriggerDestroyNum = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iConfigID);
        writer.WriteInt(iLuxuryMin);
        writer.WriteInt(iLuxuryMax);
        writer.WriteInt(iDestroyLimit);
        writer.WriteString(sMonsters);
        writer.WriteString(sStartPosition);
        writer.WriteInt(iTriggerDestroyNum);
    }
}
