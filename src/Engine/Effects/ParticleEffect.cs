using System.Numerics;

namespace Engine;

/// <summary>
/// Throws out small things that fly, change and vanish: smoke, sparks, splinters. Showing the object starts the effect anew. Pairs of
/// numbers are the least and the most, between which each particle gets its own.
/// </summary>
[Element("Particles")]
public sealed class ParticleEffect : Renderer
{
    /// <summary>A slower frame counts as several, so that the effect looks the same.</summary>
    const float LongestStep = 0.05f;
    const float LongestFrame = 2;

    [NotCopied] Particle[] particles = [];
    [NotCopied] int count;
    [NotCopied] float time;
    [NotCopied] float due;
    [NotCopied] Bounds bounds;

    /// <summary>Particles a second.</summary>
    public float Rate { get; set; } = 10;

    /// <summary>Particles that come at once at the start, and again with each round.</summary>
    public int Burst { get; set; }

    /// <summary>Seconds that a round lasts.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>Begins another round after each one.</summary>
    public bool Loop { get; set; } = true;

    /// <summary>Begins as if it had run for a while.</summary>
    public bool Warm { get; set; }

    /// <summary>The most particles at a time.</summary>
    public int Limit { get; set; } = 200;

    /// <summary>Seconds that a particle lives.</summary>
    public Vector2 Life { get; set; } = new(1, 1);

    /// <summary>Metres a second at the start.</summary>
    public Vector2 Speed { get; set; } = new(1, 1);

    public Vector2 Size { get; set; } = new(0.2f, 0.2f);

    /// <summary>Degrees a second that a particle turns.</summary>
    public Vector2 Spin { get; set; }

    /// <summary>Half the box around the object from which particles come.</summary>
    public Vector3 Area { get; set; }

    /// <summary>Degrees by which their way can differ from the object's upward direction; 180 for all sides.</summary>
    public float Spread { get; set; } = 20;

    /// <summary>Metres a second by which the fall grows each second; below 0 they rise.</summary>
    public float Gravity { get; set; }

    /// <summary>How much of the speed is lost in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Colours them all.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>The colours through which each particle goes in its life.</summary>
    public Color[] Colors { get; set; } = [Color.White, Color.White.WithAlpha(0)];

    /// <summary>How the size changes in a particle's life.</summary>
    public Curve Growth { get; set; } = new(new CurveKey(0, 1));

    /// <summary>Seconds of flight that a particle shows as its length; 0 for round ones.</summary>
    public float Trail { get; set; }

    /// <summary>Adds light instead of covering what is behind.</summary>
    public bool Glows { get; set; }

    /// <summary>Leaves particles where they are when the object moves.</summary>
    public bool StaysBehind { get; set; }

    /// <summary>Whether new particles come.</summary>
    [field: NotCopied]
    public bool IsPlaying { get; private set; }

    /// <summary>Whether there is or will be anything to see.</summary>
    public bool IsAlive => IsPlaying || count > 0;

    /// <summary>The particles, in the world when they stay behind, else as the object sees them.</summary>
    public ReadOnlySpan<Particle> Particles => particles.AsSpan(0, count);

    public override Bounds Bounds => StaysBehind ? bounds : bounds.Transformed(Transform.Matrix);

    /// <summary>Starts anew without the old particles.</summary>
    public void Play()
    {
        count = 0;
        time = due = 0;
        IsPlaying = true;
        Add(Burst);
        if (Warm)
            Step(Life.Y);
    }

    /// <summary>Lets no more particles come; those that fly live on.</summary>
    public void Stop() => IsPlaying = false;

    /// <summary>The colour of a particle at its age.</summary>
    public Color ColorOf(in Particle particle)
    {
        if (Colors.Length == 0)
            return Color;

        var place = particle.Part * (Colors.Length - 1);
        var first = Math.Min((int)place, Colors.Length - 1);
        return Color * Color.Lerp(Colors[first], Colors[Math.Min(first + 1, Colors.Length - 1)], place - first);
    }

    internal void Step(float seconds)
    {
        for (seconds = Math.Min(seconds, LongestFrame); seconds > 0; seconds -= LongestStep)
        {
            Move(Math.Min(seconds, LongestStep));
            if (IsPlaying)
                Emit(Math.Min(seconds, LongestStep));
        }

        Measure();
    }

    protected override void OnShown()
    {
        base.OnShown();
        World.Current.Get<EffectList>().Add(this);
        Play();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        World.Current.Get<EffectList>().Remove(this);
        IsPlaying = false;
        count = 0;
    }

    /// <summary>Moves what lives and closes the gaps of what died, in the old order.</summary>
    void Move(float seconds)
    {
        var kept = 0;
        var slower = MathF.Max(1 - Drag * seconds, 0);
        var fall = Vector3.UnitY * Gravity * seconds;
        if (!StaysBehind)
            fall = Vector3.Transform(fall, Quaternion.Conjugate(Transform.Rotation));
        for (var i = 0; i < count; i++)
        {
            var particle = particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
                continue;

            particle.Velocity = (particle.Velocity - fall) * slower;
            particle.Position += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
            particles[kept++] = particle;
        }

        count = kept;
    }

    void Emit(float seconds)
    {
        time += seconds;
        due += Rate * seconds;
        Add((int)due);
        due -= (int)due;
        if (time < Duration)
            return;

        time = Duration > 0 ? time % Duration : 0;
        if (Loop)
            Add(Burst);
        else
            IsPlaying = false;
    }

    void Add(int wanted)
    {
        wanted = Math.Min(wanted, Limit - count);
        if (count + wanted > particles.Length)
            Array.Resize(ref particles, Math.Min(Limit, Math.Max(count + wanted, particles.Length * 2)));
        for (var i = 0; i < wanted; i++)
            particles[count++] = Make(World.Current.Random);
    }

    Particle Make(RandomSource random)
    {
        var place = Area * new Vector3(random.Range(-1f, 1f), random.Range(-1f, 1f), random.Range(-1f, 1f));
        var way = Direction(random) * random.Range(Speed.X, Speed.Y);
        if (StaysBehind)
        {
            place = Transform.ToWorld(place);
            way = Vector3.Transform(way, Transform.Rotation);
        }
        return new Particle
        {
            Position = place,
            Velocity = way,
            Life = MathF.Max(random.Range(Life.X, Life.Y), 0.001f),
            Size = random.Range(Size.X, Size.Y),
            Turn = random.Range(0f, 360f),
            Spin = random.Range(Spin.X, Spin.Y),
        };
    }

    /// <summary>A direction within the spread about the y axis, all equally likely.</summary>
    Vector3 Direction(RandomSource random)
    {
        var up = random.Range(MathF.Cos(Spread * Rotation.ToRadians), 1f);
        var (sin, cos) = MathF.SinCos(random.Value * MathF.Tau);
        var flat = MathF.Sqrt(1 - up * up);
        return new Vector3(sin * flat, up, cos * flat);
    }

    void Measure()
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        for (var i = 0; i < count; i++)
        {
            min = Vector3.Min(min, particles[i].Position);
            max = Vector3.Max(max, particles[i].Position);
        }

        bounds = count == 0 ? default : Bounds.Between(min - new Vector3(Size.Y), max + new Vector3(Size.Y));
    }
}
