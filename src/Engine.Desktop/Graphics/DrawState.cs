using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The state of the drawing device that every pass finds.</summary>
static class DrawState
{
    const int TextureSlots = 4;

    public static void Reset()
    {
        Rlgl.DrawRenderBatchActive();
        UseWindow();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        for (var slot = TextureSlots - 1; slot >= 0; slot--)
        {
            Rlgl.ActiveTextureSlot(slot);
            Rlgl.DisableTexture();
        }

        Rlgl.DisableDepthTest();
        Rlgl.DisableScissorTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>Draws into the whole window from now on.</summary>
    public static void UseWindow()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.Current.Width, Screen.Current.Height);
    }
}
