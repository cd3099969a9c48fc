// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: the character plays an animation.</summary>
public sealed partial class CSVEvtAnimation : ICSVTable
{
    public int iAnimID;
    public string sSkillName = "";
    public float fStartTime;
    public int iIsLoop;
    public string sAnimName = "";
    public float fSpeed;
    public int iPlayPart;

    public static List<CSVEvtAnimation> DataList => TableSet.Current.CSVEvtAnimation;

    public override void Deserialize(CSVReader reader)
    {
        iAnimID = reader.ReadInt();
        sSkillName = reader.ReadString();
        fStartTime = reader.ReadFloat();
        iIsLoop = reader.ReadInt();
        sAnimName = reader.ReadString();
        fSpeed = reader.ReadFloat();
        iPlayPart = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iAnimID);
        writer.WriteString(sSkillName);
        writer.WriteFloat(fStartTime);
        writer.WriteInt(iIsLoop);
        writer.WriteString(sAnimName);
        writer.WriteFloat(fSpeed);
        writer.WriteInt(iPlayPart);
    }
}
