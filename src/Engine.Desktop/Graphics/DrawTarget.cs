using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A picture beside the window: colour and depth, with several samples a pixel, or with 0 for one.</summary>
sealed class DrawTarget : IDisposable
{
    readonly uint color;

    public DrawTarget(int width, int height, int samples)
    {
        Width = width;
        Height = height;
        Frame = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Frame);
        color = OpenGl.AttachBuffer(width, height, samples, false);
        OpenGl.AttachBuffer(width, height, samples, true);
        Rlgl.DisableFramebuffer();
    }

    public int Width { get; }

    public int Height { get; }

    public uint Frame { get; }

    public void Begin()
    {
        Rlgl.EnableFramebuffer(Frame);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    /// <summary>Copies the colours into another framebuffer of the same size, one sample a pixel.</summary>
    public void CopyTo(uint target)
    {
        Rlgl.BindFramebuffer(OpenGl.ReadFramebuffer, Frame);
        Rlgl.BindFramebuffer(OpenGl.DrawFramebuffer, target);
        OpenGl.CopyColors(Width, Height);
    }

    /// <summary>Copies the depths into another framebuffer of the same size, one sample a pixel.</summary>
    public void CopyDepthTo(uint target)
    {
        Rlgl.BindFramebuffer(OpenGl.ReadFramebuffer, Frame);
        Rlgl.BindFramebuffer(OpenGl.DrawFramebuffer, target);
        OpenGl.CopyDepths(Width, Height);
    }

    public void Dispose()
    {
        // Takes the depth buffer with it.
        Rlgl.UnloadFramebuffer(Frame);
        OpenGl.DeleteBuffer(color);
    }
}
