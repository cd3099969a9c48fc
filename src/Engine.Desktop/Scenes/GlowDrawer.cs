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
    readonly uint[] pictures = new uint[2];
    readonly TextureFrame?[] frames = new TextureFrame?[2];
    Vector2 size;

    /// <summary>Leaves a framebuffer of its own bound.</summary>
    public void Find(uint picture, int width, int height)
    {
        Prepare(width / Part, height / Part);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Pass(find, picture, 0, new Vector2(2f / width, 2f / height));
        Pass(spread, pictures[0], 1, new Vector2(11 / size.X, 11 / size.Y));
        Pass(spread, pictures[1], 0, new Vector2(5 / size.X, 5 / size.Y));
    }

    /// <summary>Puts what shines into a texture slot.</summary>
    public void Use(int slot)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(pictures[0]);
    }

    public void Dispose()
    {
        find.Dispose();
        spread.Dispose();
        triangle.Dispose();
        Free();
    }

    void Pass(ShaderProgram shader, uint from, int to, Vector2 step)
    {
        Rlgl.EnableFramebuffer(frames[to]!.Id);
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(from);
        shader.Use();
        shader.Set("uPicture", 0);
        shader.Set("uStep", step);
        triangle.Draw();
    }

    unsafe void Prepare(int width, int height)
    {
        if (size == new Vector2(width, height))
            return;

        Free();
        size = new Vector2(width, height);
        for (var i = 0; i < 2; i++)
        {
            pictures[i] = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
            Rlgl.TextureParameters(pictures[i], Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(pictures[i], Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
            Rlgl.TextureParameters(pictures[i], Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(pictures[i], Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            frames[i] = new TextureFrame(pictures[i]);
        }
    }

    void Free()
    {
        for (var i = 0; i < 2; i++)
        {
            frames[i]?.Dispose();
            frames[i] = null;
            if (pictures[i] != 0)
                Rlgl.UnloadTexture(pictures[i]);
            pictures[i] = 0;
        }
    }
}
