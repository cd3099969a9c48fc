// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The effect of a group of buffs on one model.</summary>
public sealed partial class CSVBuffEffect : ICSVTable
{
    public int iBuffGroupID;
    public string sEffectPath = "";
    public int iModelCfgId;
    public float fDelay;
    public float fDuration;
    public int iLocateType;
    public int iAttachToRoot;
    public string sBoneName = "";
    public int iAttachToBone;
    public int iRotationType;
    public float[] fArrRotation = [];
    public float[] fArrOffset = [];

    public static List<CSVBuffEffect> DataList => TableSet.Current.CSVBuffEffect;

    public override void Deserialize(CSVReader reader)
    {
        iBuffGroupID = reader.ReadInt();
        sEffectPath = reader.ReadString();
        iModelCfgId = reader.ReadInt();
        fDelay = reader.ReadFloat();
        fDuration = reader.ReadFloat();
        iLocateType = reader.ReadInt();
        iAttachToRoot = reader.ReadInt();
        sBoneName = reader.ReadString();
        iAttachToBone = reader.ReadInt();
        iRotationType = reader.ReadInt();
        fArrRotation = reader.ReadFloatArray();
        fArrOffset = reader.ReadFloatArray();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBuffGroupID);
        writer.WriteString(sEffectPath);
        writer.WriteInt(iModelCfgId);
        writer.WriteFloat(fDelay);
        writer.WriteFloat(fDuration);
        writer.WriteInt(iLocateType);
        writer.WriteInt(iAttachToRoot);
        writer.WriteString(sBoneName);
        writer.WriteInt(iAttachToBone);
        writer.WriteInt(iRotationType);
        writer.WriteFloatArray(fArrRotation);
        writer.WriteFloatArray(fArrOffset);
    }
}
