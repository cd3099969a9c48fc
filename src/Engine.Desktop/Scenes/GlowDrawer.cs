using System.Numerics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Lets lamps and fires shine beyond their edges: found at a quarter of the size, spread twice, and added to the picture.</summary>
sealed class GlowDrawer : IDisposable
{
    const int Part = 4;

    readonly ShaderProgram find = new("Full.vert", "Glow.frag", "FIND");
    readonly ShaderProgram spread = new("Full.vert", "Glow.frag");
    readonly ShaderProgram shine = new("Full.vert", "Shine.frag");
    readonly FullTriangle triangle = new();
    readonly uint[] pictures = new uint[2];
    readonly TextureFrame?[] frames = new TextureFrame?[2];
    Vector2 size;

    public void Draw(uint picture, int width, int height, Action bindTarget)
    {
        Prepare(width / Part, height / Part);
        Rlgl.DisableColorBlend();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Pass(find, picture, 0, new Vector2(2f / width, 2f / height));
        Pass(spread, pictures[0], 1, new Vector2(11 / size.X, 11 / size.Y));
        Pass(spread, pictures[1], 0, new Vector2(5 / size.X, 5 / size.Y));

        bindTarget();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AddColors);
        Use(shine, pictures[0]);
        triangle.Draw();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    public void Dispose()
    {
        find.Dispose();
        spread.Dispose();
        shine.Dispose();
        triangle.Dispose();
        Free();
    }

    static void Use(ShaderProgram shader, uint picture)
    {
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(picture);
        shader.Use();
        shader.Set("uPicture", 0);
    }

    void Pass(ShaderProgram shader, uint from, int to, Vector2 step)
    {
        Rlgl.EnableFramebuffer(frames[to]!.Id);
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
        Use(shader, from);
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
