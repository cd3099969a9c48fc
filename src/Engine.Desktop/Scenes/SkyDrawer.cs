using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws the sky wherever nothing stands before it.</summary>
sealed class SkyDrawer : IDisposable
{
    readonly ShaderProgram shader = new("Full.vert", "Sky.frag");
    readonly FullTriangle triangle = new();

    public void Draw(Camera camera, View view, Vector2 size)
    {
        var look = SceneLook.Current;
        var sky = camera.Sky ?? look.Sky;
        var height = camera.IsOrthographic ? 0 : 1 / camera.Projection.M22;
        shader.Use();
        shader.Set("uAhead", view.Ahead);
        shader.Set("uRight", view.Right * height * camera.Aspect);
        shader.Set("uUp", view.Up * height * (camera.Target is null ? 1 : -1));
        shader.Set("uZenith", Lighting.Linear(sky.Has("_Color") ? sky.Color : look.AmbientSky));
        shader.Set("uHorizon", sky.Has("_Horizon") ? Lighting.Linear(sky.GetColor("_Horizon")) : Lighting.Haze(look));
        shader.Set("uTurn", sky.GetFloat("_Rotation") * Rotation.ToRadians);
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
