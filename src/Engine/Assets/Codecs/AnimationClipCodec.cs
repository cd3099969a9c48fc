/*
 * Stores a clip as bone names, one flat array of poses, its length and whether it loops, read in
 * the order of writing.
 */
namespace Engine;

sealed class AnimationClipCodec : AssetCodec<AnimationClip>
{
    protected override AnimationClip Read(AssetReader reader)
    {
        var bones = reader.ReadTexts();
        var poses = reader.ReadArray<BonePose>();
        // With 3 bones, 7 poses leave 1 over and are refused. No bones are a case apart, since % 0
        // would throw.
        if (bones.Length == 0 ? poses.Length > 0 : poses.Length % bones.Length != 0)
            throw new InvalidDataException("The last frame of the clip is cut short.");

        return new AnimationClip(bones, poses, reader.ReadFloat(), reader.ReadBool());
    }

    protected override void Write(AssetWriter writer, AnimationClip asset)
    {
        writer.Write(asset.Bones);
        writer.WriteArray<BonePose>(asset.Poses);
        writer.Write(asset.Length);
        writer.Write(asset.Loops);
    }
}
