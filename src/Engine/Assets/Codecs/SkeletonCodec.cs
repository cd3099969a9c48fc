/*
 * Stores a skeleton as three lists of equal length and a number, and refuses data whose lists or
 * parent order do not fit.
 */
using System.Numerics;

namespace Engine;

sealed class SkeletonCodec : AssetCodec<Skeleton>
{
    protected override Skeleton Read(AssetReader reader)
    {
        var bones = reader.ReadTexts();
        var parents = reader.ReadArray<int>();
        var places = reader.ReadArray<Vector3>();
        if (parents.Length != bones.Length || places.Length != bones.Length)
            throw new InvalidDataException("The bones lack parents or places.");

        for (var i = 0; i < parents.Length; i++)
        {
            // A parent must have a lower index than its bone, or be -1: bone 2 accepts -1, 0 and
            // 1, while 2 or more throws. This also rules out cycles.
            if (parents[i] < -1 || parents[i] >= i)
                throw new InvalidDataException($"The bone \"{bones[i]}\" stands before its parent.");
        }

        return new Skeleton(bones, parents, places) { UpperFrom = reader.ReadInt() };
    }

    protected override void Write(AssetWriter writer, Skeleton asset)
    {
        writer.Write(asset.Bones);
        writer.WriteArray<int>(asset.Parents);
        writer.WriteArray<Vector3>(asset.Places);
        writer.Write(asset.UpperFrom);
    }
}
