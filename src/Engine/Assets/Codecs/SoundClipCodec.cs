/*
 * Stores a clip as its own bytes, followed by a count and the bytes of each take.
 */
namespace Engine;

sealed class SoundClipCodec : AssetCodec<SoundClip>
{
    protected override SoundClip Read(AssetReader reader)
    {
        var clip = SoundClip.Read(reader.ReadArray<byte>());
        // The collection expression runs the query at once, so the takes are read in order before
        // the method returns.
        clip.Takes = [.. Enumerable.Range(0, reader.ReadCount(4)).Select(_ => SoundClip.Read(reader.ReadArray<byte>()))];
        return clip;
    }

    protected override void Write(AssetWriter writer, SoundClip asset)
    {
        writer.WriteArray<byte>(asset.Data);
        writer.Write(asset.Takes.Length);
        foreach (var take in asset.Takes)
            writer.WriteArray<byte>(take.Data);
    }
}
