using System.Numerics;

namespace Engine;

/// <summary>Shows the particles of an effect among widgets. Their sizes and speeds count in interface units.</summary>
static class EffectDrawing
{
    public static void Show(Painter painter, ParticleEffect effect, PixelView view, float alpha)
    {
        painter.BeginWidget(view.Of(effect.StaysBehind ? Matrix4x4.Identity : effect.Transform.Matrix), alpha, null);
        var texture = effect.Materials.Length > 0 ? effect.Materials[0].GetTexture("_MainTex") : null;
        foreach (ref readonly var particle in effect.Particles)
        {
            var size = particle.Size * effect.Growth.At(particle.Part) / 2;
            var (up, right) = Axes(effect, particle, size);
            var place = new Vector2(particle.Position.X, particle.Position.Y);
            painter.ShowParticle(texture, place, right, up, effect.ColorOf(particle), effect.Glows);
        }
    }

    /// <summary>Half the height and width of a particle: turned, or drawn out along its way.</summary>
    static (Vector2 Up, Vector2 Right) Axes(ParticleEffect effect, in Particle particle, float size)
    {
        var way = new Vector2(particle.Velocity.X, particle.Velocity.Y);
        if (effect.Trail > 0 && way != Vector2.Zero)
        {
            var ahead = Vector2.Normalize(way);
            return (ahead * size + way * effect.Trail / 2, new Vector2(ahead.Y, -ahead.X) * size);
        }

        var (sin, cos) = MathF.SinCos(particle.Turn * Rotation.ToRadians);
        return (new Vector2(-sin, cos) * size, new Vector2(cos, sin) * size);
    }
}
