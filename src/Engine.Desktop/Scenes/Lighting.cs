using System.Numerics;

namespace Engine.Desktop;

/// <summary>The lights that fall into a camera's picture: one sun and the lamps nearest to what it looks at.</summary>
sealed class Lighting
{
    public const int MostLamps = 8;

    readonly RenderList list = World.Current.Get<RenderList>();
    readonly List<(Light Light, float Distance)> lamps = [];
    readonly List<Light> nearest = [];
    readonly Vector4[] places = new Vector4[MostLamps];
    readonly Vector3[] colors = new Vector3[MostLamps];
    readonly Vector3[] beams = new Vector3[MostLamps];
    readonly int[] masks = new int[MostLamps];

    public Light? Sun { get; private set; }

    /// <summary>From the world to the sun.</summary>
    public Vector3 ToSun => Sun is null ? Vector3.UnitY : -Sun.Transform.Forward;

    /// <summary>The lamps that shine, in the order in which the shaders know them.</summary>
    public IReadOnlyList<Light> Lamps => nearest;

    /// <summary>For how many lamps the shaders are made: none or a power of two, so that there are only few shaders.</summary>
    public int LampCount { get; private set; }

    /// <summary>Whether a lamp leaves out some of the layers that the camera sees.</summary>
    public bool IsMasked { get; private set; }

    public void Choose(View view)
    {
        Sun = null;
        IsMasked = false;
        lamps.Clear();
        var best = int.MinValue;
        foreach (var light in list.AllLights)
        {
            if ((light.Mask & view.Mask) == 0 || light.Intensity <= 0)
                continue;

            if (light.Kind == LightKind.Point)
            {
                if (!view.IsPlain && view.Sees(light.Transform.Position, light.Range))
                    lamps.Add((light, Vector3.Distance(light.Transform.Position, view.Eye) - light.Range));
            }
            else if (Fit(light, view) > best)
            {
                Sun = light;
                best = Fit(light, view);
            }
        }

        lamps.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        if (lamps.Count > MostLamps)
            lamps.RemoveRange(MostLamps, lamps.Count - MostLamps);
        nearest.Clear();
        foreach (var (lamp, _) in lamps)
            nearest.Add(lamp);
        LampCount = lamps.Count == 0 ? 0 : (int)BitOperations.RoundUpToPowerOf2((uint)lamps.Count);
        foreach (var (lamp, _) in lamps)
            IsMasked |= (view.Mask & ~lamp.Mask) != 0;
    }

    public void Apply(ShaderProgram shader, View view, bool hasFog)
    {
        var look = SceneLook.Current;
        colors.AsSpan().Clear();
        for (var i = 0; i < lamps.Count; i++)
        {
            var lamp = lamps[i].Light;
            places[i] = new Vector4(lamp.Transform.Position, 1 / (lamp.Range * lamp.Range));
            colors[i] = Linear(lamp.Color) * (lamp.Intensity * look.LampGlow);
            beams[i] = BeamOf(lamp);
            masks[i] = lamp.Mask;
        }

        shader.Set("uSun", ToSun);
        shader.Set("uSunColor", Sun is null ? Vector3.Zero : Linear(Sun.Color) * Sun.Intensity);
        shader.Set("uSky", Linear(look.AmbientSky));
        shader.Set("uEquator", Linear(look.AmbientEquator));
        shader.Set("uFogColor", Haze(look));
        shader.Set("uLamps", look.LampGlow);
        shader.Set("uFog", hasFog ? Fog(view) : default);
        if (LampCount == 0)
            return;

        shader.Set("uLampPlaces", places.AsSpan(0, LampCount));
        shader.Set("uLampColors", colors.AsSpan(0, LampCount));
        shader.Set("uLampBeams", beams.AsSpan(0, LampCount));
        shader.Set("uLampMasks", masks.AsSpan(0, LampCount));
    }

    /// <summary>How far ahead the haze begins, and one through its length.</summary>
    public static Vector2 Fog(View view)
    {
        var look = SceneLook.Current;
        return new Vector2(look.FogStart + ToGround(view), look.FogEnd > look.FogStart ? 1 / (look.FogEnd - look.FogStart) : 0);
    }

    /// <summary>The light that the haze scatters.</summary>
    public static Vector3 Haze(SceneLook look) => Vector3.Lerp(Linear(look.FogColor), Linear(look.AmbientSky), look.SkyInHaze);

    /// <summary>The light that the eye sees as a colour of the screen.</summary>
    public static Vector3 Linear(Color color) => new(Linear(color.R), Linear(color.G), Linear(color.B));

    /// <summary>Where a lamp's beam points, over the ground, and the cosine at its edge; all places are within that of a lamp without one.</summary>
    static Vector3 BeamOf(Light lamp)
    {
        var ahead = lamp.Transform.Forward;
        return lamp.Beam < 180
            ? new Vector3(Vector2.Normalize(new Vector2(ahead.X, ahead.Z)), MathF.Cos(lamp.Beam * Rotation.ToRadians))
            : new Vector3(0, 0, -3);
    }

    /// <summary>How far the ground is in the middle of the picture, so that the air stays clear when the camera moves away.</summary>
    static float ToGround(View view) => view.Ahead.Y < -0.1f ? Math.Max(view.Eye.Y, 0) / -view.Ahead.Y : 0;

    static float Linear(float value) => MathF.Pow(value, 2.2f);

    /// <summary>The sun that shares most layers with the camera is the camera's own; of equals, the one made for fewer layers.</summary>
    static int Fit(Light sun, View view) =>
        BitOperations.PopCount((uint)(sun.Mask & view.Mask)) * 64 - BitOperations.PopCount((uint)sun.Mask);
}
