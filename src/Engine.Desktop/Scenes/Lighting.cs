using System.Numerics;

namespace Engine.Desktop;

/// <summary>The lights that fall into a camera's picture: one sun and the lamps nearest to what it looks at.</summary>
sealed class Lighting
{
    public const int MostLamps = 8;

    readonly RenderList list = World.Current.Get<RenderList>();
    readonly List<(Light Light, float Distance)> lamps = [];
    readonly Vector4[] places = new Vector4[MostLamps];
    readonly Vector4[] colors = new Vector4[MostLamps];
    readonly int[] masks = new int[MostLamps];

    public Light? Sun { get; private set; }

    /// <summary>From the world to the sun.</summary>
    public Vector3 ToSun => Sun is null ? Vector3.UnitY : -Sun.Transform.Forward;

    public void Choose(View view)
    {
        Sun = null;
        lamps.Clear();
        var best = int.MinValue;
        foreach (var light in list.AllLights)
        {
            if ((light.Mask & view.Mask) == 0 || light.Intensity <= 0)
                continue;

            if (light.Kind == LightKind.Point)
            {
                if (view.Sees(light.Transform.Position, light.Range))
                    lamps.Add((light, Vector3.Distance(light.Transform.Position, view.Eye) - light.Range));
            }
            else if (Fit(light, view) > best)
            {
                Sun = light;
                best = Fit(light, view);
            }
        }

        lamps.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    public void Apply(ShaderProgram shader)
    {
        var count = Math.Min(lamps.Count, MostLamps);
        for (var i = 0; i < count; i++)
        {
            var lamp = lamps[i].Light;
            places[i] = new Vector4(lamp.Transform.Position, 1 / (lamp.Range * lamp.Range));
            colors[i] = new Vector4(Linear(lamp.Color) * lamp.Intensity, 1);
            masks[i] = lamp.Mask;
        }

        var look = SceneLook.Current;
        shader.Set("uSun", ToSun);
        shader.Set("uSunColor", Sun is null ? Vector3.Zero : Linear(Sun.Color) * Sun.Intensity);
        shader.Set("uSky", Linear(look.AmbientSky));
        shader.Set("uEquator", Linear(look.AmbientEquator));
        shader.Set("uFogColor", Linear(look.FogColor));
        shader.Set("uFog", new Vector2(look.FogStart, look.FogEnd > look.FogStart ? 1 / (look.FogEnd - look.FogStart) : 0));
        shader.Set("uLampCount", count);
        shader.Set("uLampPlaces", places);
        shader.Set("uLampColors", colors);
        shader.Set("uLampMasks", masks);
    }

    /// <summary>The light that the eye sees as a colour of the screen.</summary>
    public static Vector3 Linear(Color color) => new(Linear(color.R), Linear(color.G), Linear(color.B));

    static float Linear(float value) => MathF.Pow(value, 2.2f);

    /// <summary>The sun that shares most layers with the camera is the camera's own; of equals, the one made for fewer layers.</summary>
    static int Fit(Light sun, View view) =>
        BitOperations.PopCount((uint)(sun.Mask & view.Mask)) * 64 - BitOperations.PopCount((uint)sun.Mask);
}
