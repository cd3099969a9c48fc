using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Finds where solid things in a picture stand so close that they take light from each other: at half the size, from the depths.
/// </summary>
sealed class OcclusionDrawer : IDisposable
{
    const int DepthSlot = 3;

    readonly ShaderProgram find = new("Full.vert", "Occlusion.frag");
    readonly ShaderProgram smooth = new("Full.vert", "Openness.frag");
    readonly FullTriangle triangle = new();
    Vector2 size;
    uint depth;
    uint depthFrame;
    ShaderPicture? shade;
    ShaderPicture? openness;

    /// <summary>Leaves a framebuffer of its own bound. The fog is where the haze begins and one through its length.</summary>
    public void Find(AmbientOcclusion effect, Camera camera, DrawTarget target, Vector2 fog, Openings openings)
    {
        Prepare(target.Width, target.Height);
        target.CopyDepthTo(depthFrame);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.Viewport(0, 0, target.Width / 2, target.Height / 2);
        Rlgl.ActiveTextureSlot(DepthSlot);
        Rlgl.EnableTexture(depth);

        shade!.Begin();
        Use(find, camera);
        find.Set("uRadius", effect.Radius);
        triangle.Draw();

        openness!.Begin();
        shade.Use(TextureSlots.Surface);
        Use(smooth, camera);
        smooth.Set("uShade", TextureSlots.Surface);
        smooth.Set("uStrength", effect.Strength);
        smooth.Set("uFog", fog);
        openings.ApplyDiscs(smooth);
        triangle.Draw();
        Rlgl.EnableDepthTest();
    }

    /// <summary>Puts what is left of the light into a texture slot.</summary>
    public void Use(int slot) => openness!.Use(slot);

    public void Dispose()
    {
        find.Dispose();
        smooth.Dispose();
        triangle.Dispose();
        Free();
    }

    static void Use(ShaderProgram shader, Camera camera)
    {
        var lens = camera.Projection;
        shader.Use();
        shader.Set("uDepth", DepthSlot);
        shader.Set("uLens", new Vector4(1 / lens.M11, 1 / lens.M22, lens.M33, lens.M43));
    }

    void Prepare(int width, int height)
    {
        if (size == new Vector2(width, height))
            return;

        Free();
        size = new Vector2(width, height);
        depth = OpenGl.LoadDepthTexture(width, height);
        depthFrame = OpenGl.LoadDepthFrame(depth);
        shade = new ShaderPicture(width / 2, height / 2, PixelFormat.UncompressedR16G16B16A16);
        openness = new ShaderPicture(width / 2, height / 2);
    }

    void Free()
    {
        if (shade is null)
            return;

        // Takes the depth texture with it.
        Rlgl.UnloadFramebuffer(depthFrame);
        shade.Dispose();
        openness?.Dispose();
        shade = null;
    }
}
