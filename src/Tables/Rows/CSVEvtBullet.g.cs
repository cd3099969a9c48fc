// Made from tables.txt by Tables.Generator: change the list and run it again.
namespace CSV;

/// <summary>A skill's moment: something flies or strikes.</summary>
public sealed partial class CSVEvtBullet : ICSVTable
{
    public int iBulletID;
    public string sSkillName = "";
    public int iBulletType;
    public int iHitLimit;
    public float[] fArrOffset = [];
    public int iTargetType;
    public float fStartTime;
    public float fDelay;
    public float fLifeTime;
    public int iCheckCount;
    public float fInterval;
    public int iLifeType;
    public int iMoveType;
    public int iAttachToRoot;
    public List<float> fListRotation = [];
    public string sRotationRange = "";
    public float fRotationMaxDeviation;
    public float fMoveSpeed;
    public float fMoveHeight;
    public int iAreaType;
    public List<float> fListShapeInitPostionParam = [];
    public List<float> fListShapeParam = [];
    public int iEffects;
    public List<int> iListAddBuff = [];
    public List<int> iListAddEffect = [];
    public List<int> iListCameraShakes = [];
    public int iTargetEffectType;
    public int iTargetEffect;
    public float fTargetEffectRatio;
    public int iLightEffectID;
    public int iBulletSound;
    public int iTargetSound;
    public int iEndEvtType;
    public List<int> iListEndEvtParam = [];
    public int iSkipDamage;
    public int iPrevBullet;

    public static List<CSVEvtBullet> DataList => TableSet.Current.CSVEvtBullet;

    public override void Deserialize(CSVReader reader)
    {
        iBulletID = reader.ReadInt();
        sSkillName = reader.ReadString();
        iBulletType = reader.ReadInt();
        iHitLimit = reader.ReadInt();
        fArrOffset = reader.ReadFloatArray();
        iTargetType = reader.ReadInt();
        fStartTime = reader.ReadFloat();
        fDelay = reader.ReadFloat();
        fLifeTime = reader.ReadFloat();
        iCheckCount = reader.ReadInt();
        fInterval = reader.ReadFloat();
        iLifeType = reader.ReadInt();
        iMoveType = reader.ReadInt();
        iAttachToRoot = reader.ReadInt();
        fListRotation = reader.ReadFloatList();
        sRotationRange = reader.ReadString();
        fRotationMaxDeviation = reader.ReadFloat();
        fMoveSpeed = reader.ReadFloat();
        fMoveHeight = reader.ReadFloat();
        iAreaType = reader.ReadInt();
        fListShapeInitPostionParam = reader.ReadFloatList();
        fListShapeParam = reader.ReadFloatList();
        iEffects = reader.ReadInt();
        iListAddBuff = reader.ReadIntList();
        iListAddEffect = reader.ReadIntList();
        iListCameraShakes = reader.ReadIntList();
        iTargetEffectType = reader.ReadInt();
        iTargetEffect = reader.ReadInt();
        fTargetEffectRatio = reader.ReadFloat();
        iLightEffectID = reader.ReadInt();
        iBulletSound = reader.ReadInt();
        iTargetSound = reader.ReadInt();
        iEndEvtType = reader.ReadInt();
        iListEndEvtParam = reader.ReadIntList();
        iSkipDamage = reader.ReadInt();
        iPrevBullet = reader.ReadInt();
    }

    public override void Serialize(CSVWriter writer)
    {
        writer.WriteInt(iBulletID);
        writer.WriteString(sSkillName);
        writer.WriteInt(iBulletType);
        writer.WriteInt(iHitLimit);
        writer.WriteFloatArray(fArrOffset);
        writer.WriteInt(iTargetType);
        writer.WriteFloat(fStartTime);
        writer.WriteFloat(fDelay);
        writer.WriteFloat(fLifeTime);
        writer.WriteInt(iCheckCount);
        writer.WriteFloat(fInterval);
        writer.WriteInt(iLifeType);
        writer.WriteInt(iMoveType);
        writer.WriteInt(iAttachToRoot);
        writer.WriteFloatList(fListRotation);
        writer.WriteString(sRotationRange);
        writer.WriteFloat(fRotationMaxDeviation);
        writer.WriteFloat(fMoveSpeed);
        writer.WriteFloat(fMoveHeight);
        writer.WriteInt(iAreaType);
        writer.WriteFloatList(fListShapeInitPostionParam);
        writer.WriteFloatList(fListShapeParam);
        writer.WriteInt(iEffects);
        writer.WriteIntList(iListAddBuff);
        writer.WriteIntList(iListAddEffect);
        writer.WriteIntList(iListCameraShakes);
        writer.WriteInt(iTargetEffectType);
        writer.WriteInt(iTargetEffect);
        writer.WriteFloat(fTargetEffectRatio);
        writer.WriteInt(iLightEffectID);
        writer.WriteInt(iBulletSound);
        writer.WriteInt(iTargetSound);
        writer.WriteInt(iEndEvtType);
        writer.WriteIntList(iListEndEvtParam);
        writer.WriteInt(iSkipDamage);
        writer.WriteInt(iPrevBullet);
    }
}
