using System.Numerics;

namespace Engine.Desktop;

/// <summary>Turns particles into instances: pictures that face the camera, or solid splinters where the effect has a mesh.</summary>
sealed class EffectDrawer(BatchStore store)
{
    readonly Mesh square = new(
    [
        Vertex.Textured(new Vector3(-0.5f, -0.5f, 0), 0, 1, Color.White),
        Vertex.Textured(new Vector3(-0.5f, 0.5f, 0), 0, 0, Color.White),
        Vertex.Textured(new Vector3(0.5f, 0.5f, 0), 1, 0, Color.White),
        Vertex.Textured(new Vector3(-0.5f, -0.5f, 0), 0, 1, Color.White),
        Vertex.Textured(new Vector3(0.5f, 0.5f, 0), 1, 0, Color.White),
        Vertex.Textured(new Vector3(0.5f, -0.5f, 0), 1, 1, Color.White),
    ]);

    readonly Texture disc = SoftDisc.Make(64);

    public void Add(ParticleEffect effect, View view, DrawList target)
    {
        var distance = Vector3.Dot(effect.Bounds.Center - view.Eye, view.Ahead);
        var isSolid = effect.Mesh.Exists();
        var batch = store.Find(
            isSolid ? effect.Mesh! : square, isSolid ? new Look(SurfaceKind.Standard, Look.Solid + 2, SurfaceTraits.None) : LookOf(effect));
        var size = effect.StaysBehind ? 1 : effect.Transform.Scale.X;
        foreach (ref readonly var particle in effect.Particles)
        {
            var color = effect.ColorOf(particle);
            var instance = new Instance { Color = isSolid ? color.WithAlpha(1) : color, Dye = uint.MaxValue };
            var place = effect.StaysBehind ? particle.Position : effect.Transform.ToWorld(particle.Position);
            var width = particle.Size * size * effect.Growth.At(particle.Part);
            instance.Place(isSolid ? Tumble(particle, place, width * MathF.Sqrt(color.A)) : Face(effect, particle, place, width, view));
            target.Add(batch, instance, distance);
        }
    }

    Look LookOf(ParticleEffect effect)
    {
        var material = effect.Materials.Length > 0 ? effect.Materials[0] : null;
        var kind = material is null ? SurfaceKind.Find(effect.Glows ? "Glow" : "Picture") : SurfaceKind.Find(material.Shader);
        return new Look(kind, Math.Max(material?.Queue ?? 0, Look.Clear), SurfaceTraits.None, material?.GetTexture("_MainTex") ?? disc);
    }

    static Matrix4x4 Tumble(in Particle particle, Vector3 place, float size) =>
        Matrix4x4.CreateScale(size)
        * Matrix4x4.CreateFromYawPitchRoll(particle.Turn * Rotation.ToRadians, particle.Turn * 0.03f, 0)
        * Matrix4x4.CreateTranslation(place);

    /// <summary>Turns a picture towards the camera; one with a trail also lies along its way.</summary>
    static Matrix4x4 Face(ParticleEffect effect, in Particle particle, Vector3 place, float width, View view)
    {
        var (sin, cos) = MathF.SinCos(particle.Turn * Rotation.ToRadians);
        var up = (view.Up * cos + view.Right * sin) * width;
        var right = (view.Right * cos - view.Up * sin) * width;
        if (effect.Trail > 0)
        {
            var way = effect.StaysBehind ? particle.Velocity : Vector3.Transform(particle.Velocity, effect.Transform.Rotation);
            way -= view.Ahead * Vector3.Dot(way, view.Ahead);
            up = way * effect.Trail + way.Normalized() * width;
            right = Vector3.Cross(way.Normalized(), view.Ahead) * width;
        }

        // A little nearer, so that the ground doesn't cut it.
        place -= view.Ahead * width / 2;
        return new Matrix4x4(right.X, right.Y, right.Z, 0, up.X, up.Y, up.Z, 0, 0, 0, 0, 0, place.X, place.Y, place.Z, 1);
    }
}
