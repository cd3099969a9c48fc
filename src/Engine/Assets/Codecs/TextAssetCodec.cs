/*
 * Stores the raw bytes as one array, without decoding them as text.
 */
namespace Engine;

sealed class TextAssetCodec : AssetCodec<TextAsset>
{
    protected override TextAsset Read(AssetReader reader) => new(reader.ReadArray<byte>());

    protected override void Write(AssetWriter writer, TextAsset asset) => writer.WriteArray<byte>(asset.Bytes);
}
