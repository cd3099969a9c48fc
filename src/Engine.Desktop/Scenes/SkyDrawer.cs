using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws the sky wherever nothing stands before it.</summary>
sealed class SkyDrawer : IDisposable
{
    readonly ShaderProgram shader = new("Full.vert", "Sky.frag");
    readonly FullTriangle triangle = new();

    public void Draw(Camera camera, Vector2 size)
    {
        var look = SceneLook.Current;
        var place = camera.Transform;
        var height = camera.IsOrthographic ? 0 : 1 / camera.Projection.M22;
        shader.Use();
        shader.Set("uAhead", place.Forward);
        shader.Set("uRight", place.Right * height * size.X / size.Y);
        shader.Set("uUp", place.Up * height * (camera.Target is null ? 1 : -1));
        shader.Set("uZenith", Lighting.Linear(look.Sky.Has("_Color") ? look.Sky.Color : look.AmbientSky));
        shader.Set("uHorizon", Lighting.Linear(look.Sky.Has("_Horizon") ? look.Sky.GetColor("_Horizon") : look.FogColor));
        shader.Set("uTurn", look.Sky.GetFloat("_Rotation") * Rotation.ToRadians);
        shader.Set("uSize", size);
        shader.Set("uVignette", camera.Target is null ? 0.75f : 0);
        OpenGl.SetDepthTest(OpenGl.LessOrEqual);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        triangle.Draw();
    }

    public void Dispose()
    {
        shader.Dispose();
        triangle.Dispose();
    }
}
