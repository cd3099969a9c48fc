using System.Numerics;
using Engine;

namespace ContentBuilder.Models.Shapes;

/// <summary>
/// Draws the shape of a line as often as the line says: turned ("rot"), in a row ("n", "step", "rstep", "grow"), astray ("jit") and with
/// a twin on the other side ("mirror").
/// </summary>
sealed class ShapeRow
{
    /// <summary>Cloth and flesh are lit rounder than wood and stone.</summary>
    const float BodySoftness = 0.65f;

    readonly Look look;
    readonly Vector3 place, step, turn, turnStep;
    readonly Action<FacePen> draw;
    readonly int count;
    readonly float growth, strays, softness, raggedness;
    readonly uint seed;

    public ShapeRow(string kind, Look look, TextLine line, int seed, bool isBody)
    {
        this.look = look;
        (place, draw) = ShapeReader.Read(kind, line);
        count = (int)line.Option("n", 1);
        growth = line.Option("grow", 1);
        strays = line.Option("jit", 0);
        softness = MathF.Max(line.Option("soft", 0), isBody && kind is ("limb" or "loft") ? BodySoftness : 0);
        raggedness = line.Option("jag", 0);
        step = line.Option("step", default(Vector3));
        turn = line.Option("rot", default(Vector3));
        turnStep = line.Option("rstep", default(Vector3));
        HasTwin = line.Flag("mirror");
        this.seed = Hash(line.Text, (uint)seed);

        // A shape that can't be drawn has to fail while its line is read.
        draw(new FacePen(look, new Random(0), false));
    }

    /// <summary>The shape stands on both sides of the model.</summary>
    public bool HasTwin { get; }

    public IEnumerable<Face> Draw(bool simple, float longestSide)
    {
        for (var i = 0; i < count; i++)
        {
            var random = new Random((int)(seed + (uint)i * 7919));
            var pen = new FacePen(look, random, simple) { Softness = softness, Raggedness = raggedness, LongestSide = longestSide };
            var angles = turn + turnStep * i + new Vector3(pen.Stray(), pen.Stray(), pen.Stray()) * strays * 40;
            var at = place + step * i + new Vector3(pen.Stray(), pen.Stray(), pen.Stray()) * strays;
            var brightness = 1 + pen.Stray() * look.Variety;
            draw(pen);
            var rotation = Rotation.Euler(angles);
            var size = MathF.Pow(growth, i);
            foreach (var face in pen.Faces)
            {
                face.A = Move(face.A);
                face.B = Move(face.B);
                face.C = Move(face.C);
                face.Normal = Vector3.Transform(face.Normal, rotation);
                face.Brightness *= brightness;
                yield return face;
            }

            Corner Move(Corner corner) =>
                new(Vector3.Transform(corner.Place * size, rotation) + at, Vector3.Transform(corner.Normal, rotation));
        }
    }

    /// <summary>A number that stays the same as long as the line does, so that one edit doesn't change the rest of the model.</summary>
    static uint Hash(string text, uint seed)
    {
        var hash = 2166136261 ^ seed * 31;
        foreach (var letter in text)
            hash = (hash ^ letter) * 16777619;
        return hash & int.MaxValue;
    }
}
