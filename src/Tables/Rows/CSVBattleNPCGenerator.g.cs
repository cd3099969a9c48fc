// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A kind of armed enemy that looks like a player.</summary>
public sealed partial class CSVBattleNPCGenerator : ICSVTable
{
    public int iID;
    public int iRoleType;
    public int iHairID;
    public int iHairColorID;
    public int iBodyColorID;
    public string sWearEquips = "";
    public int iDropID;
    public int iAddExp;
    public int iMonsterAI;
    public string sMiniMapIcon = "";
    public string sDeadMiniMapIcon = "";

    public static List<CSVBattleNPCGenerator> DataList => TableSet.Current.CSVBattleNPCGenerator;

    public override void Deserialize(CSVReader reader)
    {
        iID = reader.ReadInt();
        iRoleType = reader.ReadInt();
        iHairID = reader.ReadInt();
        iHairColorID = reader.ReadInt();
        iBodyColorID = reader.ReadInt();
        sWearEquips = reader.ReadString();
        iDropID = reader.ReadInt();
        iAddExp = reader.ReadInt();
        iMonsterAI = reader.ReadInt();
        sMiniMapIcon = reader.ReadString();
        sDeadMiniMapIcon = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iID);
        writer.WriteInt(iRoleType);
        writer.WriteInt(iHairID);
        writer.WriteInt(iHairColorID);
        writer.WriteInt(iBodyColorID);
        writer.WriteString(sWearEquips);
        writer.WriteInt(iDropID);
        writer.WriteInt(iAddExp);
        writer.WriteInt(iMonsterAI);
        writer.WriteString(sMiniMapIcon);
        writer.WriteString(sDeadMiniMapIcon);
    }
}
