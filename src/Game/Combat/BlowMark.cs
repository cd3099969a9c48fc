using System.Numerics;
using Engine;
using Rules;

namespace Zell.Character;

/// <summary>
/// A flat shape that grows, sweeps and fades each time it is shown: the arc of a swing, the streak of a shot, the red area of a blow that
/// is coming. Its curves run from 0 to 1 over its seconds.
/// </summary>
[Element("BlowMark")]
public sealed class BlowMark : Component
{
    const float SegmentAngle = 6;

    /// <summary>
    /// Metres by which a warning reaches farther than its blow on all sides: that also hits whoever has only a shoulder within its reach, and whoever
    /// has both feet off the red ground should be safe.
    /// </summary>
    public const float Shoulder = RedGround.Shoulder;

    static readonly Curve steady = new(new CurveKey(0, 1));

    [NotCopied] MeshRenderer? drawn;
    [NotCopied] double start;

    /// <summary>The part of a strip that is left where something will stop whoever dashes along it.</summary>
    [NotCopied] float open = 1;

    /// <summary>Metres from its object at which the shape begins and ends.</summary>
    public Vector2 Reach { get; set; } = new(0, 1);

    /// <summary>The degrees that a fan covers; 0 for a strip that points ahead.</summary>
    public float Angle { get; set; }

    /// <summary>How wide a strip is where it begins and where it ends.</summary>
    public Vector2 Width { get; set; } = Vector2.One;

    /// <summary>The colour where the shape begins.</summary>
    public Color Near { get; set; } = Color.White;

    public Color Far { get; set; } = Color.White;

    /// <summary>A fan thins out towards its right, as behind a blade that goes to the left.</summary>
    public bool Trails { get; set; }

    public float Seconds { get; set; } = 1;

    /// <summary>Lies on the ground and has to be seen, whatever stands before it.</summary>
    public bool Warns { get; set; }

    /// <summary>Degrees that it turns to the left until it lies straight.</summary>
    public float Sweep { get; set; }

    /// <summary>Its size; a strip keeps its width.</summary>
    public Curve Growth { get; set; } = steady;

    public Curve Alpha { get; set; } = steady;

    protected override void OnShown()
    {
        if (drawn is null)
        {
            var shared = World.Current.Get<Shared>();
            var shape = new Shape(Reach, Angle, Width, Near, Far, Trails);
            if (Warns)
                shape = WithShoulders(shape);
            if (!shared.Meshes.TryGetValue(shape, out var mesh))
                shared.Meshes[shape] = mesh = shape.ToMesh();
            drawn = Object.GetOrAdd<MeshRenderer>();
            drawn.Mesh = mesh;
            drawn.Materials = Warns ? shared.Warning : shared.Materials;
            drawn.CastsShadow = false;
        }

        start = Time.Now;
        open = 1;
        OnFrame();
    }

    protected override void OnFrame()
    {
        var part = Math.Clamp((float)(Time.Now - start) / MathF.Max(Seconds, Rotation.Smallest), 0, 1);
        if (Warns && Angle == 0 && Object.GetAbove<CharacterCombat>()?.SkillMgr?.RunningSkill?.Dash is { } dash)
            open = 1 - dash.LostWay / (Reach.Y + Shoulder);
        var size = Growth.At(part) * open;
        Transform.LocalScale = new Vector3(Angle > 0 ? size : 1, 1, size);
        if (Sweep != 0)
            Transform.LocalRotation = Rotation.Yaw(Sweep * MathF.Pow(1 - part, 3));
        drawn!.Tint = Color.White.WithAlpha(Alpha.At(part));
    }

    static Shape WithShoulders(Shape blow) => blow with
    {
        Reach = new Vector2(blow.Reach.X > 0 ? blow.Reach.X + Shoulder : 0, blow.Reach.Y + Shoulder),
        Angle = RedGround.AngleOf(blow.Angle, blow.Reach.Y),
        Width = blow.Width + new Vector2(2 * Shoulder),
    };

    /// <summary>Marks of one shape have one mesh, and so are drawn together.</summary>
    sealed class Shared
    {
        public Dictionary<Shape, Mesh> Meshes { get; } = [];

        public Material[] Materials { get; } = [new("Picture")];

        public Material[] Warning { get; } = [new("Area") { Queue = 3001 }];
    }

    readonly record struct Shape(Vector2 Reach, float Angle, Vector2 Width, Color Near, Color Far, bool Trails)
    {
        public Mesh ToMesh()
        {
            var count = Math.Max(1, (int)(Angle / SegmentAngle));
            var corners = new List<Vertex>();
            for (var i = 0; i < count; i++)
            {
                var left = (float)i / count;
                var right = (i + 1f) / count;
                corners.AddRange(At(left, false), At(left, true), At(right, true), At(left, false), At(right, true), At(right, false));
            }

            return new Mesh([.. corners]) { Name = nameof(BlowMark) };
        }

        /// <param name="across">From 0 at the left to 1 at the right.</param>
        /// <param name="isFar">On the outer edge.</param>
        Vertex At(float across, bool isFar)
        {
            var strength = Trails ? MathF.Min(across * 8, 1 - across * across) : 1;
            var distance = isFar ? Reach.Y : float.Lerp(Reach.Y, Reach.X, strength);
            var place = Angle > 0
                ? Vector3.Transform(Vector3.UnitZ * distance, Rotation.Yaw((across - 0.5f) * Angle))
                : new Vector3((across - 0.5f) * (isFar ? Width.Y : Width.X), 0, distance);
            var color = isFar ? Far : Near;
            return Vertex.Textured(place, 0, 0, color.WithAlpha(color.A * MathF.Sqrt(strength)));
        }
    }
}
