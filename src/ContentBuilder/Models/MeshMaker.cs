using System.Numerics;
using ContentBuilder.Models.Shading;
using Engine;

namespace ContentBuilder.Models;

/// <summary>Turns the shapes of a model's parts into meshes with colours, shade and wear in their corners.</summary>
sealed class MeshMaker(ModelText text)
{
    const float Overlap = 0.018f;

    /// <summary>The least light of a body's corners: what is a crease at rest lies open when it moves.</summary>
    const float BodyLight = 0.72f;

    static readonly Vector3 Silt = new(0.30f, 0.24f, 0.18f);

    /// <summary>One mesh for each part that has shapes, with its simpler twin.</summary>
    public Dictionary<Part, Mesh> Make(string modelName)
    {
        var fine = Make(simple: false);
        var simple = Make(simple: true);
        foreach (var (part, mesh) in fine)
        {
            mesh.Name = part.Name.Length == 0 ? modelName : $"{modelName}_{part.Name}";
            if (simple.TryGetValue(part, out var twin) && twin.Vertices.Length < mesh.Vertices.Length)
                mesh.Simple = twin;
        }

        return fine;
    }

    Dictionary<Part, Mesh> Make(bool simple)
    {
        var faces = text.Parts.ToDictionary(
            part => part, part => part.Shapes.SelectMany(shape => Draw(shape, simple)).SelectMany(Stain).ToArray());
        var shown = faces.Where(entry => !entry.Key.IsOff).SelectMany(entry => entry.Value).ToArray();
        var top = faces.Values.SelectMany(part => part)
            .Select(face => MathF.Max(face.A.Place.Y, MathF.Max(face.B.Place.Y, face.C.Place.Y)));
        var height = top.DefaultIfEmpty(1).Max();
        var rays = simple ? 12 : 40;
        var light = new SkyLight(shown, text.IsGrounded && text.Bones.Count == 0, rays);
        var bones = text.Bones.Names();
        return faces.Where(entry => entry.Value.Length > 0).ToDictionary(
            entry => entry.Key,
            entry =>
            {
                var sky = entry.Key.IsOff ? new SkyLight(entry.Value, text.IsGrounded, rays) : light;
                return new Mesh([.. entry.Value.SelectMany(face => Corners(face, sky, height, entry.Key))], bones);
            });
    }

    IEnumerable<Face> Stain(Face face) => text.Tide is { } height ? TideLine.Stain(face, height) : [face];

    IEnumerable<Face> Draw(PartShape shape, bool simple)
    {
        var bone = shape.Bone.Length == 0 ? 0 : text.Bones.Find(shape.Bone);
        foreach (var face in shape.Row.Draw(simple, simple ? float.MaxValue : shape.LongestSide))
        {
            face.A = Bound(face.A);
            face.B = Bound(face.B);
            face.C = Bound(face.C);
            // A skirt is open below, since its two sides go with the legs.
            if (face.Normal.Y < -0.99f && shape.EndBone is null && face.A.Bone != bone)
                continue;

            yield return face;
            if (shape.Row.HasTwin)
                yield return face.Mirrored(text.Bones.Count == 0 ? same => same : text.Bones.Opposite);
        }

        Corner Bound(Corner corner)
        {
            if (shape.EndBone is null)
                return corner with { Bone = text.Bones.Follow(bone, corner.Place), Place = text.Bones.Enlarge(bone, corner.Place) };

            var start = Vector3.DistanceSquared(corner.Place, text.Bones.PlaceOf(shape.Bone));
            var end = Vector3.DistanceSquared(corner.Place, text.Bones.PlaceOf(shape.EndBone));
            if (end >= start)
                return corner with { Bone = bone, Place = corner.Place * text.Bones.Girth };

            // The end reaches into the next limb, so that no gap opens at the joint.
            var along = (text.Bones.PlaceOf(shape.EndBone) - text.Bones.PlaceOf(shape.Bone)).Normalized();
            return corner with { Bone = text.Bones.Find(shape.EndBone), Place = (corner.Place + along * Overlap) * text.Bones.Girth };
        }
    }

    IEnumerable<Vertex> Corners(Face face, SkyLight sky, float height, Part part)
    {
        var light = Vector3.Max(sky.At(face), new Vector3(text.Bones.Count > 0 ? BodyLight : 0));
        yield return ToVertex(face, face.A, light.X, height, part);
        yield return ToVertex(face, face.B, light.Y, height, part);
        yield return ToVertex(face, face.C, light.Z, height, part);
    }

    Vertex ToVertex(Face face, Corner corner, float light, float height, Part part)
    {
        var look = face.Look;
        var rise = Math.Clamp(corner.Place.Y / MathF.Max(height, 0.01f), 0, 1);
        var color = Vector3.Lerp(look.Color * face.Brightness, Silt, look.Dirt * (1 - rise) * (1 - rise)) * (0.92f + 0.12f * rise);
        var normal = look.Upward > 0 ? Vector3.Normalize(Vector3.Lerp(corner.Normal, Vector3.UnitY, look.Upward)) : corner.Normal;
        var surface = (uint)corner.Bone
            | Byte(look.Glow) << 8
            | Byte(MathF.Max(look.Dye, look.Sway * rise)) << 16
            | Byte(look.Gloss) << 24;
        var turn = Quaternion.Conjugate(part.Turn) * text.Turn;
        return new Vertex(
            Vector3.Transform(corner.Place, turn) - Vector3.Transform(part.Place, Quaternion.Conjugate(part.Turn)),
            Vector3.Transform(normal, turn),
            new Color(color.X, color.Y, color.Z, light).ToBytes(),
            surface);
    }

    static uint Byte(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
}
