// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>The flash of a unit that is hit.</summary>
public sealed partial class CSVEvtLightEffect : ICSVTable
{
    public int iLightEffectID;
    public float fNormalDuration;
    public float fNormalFadeTime;
    public float[] fArrNormalColor = [];
    public float[] fArrNormalOutlineColor = [];
    public float fCriticalDuration;
    public float fCriticalFadeTime;
    public float[] fArrCriticalColor = [];
    public float[] fArrCriticallOutlineColor = [];

    public static List<CSVEvtLightEffect> DataList => TableSet.Current.CSVEvtLightEffect;

    public override void Deserialize(CSVReader reader)
    {
        iLightEffectID = reader.ReadInt();
        fNormalDuration = reader.ReadFloat();
        fNormalFadeTime = reader.ReadFloat();
        fArrNormalColor = reader.ReadFloatArray();
        fArrNormalOutlineColor = reader.ReadFloatArray();
        fCriticalDuration = reader.ReadFloat();
        fCriticalFadeTime = reader.ReadFloat();
        fArrCriticalColor = reader.ReadFloatArray();
        fArrCriticallOutlineColor = reader.ReadFloatArray();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iLightEffectID);
        writer.WriteFloat(fNormalDuration);
        writer.WriteFloat(fNormalFadeTime);
        writer.WriteFloatArray(fArrNormalColor);
        writer.WriteFloatArray(fArrNormalOutlineColor);
        writer.WriteFloat(fCriticalDuration);
        writer.WriteFloat(fCriticalFadeTime);
        writer.WriteFloatArray(fArrCriticalColor);
        writer.WriteFloatArray(fArrCriticallOutlineColor);
    }
}
