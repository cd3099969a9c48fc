using System.Numerics;
using Engine;

namespace ContentBuilder.Models.Pictures;

/// <summary>Paints figures on sandy ground in the evening sun, seen from above like in the game, without a drawing device.</summary>
sealed class Painter
{
    const int ShadowSize = 1024;

    /// <summary>Where the sun stands for somebody who looks along z: low behind him on the left.</summary>
    static readonly Vector3 SunPlace = Vector3.Normalize(new Vector3(-0.38f, 0.66f, -0.65f));

    static readonly Vector3 SunColor = new(3.05f, 1.80f, 0.98f);
    static readonly Vector3 SkyColor = new(0.22f, 0.34f, 0.50f);
    static readonly Vector3 GroundColor = new(0.15f, 0.12f, 0.13f);
    static readonly Vector3 RimColor = new(0.42f, 0.26f, 0.16f);
    static readonly Vector3 Sand = new(0.40f, 0.37f, 0.29f);

    readonly PaintedFace[] faces;
    readonly Quaternion eye;
    readonly Quaternion sunEye;
    readonly Vector3 sun;
    readonly DepthImage shadow = new(ShadowSize, ShadowSize);
    readonly Vector3 center;
    readonly float reach;

    public Painter(Figure figure, float yaw, float pitch)
    {
        faces = [.. figure.Faces()];
        eye = Quaternion.Conjugate(Rotation.Euler(pitch, yaw, 0));
        sun = Vector3.Transform(SunPlace, Rotation.Yaw(yaw));
        sunEye = Quaternion.Conjugate(Rotation.Look(-sun));
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var corner in faces.SelectMany(face => new[] { face.A, face.B, face.C }))
        {
            min = Vector3.Min(min, corner.Position);
            max = Vector3.Max(max, corner.Position);
        }

        center = faces.Length == 0 ? default : (min + max) / 2;
        reach = faces.Length == 0 ? 1 : MathF.Max(Vector3.Distance(min, max) * 0.5f, 0.1f);
        DrawShadow();
    }

    /// <summary>Half the size of the square that shows the whole figure.</summary>
    public float Reach => reach;

    /// <summary>Leaves the ground out, so that the figure stands before whatever the picture is shown on.</summary>
    public bool IsCutOut { get; init; }

    /// <summary>Whether the figure throws shadows on itself, as a hat does on the face below it.</summary>
    public bool HasShadows { get; init; } = true;

    /// <summary>How much of the light the picture takes.</summary>
    public float Exposure { get; init; } = 1;

    /// <summary>How far above the middle of the figure the middle of the picture lies.</summary>
    public float Raise { get; init; }

    /// <summary>
    /// How high over the ground the middle of the picture lies, whatever the figure wears; 0 for as high as the figure's, and its raise.
    /// </summary>
    public float Level { get; init; }

    /// <summary>The colours of a square picture of which the figure takes the given part, in its middle.</summary>
    public Color[] PaintWhole(int size, float part)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var corner in faces.SelectMany(face => new[] { face.A, face.B, face.C }))
        {
            var seen = Vector3.Transform(corner.Position - center, eye).AsVector2();
            min = Vector2.Min(min, seen);
            max = Vector2.Max(max, seen);
        }

        return Paint(size, MathF.Max(max.X - min.X, max.Y - min.Y) / 2 / part, (min + max) / 2);
    }

    /// <summary>The colours of a square picture, four points averaged for each.</summary>
    public Color[] Paint(int size, float shown) =>
        Paint(size, shown, Level > 0 ? Vector3.Transform(new Vector3(0, Level, 0) - center, eye).AsVector2() : new Vector2(0, Raise));

    static Vector3 Unpack(uint color) => new Vector3(color & 255, color >> 8 & 255, color >> 16 & 255) / 255;

    static Vector3 Linear(Vector3 color) => new(MathF.Pow(color.X, 2.2f), MathF.Pow(color.Y, 2.2f), MathF.Pow(color.Z, 2.2f));

    static Vector3 Grade(Vector3 light)
    {
        var c = light * 0.94f;
        c = c * (2.51f * c + new Vector3(0.03f)) / (c * (2.43f * c + new Vector3(0.59f)) + new Vector3(0.14f));
        c = Vector3.Clamp(c, Vector3.Zero, Vector3.One);
        c = new Vector3(MathF.Pow(c.X, 1 / 2.2f), MathF.Pow(c.Y, 1 / 2.2f), MathF.Pow(c.Z, 1 / 2.2f));
        var grey = Vector3.Dot(c, new Vector3(0.3f, 0.59f, 0.11f));
        c = Vector3.Lerp(new Vector3(grey), c, 0.9f);
        var warm = Math.Clamp((grey - 0.1f) / 0.65f, 0, 1);
        return Vector3.Lerp(
            c * new Vector3(0.93f, 0.98f, 1.1f) + new Vector3(0.01f, 0.012f, 0.03f), c * new Vector3(1.05f, 1, 0.93f), warm);
    }

    Color[] Paint(int size, float shown, Vector2 middle)
    {
        var image = new DepthImage(size * 2, size * 2);
        var scale = size / shown;
        for (var i = 0; i < faces.Length; i++)
            image.Draw(i, ToPicture(faces[i].A), ToPicture(faces[i].B), ToPicture(faces[i].C));

        var colors = new Color[size * size];
        Parallel.For(0, size, y =>
        {
            for (var x = 0; x < size; x++)
            {
                var sum = Vector3.Zero;
                var points = 0;
                for (var i = 0; i < 4; i++)
                {
                    var column = x * 2 + i % 2;
                    var row = y * 2 + i / 2;
                    if (IsCutOut && (image[column, row].Face < 0 || faces[image[column, row].Face].IsCutOut))
                        continue;

                    sum += ColorAt(image, column, row, scale);
                    points++;
                }

                colors[y * size + x] = points == 0 ? default : new Color(sum.X / points, sum.Y / points, sum.Z / points, points / 4f);
            }
        });
        return colors;

        Vector3 ToPicture(Vertex corner)
        {
            var seen = Vector3.Transform(corner.Position - center, eye);
            return new Vector3(size + (seen.X - middle.X) * scale, size - (seen.Y - middle.Y) * scale, seen.Z);
        }
    }

    Vector3 ColorAt(DepthImage image, int x, int y, float scale)
    {
        var (index, parts) = image[x, y];
        if (index < 0)
            return GroundAt((x + 0.5f - image.Width / 2f) / scale, (image.Height / 2f - y - 0.5f) / scale);

        var face = faces[index];
        var first = 1 - parts.X - parts.Y;
        var place = face.A.Position * first + face.B.Position * parts.X + face.C.Position * parts.Y;
        var normal = Vector3.Normalize(face.A.Normal * first + face.B.Normal * parts.X + face.C.Normal * parts.Y);
        var color = Unpack(face.A.Color) * first + Unpack(face.B.Color) * parts.X + Unpack(face.C.Color) * parts.Y;
        var open = ((face.A.Color >> 24) * first + (face.B.Color >> 24) * parts.X + (face.C.Color >> 24) * parts.Y) / 255;
        return Grade(Light(place, normal, Linear(color), open, face.A.Surface) * Exposure);
    }

    Vector3 GroundAt(float x, float y)
    {
        var from = center + Vector3.Transform(new Vector3(x, y, -100), Quaternion.Conjugate(eye));
        var way = Vector3.Transform(Vector3.UnitZ, Quaternion.Conjugate(eye));
        if (way.Y > -0.01f)
            return Grade(SkyColor);

        return Grade(Light(from - way * (from.Y / way.Y), Vector3.UnitY, Linear(Sand), 1, 0));
    }

    Vector3 Light(Vector3 place, Vector3 normal, Vector3 color, float open, uint surface)
    {
        float glow = (surface >> 8 & 255) / 255f, gloss = (surface >> 24) / 255f;
        var lit = MathF.Max(Vector3.Dot(normal, sun), 0) * (HasShadows && IsShaded(place + normal * 0.02f) ? 0 : 1);
        var light = SunColor * lit * (1 - 0.35f * (1 - open))
            + Vector3.Lerp(GroundColor, SkyColor, normal.Y / 2 + 0.5f) * (open * open * 0.9f + 0.1f) * 1.15f;
        var toEye = Vector3.Transform(-Vector3.UnitZ, Quaternion.Conjugate(eye));
        var rim = MathF.Pow(1 - MathF.Max(Vector3.Dot(normal, toEye), 0), 3);
        var seen = color * light + RimColor * (rim * 0.35f * open * (lit > 0 ? 1 : 0.3f));
        seen += SunColor
            * (gloss * MathF.Pow(MathF.Max(Vector3.Dot(normal, Vector3.Normalize(toEye + sun)), 0), 24) * 0.35f * (lit > 0 ? 1 : 0));
        return Vector3.Lerp(seen, color * 2.6f, glow);
    }

    void DrawShadow()
    {
        for (var i = 0; i < faces.Length; i++)
            shadow.Draw(i, ToSun(faces[i].A.Position), ToSun(faces[i].B.Position), ToSun(faces[i].C.Position));
    }

    bool IsShaded(Vector3 place)
    {
        var seen = ToSun(place);
        return shadow.DepthAt(seen.X, seen.Y) < seen.Z - reach * 0.008f;
    }

    Vector3 ToSun(Vector3 place)
    {
        var seen = Vector3.Transform(place - center, sunEye) / (reach * 1.1f);
        return new Vector3((seen.X + 1) * ShadowSize / 2, (1 - seen.Y) * ShadowSize / 2, seen.Z * reach * 1.1f);
    }
}
