namespace Engine;

sealed class SoundClipCodec : AssetCodec<SoundClip>
{
    protected override SoundClip Read(AssetReader reader) => SoundClip.Read(reader.ReadArray<byte>());

    protected override void Write(AssetWriter writer, SoundClip asset) => writer.WriteArray<byte>(asset.Data);
}
