using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Where cameras draw for the window: a picture with smooth edges that is copied there, or on slow machines the window itself.</summary>
sealed class WindowTarget : IDisposable
{
    const int SmoothSamples = 4;

    DrawTarget? smooth;
    DrawTarget? plain;

    public void Begin()
    {
        var screen = Screen.Current;
        if (Quality.Current.Level == 0)
        {
            Dispose();
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, screen.Width, screen.Height);
            return;
        }

        if (smooth is null || smooth.Width != screen.Width || smooth.Height != screen.Height)
        {
            Dispose();
            smooth = new DrawTarget(screen.Width, screen.Height, SmoothSamples);
            plain = new DrawTarget(screen.Width, screen.Height, 0);
        }

        smooth.Begin();
    }

    public void End()
    {
        // A picture with several samples can only be copied to one of the same format, which the window need not have.
        smooth?.CopyTo(plain!.Frame);
        plain?.CopyTo(0);
    }

    public void Dispose()
    {
        smooth?.Dispose();
        plain?.Dispose();
        smooth = plain = null;
    }
}
