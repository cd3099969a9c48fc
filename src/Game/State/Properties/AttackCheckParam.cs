using CSV;

namespace Zell.Character;

/// <summary>The area in which a bullet hits, with sizes of its own that may change.</summary>
public sealed class AttackCheckParam(CSVEvtBullet data, float fRot)
{
    public List<float> fListShapeParam { get; set; } = [.. data.fListShapeParam];

    public List<float> fListShapeOffest { get; set; } = [.. data.fListShapeInitPostionParam];

    /// <summary>How many the bullet hits at most.</summary>
    public int HitLimit => data.iHitLimit < 1 ? int.MaxValue : data.iHitLimit;

    public bool SkipDamage => data.iSkipDamage == 1;

    /// <summary>The kind of shape.</summary>
    public int iAreaType => data.iAreaType;

    public float[] fArrOffset => data.fArrOffset;

    /// <summary>The bullet's first rotation, in degrees.</summary>
    public float fRotation => fRot;

    /// <summary>Makes it the whole area of another bullet.</summary>
    public void Renew(CSVEvtBullet row, float rotation)
    {
        data = row;
        fRot = rotation;
        fListShapeParam.Clear();
        fListShapeParam.AddRange(row.fListShapeParam);
        fListShapeOffest.Clear();
        fListShapeOffest.AddRange(row.fListShapeInitPostionParam);
    }
}
