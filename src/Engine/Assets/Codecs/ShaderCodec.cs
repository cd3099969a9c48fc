/*
 * Stores a shader as its name, the only thing it is rebuilt from.
 */
namespace Engine;

sealed class ShaderCodec : AssetCodec<Shader>
{
    protected override Shader Read(AssetReader reader) => new(reader.ReadText());

    protected override void Write(AssetWriter writer, Shader asset) => writer.Write(asset.Name);
}
