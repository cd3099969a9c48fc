// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>What a buff does, and for how long.</summary>
public sealed partial class CSVBuffConfig : ICSVTable
{
    public int iBuffId;
    public string sBuffName = "";
    public int iType;
    public int iBuffType;
    public string sBuffSource = "";
    public int iMainMapBuffIsRemove;
    public int iBUFFDelay;
    public int iTime;
    public int iBuffCount;
    public string sBuffParam = "";
    public int iOverrideTimeType;
    public int iOverrideSelfType;
    public int iBuffoverlapLimit;
    public string sBuffIcon = "";
    public int iEffect;
    public int iStiffDuraion;
    public int iDuration;
    public float fHorizonDistance;
    public int iRotationType;
    public int iTargetFace;
    public float fRotation;

    public static List<CSVBuffConfig> DataList => TableSet.Current.CSVBuffConfig;

    public override void Deserialize(CSVReader reader)
    {
        iBuffId = reader.ReadInt();
        sBuffName = reader.ReadString();
        iType = reader.ReadInt();
        iBuffType = reader.ReadInt();
        sBuffSource = reader.ReadString();
        iMainMapBuffIsRemove = reader.ReadInt();
        iBUFFDelay = reader.ReadInt();
        iTime = reader.ReadInt();
        iBuffCount = reader.ReadInt();
        sBuffParam = reader.ReadString();
        iOverrideTimeType = reader.ReadInt();
        iOverrideSelfType = reader.ReadInt();
        iBuffoverlapLimit = reader.ReadInt();
        sBuffIcon = reader.ReadString();
        iEffect = reader.ReadInt();
        iStiffDuraion = reader.ReadInt();
        iDuration = reader.ReadInt();
        fHorizonDistance = reader.ReadFloat();
        iRotationType = reader.ReadInt();
        iTargetFace = reader.ReadInt();
        fRotation = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBuffId);
        writer.WriteString(sBuffName);
        writer.WriteInt(iType);
        writer.WriteInt(iBuffType);
        writer.WriteString(sBuffSource);
        writer.WriteInt(iMainMapBuffIsRemove);
        writer.WriteInt(iBUFFDelay);
        writer.WriteInt(iTime);
        writer.WriteInt(iBuffCount);
        writer.WriteString(sBuffParam);
        writer.WriteInt(iOverrideTimeType);
        writer.WriteInt(iOverrideSelfType);
        writer.WriteInt(iBuffoverlapLimit);
        writer.WriteString(sBuffIcon);
        writer.WriteInt(iEffect);
        writer.WriteInt(iStiffDuraion);
        writer.WriteInt(iDuration);
        writer.WriteFloat(fHorizonDistance);
        writer.WriteInt(iRotationType);
        writer.WriteInt(iTargetFace);
        writer.WriteFloat(fRotation);
    }
}
