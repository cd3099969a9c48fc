// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: an effect shows.</summary>
public sealed partial class CSVEvtEffect : ICSVTable
{
    public int iEffectID;
    public string sSkillName = "";
    public float fStartTime;
    public float fDuration;
    public int iLifeType;
    public int iLocateType;
    public int iAttachToRoot;
    public string sBoneName = "";
    public int iAttachToBone;
    public string sResPath = "";
    public string sResPath01 = "";
    public int iRotationType;
    public float[] fArrRotation = [];
    public float[] fArrOffset = [];
    public string sTarilLinkBoneName = "";
    public float[] fArrTarilLinkOffset = [];

    public static List<CSVEvtEffect> DataList => TableSet.Current.CSVEvtEffect;

    public override void Deserialize(CSVReader reader)
    {
        iEffectID = reader.ReadInt();
        sSkillName = reader.ReadString();
        fStartTime = reader.ReadFloat();
        fDuration = reader.ReadFloat();
        iLifeType = reader.ReadInt();
        iLocateType = reader.ReadInt();
        iAttachToRoot = reader.ReadInt();
        sBoneName = reader.ReadString();
        iAttachToBone = reader.ReadInt();
        sResPath = reader.ReadString();
        sResPath01 = reader.ReadString();
        iRotationType = reader.ReadInt();
        fArrRotation = reader.ReadFloatArray();
        fArrOffset = reader.ReadFloatArray();
        sTarilLinkBoneName = reader.ReadString();
        fArrTarilLinkOffset = reader.ReadFloatArray();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iEffectID);
        writer.WriteString(sSkillName);
        writer.WriteFloat(fStartTime);
        writer.WriteFloat(fDuration);
        writer.WriteInt(iLifeType);
        writer.WriteInt(iLocateType);
        writer.WriteInt(iAttachToRoot);
        writer.WriteString(sBoneName);
        writer.WriteInt(iAttachToBone);
        writer.WriteString(sResPath);
        writer.WriteString(sResPath01);
        writer.WriteInt(iRotationType);
        writer.WriteFloatArray(fArrRotation);
        writer.WriteFloatArray(fArrOffset);
        writer.WriteString(sTarilLinkBoneName);
        writer.WriteFloatArray(fArrTarilLinkOffset);
    }
}
