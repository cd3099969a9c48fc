/*
 * Stores a material as its shader name, queue, vector values and texture names, and reads them
 * back in that same order. No texture data is written here: reading asks for a link by name, and
 * the callback puts the texture into the material.
 */
using System.Numerics;

namespace Engine;

/// <summary>A material's textures stand in archives of their own right: the texture's name is its path.</summary>
sealed class MaterialCodec : AssetCodec<Material>
{
    protected override Material Read(AssetReader reader)
    {
        var material = new Material(reader.ReadText()) { Queue = reader.ReadInt() };
        for (var count = reader.ReadCount(20); count > 0; count--)
            material.Set(reader.ReadText(), reader.Read<Vector4>());
        for (var count = reader.ReadCount(8); count > 0; count--)
        {
            // Declared inside the loop, so each callback keeps the name of its own slot.
            var name = reader.ReadText();
            reader.ReadLink<Texture>(texture => material.Set(name, texture));
        }

        return material;
    }

    protected override void Write(AssetWriter writer, Material asset)
    {
        writer.Write(asset.Shader);
        writer.Write(asset.Queue);
        writer.Write(asset.Values.Count);
        foreach (var (name, value) in asset.Values)
        {
            writer.Write(name);
            writer.WriteValue(value);
        }

        writer.Write(asset.Textures.Count);
        foreach (var (name, texture) in asset.Textures)
        {
            writer.Write(name);
            // A slot without a texture still writes an empty name, which keeps the pairs equal to
            // the count.
            writer.Write(texture?.Name ?? "");
        }
    }
}
