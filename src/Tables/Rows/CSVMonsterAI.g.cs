// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>How a monster, a dog or a hero behaves.</summary>
public sealed partial class CSVMonsterAI : ICSVTable
{
    public int iAIID;
    public int iAIType;
    public float fEyeSight;
    public float fPatrolRange;
    public float fChaseRange;
    public float[] fArrIdleTime = [];
    public float fTargetUpdateInterval;
    public List<int> iListSkills = [];
    public int iDeadSkill;

    public static List<CSVMonsterAI> DataList => TableSet.Current.CSVMonsterAI;

    public override void Deserialize(CSVReader reader)
    {
        iAIID = reader.ReadInt();
        iAIType = reader.ReadInt();
        fEyeSight = reader.ReadFloat();
        fPatrolRange = reader.ReadFloat();
        fChaseRange = reader.ReadFloat();
        fArrIdleTime = reader.ReadFloatArray();
        fTargetUpdateInterval = reader.ReadFloat();
        iListSkills = reader.ReadIntList();
        iDeadSkill = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iAIID);
        writer.WriteInt(iAIType);
        writer.WriteFloat(fEyeSight);
        writer.WriteFloat(fPatrolRange);
        writer.WriteFloat(fChaseRange);
        writer.WriteFloatArray(fArrIdleTime);
        writer.WriteFloat(fTargetUpdateInterval);
        writer.WriteIntList(iListSkills);
        writer.WriteInt(iDeadSkill);
    }
}
