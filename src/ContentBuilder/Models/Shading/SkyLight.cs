using System.Numerics;

namespace ContentBuilder.Models.Shading;

/// <summary>Measures how much of the sky each corner of a model sees, with the whole model and the ground in the way.</summary>
/// <param name="faces">What stands in the way.</param>
/// <param name="hasGround">The ground stands in the way too.</param>
/// <param name="rays">In how many directions each corner looks.</param>
sealed class SkyLight(IEnumerable<Face> faces, bool hasGround, int rays)
{
    const float Reach = 0.35f;
    const float Buried = -1;

    readonly Vector3[] directions = [.. Enumerable.Range(0, rays).Select(index => Direction(index, rays))];
    readonly FaceTree tree = new(faces);
    readonly Dictionary<(Vector3, Vector3), float> known = [];

    /// <summary>
    /// The light at the corners of a face: 0 dark, 1 open. Corners that lie inside other shapes take it from their neighbours.
    /// </summary>
    public Vector3 At(Face face)
    {
        Vector3 light = new(At(face, face.A.Place), At(face, face.B.Place), At(face, face.C.Place));
        if (light.X >= 0 && light.Y >= 0 && light.Z >= 0)
            return light;

        float sum = 0, open = 0;
        for (var i = 0; i < 3; i++)
        {
            if (light[i] < 0)
                continue;

            sum += light[i];
            open++;
        }

        var rest = (open > 0 ? sum / open : MathF.Max(0.55f, Measure(face.Middle, face.Normal))) * 0.8f;
        for (var i = 0; i < 3; i++)
            light[i] = light[i] < 0 ? rest : light[i];
        return light;
    }

    /// <summary>One of some directions spread over the half above a face, more of them where the light falls straight.</summary>
    static Vector3 Direction(int index, int count)
    {
        var part = (index + 0.5f) / count;
        var (sin, cos) = MathF.SinCos(index * 2.39996f);
        return new Vector3(MathF.Sqrt(part) * cos, MathF.Sqrt(1 - part), MathF.Sqrt(part) * sin);
    }

    float At(Face face, Vector3 corner)
    {
        if (!known.TryGetValue((corner, face.Normal), out var light))
            known[(corner, face.Normal)] = light = Measure(Vector3.Lerp(corner, face.Middle, 0.06f), face.Normal);
        return light;
    }

    float Measure(Vector3 from, Vector3 normal)
    {
        from += normal * 0.004f;
        var across = Vector3.Normalize(Vector3.Cross(normal, MathF.Abs(normal.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY));
        var deep = Vector3.Cross(across, normal);
        var shade = 0f;
        var backs = 0;
        foreach (var way in directions)
        {
            var direction = across * way.X + normal * way.Y + deep * way.Z;
            var length = Reach;
            if (hasGround && direction.Y < -0.01f && from.Y >= 0)
                length = MathF.Min(length, -from.Y / direction.Y);
            var (distance, atBack) = tree.Cast(from, direction, length);
            shade += 1 - distance / Reach;
            if (atBack)
                backs++;
        }

        return backs > directions.Length * 0.35f ? Buried : 1 - shade / directions.Length;
    }
}
