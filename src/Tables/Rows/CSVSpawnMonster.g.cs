// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A wave of a team of monsters.</summary>
public sealed partial class CSVSpawnMonster : ICSVTable
{
    public int iID;
    public int iMonsterTeamID;
    public int i;
    public int iTeamNum;
    public int iTime;
    public string sMonsterIDAndNum = "";

    public static List<CSVSpawnMonster> DataList => TableSet.Current.CSVSpawnMonster;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iMonsterTeamID = reader.ReadInt();
        i = reader.ReadInt();
        iTeamNum = reader.ReadInt();
        iTime = reader.ReadInt();
        sMonsterIDAndNum = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iMonsterTeamID);
        writer.WriteInt(i);
        writer.WriteInt(iTeamNum);
        writer.WriteInt(iTime);
        writer.WriteString(sMonsterIDAndNum);
    }
}
