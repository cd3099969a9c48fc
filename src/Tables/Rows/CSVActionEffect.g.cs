// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>An effect that a motion or a piece of clothing hangs on a character.</summary>
public sealed partial class CSVActionEffect : ICSVTable
{
    public int iAEffectID;
    public int iEffectType;
    public string sEffectPath = "";
    public float fDelay;
    public float fDuration;
    public int iLocateType;
    public int iAttachToRoot;
    public string sBoneName = "";
    public int iAttachToBone;
    public int iRotationType;
    public float[] fArrRotation = [];
    public float[] fArrOffset = [];
    public int iIsOnWater;

    public static List<CSVActionEffect> DataList => TableSet.Current.CSVActionEffect;

    public override void Deserialize(CSVReader reader)
    {
        iAEffectID = reader.ReadInt();
        iEffectType = reader.ReadInt();
        sEffectPath = reader.ReadString();
        fDelay = reader.ReadFloat();
        fDuration = reader.ReadFloat();
        iLocateType = reader.ReadInt();
        iAttachToRoot = reader.ReadInt();
        sBoneName = reader.ReadString();
        iAttachToBone = reader.ReadInt();
        iRotationType = reader.ReadInt();
        fArrRotation = reader.ReadFloatArray();
        fArrOffset = reader.ReadFloatArray();
        iIsOnWater = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iAEffectID);
        writer.WriteInt(iEffectType);
        writer.WriteString(sEffectPath);
        writer.WriteFloat(fDelay);
        writer.WriteFloat(fDuration);
        writer.WriteInt(iLocateType);
        writer.WriteInt(iAttachToRoot);
        writer.WriteString(sBoneName);
        writer.WriteInt(iAttachToBone);
        writer.WriteInt(iRotationType);
        writer.WriteFloatArray(fArrRotation);
        writer.WriteFloatArray(fArrOffset);
        writer.WriteInt(iIsOnWater);
    }
}
