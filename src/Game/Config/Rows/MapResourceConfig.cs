using System.Numerics;
using CSV;
using Zell.Character;

namespace Zell.GameData;

/// <summary>Where one thing stands on a version of a map. Its height is that of the ground.</summary>
public sealed class MapResourceConfig
{
    public MapResourceConfig(CSVMapResourceConfig data)
    {
        mRaw = data;
        if (data.sPosInfo.Split('#') is not [var x, var z, var angle, ..]
            || !Numbers.TryFloat(x, out var posX) || !Numbers.TryFloat(z, out var posZ))
            return;

        WorldPos = new(posX, 0, posZ);
        if (Numbers.TryFloat(angle, out var face))
            FaceAngle = face;
    }

    public CSVMapResourceConfig mRaw { get; }

    public Vector3 WorldPos { get; }

    /// <summary>In degrees.</summary>
    public float FaceAngle { get; }

    public int iMapCopyID => mRaw.iMapCopyID;

    public int iInMapSrl => mRaw.iInMapSrl;

    public int iDataType => mRaw.iDataType;

    public int iDataId => mRaw.iDataId;
}
