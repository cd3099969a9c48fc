using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Finds where solid things in a picture stand so close that they take light from each other: at half the size, from the depths.
/// </summary>
sealed class OcclusionDrawer : IDisposable
{
    const int DepthSlot = 3;
    const int ShadeSlot = 4;

    readonly ShaderProgram find = new("Full.vert", "Occlusion.frag");
    readonly FullTriangle triangle = new();
    Vector2 size;
    Vector4 lens;
    Vector2 fog;
    float strength;
    uint depth;
    uint depthFrame;
    uint shade;
    TextureFrame? shadeFrame;

    /// <summary>Leaves a framebuffer of its own bound. The fog is where the haze begins and one through its length.</summary>
    public void Find(AmbientOcclusion effect, Camera camera, DrawTarget target, Vector2 fog)
    {
        var projection = camera.Projection;
        lens = new Vector4(1 / projection.M11, 1 / projection.M22, projection.M33, projection.M43);
        strength = effect.Strength;
        this.fog = fog;
        Prepare(target.Width, target.Height);
        target.CopyDepthTo(depthFrame);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();

        Rlgl.EnableFramebuffer(shadeFrame!.Id);
        Rlgl.Viewport(0, 0, target.Width / 2, target.Height / 2);
        find.Use();
        find.Set("uRadius", effect.Radius);
        UseDepth(find);
        triangle.Draw();
        Rlgl.EnableDepthTest();
    }

    /// <summary>Lets a shader that takes in "Openness.glsl" darken the picture.</summary>
    public void Apply(ShaderProgram shader)
    {
        UseDepth(shader);
        Rlgl.ActiveTextureSlot(ShadeSlot);
        Rlgl.EnableTexture(shade);
        shader.Set("uShade", ShadeSlot);
        shader.Set("uStrength", strength);
        shader.Set("uFog", fog);
    }

    public void Dispose()
    {
        find.Dispose();
        triangle.Dispose();
        Free();
    }

    void UseDepth(ShaderProgram shader)
    {
        Rlgl.ActiveTextureSlot(DepthSlot);
        Rlgl.EnableTexture(depth);
        shader.Set("uDepth", DepthSlot);
        shader.Set("uLens", lens);
    }

    unsafe void Prepare(int width, int height)
    {
        if (size == new Vector2(width, height))
            return;

        Free();
        size = new Vector2(width, height);
        depth = OpenGl.LoadDepthTexture(width, height);
        depthFrame = OpenGl.LoadDepthFrame(depth);
        shade = Rlgl.LoadTexture(null, width / 2, height / 2, PixelFormat.UncompressedR16G16B16A16, 1);
        Rlgl.TextureParameters(shade, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(shade, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(shade, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(shade, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        shadeFrame = new TextureFrame(shade);
    }

    void Free()
    {
        if (shadeFrame is null)
            return;

        // Takes the depth texture with it.
        Rlgl.UnloadFramebuffer(depthFrame);
        shadeFrame.Dispose();
        Rlgl.UnloadTexture(shade);
        shadeFrame = null;
    }
}
