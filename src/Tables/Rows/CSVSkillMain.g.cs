// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill: a chain of steps.</summary>
public sealed partial class CSVSkillMain : ICSVTable
{
    public int iSkillID;
    public string sSkillName = "";
    public string sSkillDesc = "";
    public List<int> iListSubSkills = [];
    public float fCoolTime;
    public float fMinRange;
    public float fMaxRange;
    public float[] fArrCastAngle = [];
    public int iContinueCast;
    public int iAutolLockTarget;
    public string sIconPath = "";

    public static List<CSVSkillMain> DataList => TableSet.Current.CSVSkillMain;

    public override void Deserialize(CSVReader reader)
    {
        iSkillID = reader.ReadInt();
        sSkillName = reader.ReadString();
        sSkillDesc = reader.ReadString();
        iListSubSkills = reader.ReadIntList();
        fCoolTime = reader.ReadFloat();
        fMinRange = reader.ReadFloat();
        fMaxRange = reader.ReadFloat();
        fArrCastAngle = reader.ReadFloatArray();
        iContinueCast = reader.ReadInt();
        iAutolLockTarget = reader.ReadInt();
        sIconPath = reader.ReadString();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iSkillID);
        writer.WriteString(sSkillName);
        writer.WriteString(sSkillDesc);
        writer.WriteIntList(iListSubSkills);
        writer.WriteFloat(fCoolTime);
        writer.WriteFloat(fMinRange);
        writer.WriteFloat(fMaxRange);
        writer.WriteFloatArray(fArrCastAngle);
        writer.WriteInt(iContinueCast);
        writer.WriteInt(iAutolLockTarget);
        writer.WriteString(sIconPath);
    }
}
