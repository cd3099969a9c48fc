/*
 * Stores a mesh as vertices and bone names, then a flag that tells whether a second mesh in the
 * same layout follows.
 */
namespace Engine;

sealed class MeshCodec : AssetCodec<Mesh>
{
    protected override Mesh Read(AssetReader reader)
    {
        var mesh = ReadShape(reader);
        if (reader.ReadBool())
            mesh.Simple = ReadShape(reader);
        return mesh;
    }

    protected override void Write(AssetWriter writer, Mesh asset)
    {
        WriteShape(writer, asset);
        writer.Write(asset.Simple is not null);
        // Only this one level is stored: a Simple mesh that hangs on the simple mesh is not
        // written.
        if (asset.Simple is { } simple)
            WriteShape(writer, simple);
    }

    static Mesh ReadShape(AssetReader reader)
    {
        var vertices = reader.ReadArray<Vertex>();
        return new Mesh(vertices, reader.ReadTexts());
    }

    static void WriteShape(AssetWriter writer, Mesh mesh)
    {
        writer.WriteArray<Vertex>(mesh.Vertices);
        writer.Write(mesh.Bones);
    }
}
