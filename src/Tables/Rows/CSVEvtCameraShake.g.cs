// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: the camera shakes.</summary>
public sealed partial class CSVEvtCameraShake : ICSVTable
{
    public int iCameraShakeID;
    public float fStartTime;
    public float[] fArrShakeStrength = [];
    public int iShakeCount;
    public float fInterval;
    public float fMoveInDepth;
    public float[] fArrMoveInDuration = [];
    public float fActiveRange;

    public static List<CSVEvtCameraShake> DataList => TableSet.Current.CSVEvtCameraShake;

    public override void Deserialize(CSVReader reader)
    {
        iCameraShakeID = reader.ReadInt();
        fStartTime = reader.ReadFloat();
        fArrShakeStrength = reader.ReadFloatArray();
        iShakeCount = reader.ReadInt();
        fInterval = reader.ReadFloat();
        fMoveInDepth = reader.ReadFloat();
        fArrMoveInDuration = reader.ReadFloatArray();
        fActiveRange = reader.ReadFloat();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iCameraShakeID);
        writer.WriteFloat(fStartTime);
        writer.WriteFloatArray(fArrShakeStrength);
        writer.WriteInt(iShakeCount);
        writer.WriteFloat(fInterval);
        writer.WriteFloat(fMoveInDepth);
        writer.WriteFloatArray(fArrMoveInDuration);
        writer.WriteFloat(fActiveRange);
    }
}
