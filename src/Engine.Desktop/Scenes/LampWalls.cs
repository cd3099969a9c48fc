using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>How far lamps shine to all sides before a wall or a trunk stops them: a row a lamp, from west over south and east to north.</summary>
sealed unsafe class LampWalls : IDisposable
{
    const int Directions = 256;

    /// <summary>What is lower stops no light, in metres. Standard.frag knows how high walls are.</summary>
    const float Height = 1.5f;

    /// <summary>Metres that a lamp has to move, or seconds that have to pass, until somebody looks again.</summary>
    const float Step = 0.04f, Patience = 0.7f;

    const int Solids = 1 << Layers.Default | 1 << Layers.Obstacles;

    readonly List<Collider> near = [];
    readonly float[] texels = new float[Directions * Lighting.MostLamps];
    uint texture;

    /// <summary>Puts the texture for these lamps into a slot.</summary>
    public void Use(IReadOnlyList<Light> lamps, int slot)
    {
        for (var i = 0; i < lamps.Count; i++)
            LookRound(lamps[i]).CopyTo(texels, i * Directions);

        Rlgl.ActiveTextureSlot(slot);
        fixed (float* first = texels)
        {
            if (texture == 0)
                Load(first);
            else if (lamps.Count > 0)
                Rlgl.UpdateTexture(texture, 0, 0, Directions, lamps.Count, PixelFormat.UncompressedR32, first);
        }

        Rlgl.EnableTexture(texture);
    }

    public void Dispose() => Rlgl.UnloadTexture(texture);

    float[] LookRound(Light lamp)
    {
        var place = lamp.Transform.Position;
        if (lamp.DeviceData is not Reach reach)
            lamp.DeviceData = reach = new Reach();
        if (Vector3.DistanceSquared(reach.Place, place) < Step * Step && Time.Now - reach.Time < Patience)
            return reach.Distances;

        reach.Place = place;
        reach.Time = Time.Now;
        var eye = place with { Y = Height };
        Physics.Current.FindTouching(new Bounds(eye, new Vector3(lamp.Range, 0, lamp.Range)), near, Solids);
        for (var i = 0; i < Directions; i++)
        {
            var (z, x) = MathF.SinCos((i + 0.5f) / Directions * MathF.Tau - MathF.PI);
            reach.Distances[i] = Measure(new Ray(eye, new Vector3(x, 0, z)), lamp.Range);
        }

        return reach.Distances;
    }

    float Measure(Ray ray, float length)
    {
        foreach (var collider in near)
        {
            if (collider is BoxCollider box && box.Cast(ray, length, out var distance))
                length = distance;
        }

        return length;
    }

    void Load(float* first)
    {
        texture = Rlgl.LoadTexture(first, Directions, Lighting.MostLamps, PixelFormat.UncompressedR32, 1);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_REPEAT);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    /// <summary>What was seen from a lamp's place.</summary>
    sealed class Reach
    {
        public float[] Distances { get; } = new float[Directions];

        public Vector3 Place { get; set; } = new(float.MaxValue);

        public double Time { get; set; } = double.NegativeInfinity;
    }
}
