// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: the caster is moved.</summary>
public sealed partial class CSVEvtMove : ICSVTable
{
    public int iMoveID;
    public string sSkillName = "";
    public float fStartTime;
    public float fDuration;
    public float fSpeed;
    public float fRotation;
    public int iBlockByEnemy;

    public static List<CSVEvtMove> DataList => TableSet.Current.CSVEvtMove;

    public override void Deserialize(CSVReader reader)
    {
        iMoveID = reader.ReadInt();
        sSkillName = reader.ReadString();
        fStartTime = reader.ReadFloat();
        fDuration = reader.ReadFloat();
        fSpeed = reader.ReadFloat();
        fRotation = reader.ReadFloat();
        iBlockByEnemy = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iMoveID);
        writer.WriteString(sSkillName);
        writer.WriteFloat(fStartTime);
        writer.WriteFloat(fDuration);
        writer.WriteFloat(fSpeed);
        writer.WriteFloat(fRotation);
        writer.WriteInt(iBlockByEnemy);
    }
}
