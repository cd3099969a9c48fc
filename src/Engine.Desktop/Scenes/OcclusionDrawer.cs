using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Darkens the solid things in a picture where others stand close: found at half the size from the depths, then drawn over the colours.
/// </summary>
sealed class OcclusionDrawer : IDisposable
{
    const int DepthSlot = 3;

    readonly ShaderProgram find = new("Full.vert", "Occlusion.frag");
    readonly ShaderProgram apply = new("Full.vert", "Occluded.frag");
    readonly FullTriangle triangle = new();
    Vector2 size;
    uint depth;
    uint depthFrame;
    uint shade;
    TextureFrame? shadeFrame;

    /// <summary>Draws into the target, which stays bound. The fog is where the haze begins and one through its length.</summary>
    public void Draw(AmbientOcclusion effect, Camera camera, DrawTarget target, Vector2 fog)
    {
        Prepare(target.Width, target.Height);
        target.CopyDepthTo(depthFrame);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.ActiveTextureSlot(DepthSlot);
        Rlgl.EnableTexture(depth);

        Rlgl.EnableFramebuffer(shadeFrame!.Id);
        Rlgl.Viewport(0, 0, target.Width / 2, target.Height / 2);
        Use(find, camera);
        find.Set("uRadius", effect.Radius);
        triangle.Draw();

        target.Begin();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Multiplied);
        Rlgl.ActiveTextureSlot(TextureSlots.Surface);
        Rlgl.EnableTexture(shade);
        Use(apply, camera);
        apply.Set("uShade", TextureSlots.Surface);
        apply.Set("uStrength", effect.Strength);
        apply.Set("uFog", fog);
        triangle.Draw();
        Rlgl.EnableDepthTest();
    }

    public void Dispose()
    {
        find.Dispose();
        apply.Dispose();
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
