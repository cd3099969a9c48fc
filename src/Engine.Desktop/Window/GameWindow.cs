using System.Diagnostics;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The program's window: runs the world frame by frame, draws it and shows it, sixty times a second at most.</summary>
public sealed class GameWindow : IDisposable
{
    const double WakeInterval = 20;

    readonly InputFeeder input = new();
    readonly Stopwatch watch = Stopwatch.StartNew();
    double lastFrame;
    double nextWake;
    bool focused = true;
    volatile bool closing;
    bool freesMemory;
    int frameLimit = -1;
    string? pictureFile;
    uint[]? pixels;

    public GameWindow(string title, int width = 1280, int height = 720)
    {
        if (!Display.Exists)
            throw new InvalidOperationException("There is no display.");

        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        WindowTrouble.Expect(true);
        Raylib.InitWindow(width, height, title);
        WindowTrouble.Expect(false);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("The system gives no window that can draw.");

        ButtonEvents.Listen();
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(640, 360);
        LimitFrames(60);
        World.Current.Get<Input>().Clipboard = new SystemClipboard();
        Measure();
    }

    /// <summary>What is drawn, one over the other: the cameras' pictures first, then the interface.</summary>
    public List<IDrawPass> Passes { get; } = [];

    /// <summary>Asked when the player closes the window by its own button. False keeps it open.</summary>
    public Func<bool> MayClose { get; set; } = () => true;

    public WindowFrame Frame { get; } = new();

    public TextureStore Textures { get; } = new();

    /// <summary>Whether the drawing device has refused a call since this was last asked.</summary>
    public static bool HasRefused() => OpenGl.HasRefused();

    /// <summary>The most frames that are shown in a second; 0 for as many as the machine can.</summary>
    public void LimitFrames(int perSecond)
    {
        if (frameLimit != perSecond)
        {
            frameLimit = perSecond;
            Raylib.SetTargetFPS(perSecond);
        }
    }

    /// <summary>Runs until the player closes the window or the program asks to.</summary>
    public void Run()
    {
        while (RunFrame())
        {
        }
    }

    /// <summary>Runs and shows one frame; false when the window is to close.</summary>
    public bool RunFrame()
    {
        if (!Feed())
            return false;

        TellFocus();
        var now = watch.Elapsed.TotalSeconds;
        World.Current.Frame((float)(now - lastFrame));
        lastFrame = now;
        if (Screen.Current.StaysOn && now > nextWake)
        {
            nextWake = now + WakeInterval;
            Display.KeepAwake();
        }

        Draw();
        return !closing;
    }

    /// <summary>Hands the window's size, the mouse and the keys to the world; false when the window is to close.</summary>
    public bool Feed()
    {
        Measure();
        input.Feed(Frame);
        return !closing && !(Raylib.WindowShouldClose() && MayClose());
    }

    /// <summary>Shows the world as it is, without moving it on.</summary>
    public void Draw()
    {
        DeviceResource.FreeUnused();
        Raylib.BeginDrawing();
        if (!Raylib.IsWindowMinimized())
        {
            foreach (var pass in Passes)
            {
                DrawState.Reset();
                Draw(pass);
            }

            DrawState.Reset();
            if (pictureFile is not null)
                WritePicture(pictureFile);
            if (pixels is not null)
                ReadPixels(pixels);
        }

        Raylib.EndDrawing();
        if (freesMemory)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        freesMemory = false;
    }

    /// <summary>Collects all garbage after the next picture, when the passes too have let go of the last scene.</summary>
    public void FreeMemory() => freesMemory = true;

    /// <summary>Ends <see cref="Run"/> after the current frame.</summary>
    public void Close() => closing = true;

    /// <summary>Saves the next picture that is drawn as a PNG file.</summary>
    public void SavePicture(string file) => pictureFile = file;

    /// <summary>Shows the world as it is, and answers the colours of all pixels.</summary>
    public uint[] DrawPixels()
    {
        pixels = new uint[Screen.Current.Width * Screen.Current.Height];
        Draw();
        var seen = pixels;
        pixels = null;
        return seen;
    }

    public void Dispose()
    {
        World.Current.Quit();
        foreach (var pass in Passes)
            (pass as IDisposable)?.Dispose();
        Textures.Dispose();
        DeviceResource.FreeUnused();
        Raylib.CloseWindow();
    }

    static void Measure() => Screen.Current.Resize(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    void TellFocus()
    {
        bool now = Raylib.IsWindowFocused();
        if (now == focused)
            return;

        focused = now;
        World.Current.Focus(now);
    }

    /// <summary>A sheet that fails is missing in the picture, and the game goes on.</summary>
    static void Draw(IDrawPass pass)
    {
        try
        {
            pass.Draw();
        }
        catch (Exception error)
        {
            Log.Error($"{pass.GetType().Name} can't draw", error);
        }
    }

    static unsafe void ReadPixels(Span<uint> target)
    {
        var seen = Rlgl.ReadScreenPixels(Screen.Current.Width, Screen.Current.Height);
        new ReadOnlySpan<uint>(seen, target.Length).CopyTo(target);
        Raylib.MemFree(seen);
    }

    /// <summary>Reads the pixels by itself, since the library would take too many on a desktop that is scaled.</summary>
    unsafe void WritePicture(string file)
    {
        pictureFile = null;
        var width = Screen.Current.Width;
        var height = Screen.Current.Height;
        var image = new Image
        {
            Data = Rlgl.ReadScreenPixels(width, height),
            Width = width,
            Height = height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };
        if (!Raylib.ExportImage(image, file))
            Log.Error($"The picture can't be written to {file}");
        Raylib.UnloadImage(image);
    }
}
