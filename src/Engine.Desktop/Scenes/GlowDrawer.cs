using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Lets lamps and fires shine beyond their edges: found at a quarter of the size and spread twice.</summary>
sealed class GlowDrawer : IDisposable
{
    const int Part = 4;

    readonly ShaderProgram find = new("Full.vert", "Glow.frag", "FIND");
    readonly ShaderProgram spread = new("Full.vert", "Glow.frag");
    readonly FullTriangle triangle = new();
    ShaderPicture? spreadOnce;
    ShaderPicture? glow;
    Vector2 size;

    /// <summary>Leaves a framebuffer of its own bound.</summary>
    public void Find(uint picture, int width, int height)
    {
        Prepare(width / Part, height / Part);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(picture);
        DrawTo(glow!, find, new Vector2(2f / width, 2f / height));
        glow!.Use(0);
        DrawTo(spreadOnce!, spread, new Vector2(11 / size.X, 11 / size.Y));
        spreadOnce!.Use(0);
        DrawTo(glow, spread, new Vector2(5 / size.X, 5 / size.Y));
    }

    /// <summary>Puts what shines into a texture slot.</summary>
    public void Use(int slot) => glow!.Use(slot);

    public void Dispose()
    {
        find.Dispose();
        spread.Dispose();
        triangle.Dispose();
        Free();
    }

    void DrawTo(ShaderPicture picture, ShaderProgram shader, Vector2 step)
    {
        picture.Begin();
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        shader.Use();
        shader.Set("uPicture", 0);
        shader.Set("uStep", step);
        triangle.Draw();
    }

    void Prepare(int width, int height)
    {
        if (size == new Vector2(width, height))
            return;

        Free();
        size = new Vector2(width, height);
        glow = new ShaderPicture(width, height);
        spreadOnce = new ShaderPicture(width, height);
    }

    void Free()
    {
        glow?.Dispose();
        spreadOnce?.Dispose();
    }
}
