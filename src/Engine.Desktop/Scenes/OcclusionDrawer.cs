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
    uint shade;
    uint openness;
    TextureFrame? shadeFrame;
    TextureFrame? opennessFrame;

    /// <summary>Leaves a framebuffer of its own bound. The fog is where the haze begins and one through its length.</summary>
    public void Find(AmbientOcclusion effect, Camera camera, DrawTarget target, Vector2 fog)
    {
        Prepare(target.Width, target.Height);
        target.CopyDepthTo(depthFrame);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.Viewport(0, 0, target.Width / 2, target.Height / 2);
        Rlgl.ActiveTextureSlot(DepthSlot);
        Rlgl.EnableTexture(depth);

        Rlgl.EnableFramebuffer(shadeFrame!.Id);
        Use(find, camera);
        find.Set("uRadius", effect.Radius);
        triangle.Draw();

        Rlgl.EnableFramebuffer(opennessFrame!.Id);
        Rlgl.ActiveTextureSlot(TextureSlots.Surface);
        Rlgl.EnableTexture(shade);
        Use(smooth, camera);
        smooth.Set("uShade", TextureSlots.Surface);
        smooth.Set("uStrength", effect.Strength);
        smooth.Set("uFog", fog);
        triangle.Draw();
        Rlgl.EnableDepthTest();
    }

    /// <summary>Puts what is left of the light into a texture slot.</summary>
    public void Use(int slot)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(openness);
    }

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

    static unsafe uint Load(int width, int height, PixelFormat format)
    {
        var id = Rlgl.LoadTexture(null, width, height, format, 1);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        return id;
    }

    void Prepare(int width, int height)
    {
        if (size == new Vector2(width, height))
            return;

        Free();
        size = new Vector2(width, height);
        depth = OpenGl.LoadDepthTexture(width, height);
        depthFrame = OpenGl.LoadDepthFrame(depth);
        shade = Load(width / 2, height / 2, PixelFormat.UncompressedR16G16B16A16);
        shadeFrame = new TextureFrame(shade);
        openness = Load(width / 2, height / 2, PixelFormat.UncompressedR8G8B8A8);
        opennessFrame = new TextureFrame(openness);
    }

    void Free()
    {
        if (shadeFrame is null)
            return;

        // Takes the depth texture with it.
        Rlgl.UnloadFramebuffer(depthFrame);
        shadeFrame.Dispose();
        opennessFrame?.Dispose();
        Rlgl.UnloadTexture(shade);
        Rlgl.UnloadTexture(openness);
        shadeFrame = null;
    }
}
