// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: a sound plays.</summary>
public sealed partial class CSVEvtSound : ICSVTable
{
    public int iSoundID;
    public float fStartTime;
    public string sClipPath = "";
    public int iIsLoop;
    public float fPlayRatio;
    public int iLoopEndType;
    public float fSoundRange;

    public static List<CSVEvtSound> DataList => TableSet.Current.CSVEvtSound;

    public override void Deserialize(CSVReader reader)
    {
        iSoundID = reader.ReadInt();
        fStartTime = reader.ReadFloat();
        sClipPath = reader.ReadString();
        iIsLoop = reader.ReadInt();
        fPlayRatio = reader.ReadFloat();
        iLoopEndType = reader.ReadInt();
        fSoundRange = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iSoundID);
        writer.WriteFloat(fStartTime);
        writer.WriteString(sClipPath);
        writer.WriteInt(iIsLoop);
        writer.WriteFloat(fPlayRatio);
        writer.WriteInt(iLoopEndType);
        writer.WriteFloat(fSoundRange);
    }
}
