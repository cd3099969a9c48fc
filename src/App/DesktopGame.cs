using System.Security.Cryptography;
using Engine;
using Engine.Desktop;
using Server;
using Zell;
using Zell.Network;
using Zell.Scene;
using Zell.UI;

namespace App;

/// <summary>Puts window, sound, server and game together, and runs them until the player leaves.</summary>
static class DesktopGame
{
    const string Title = "Survival in the Drained Valley";
    const string Icon = "lantern";

    /// <summary>Seconds. After a frame that hung, nobody leaps past the place that he was walking to.</summary>
    const float LongestStep = 1f / 3;

    public static void Run(Options options)
    {
        Warmup.Start(typeof(World), typeof(GameWindow), typeof(Init), typeof(LoginUICtrller), typeof(LocalServer), typeof(ProtoMessage));
        var world = World.Current;
        world.Clock.LongestStep = LongestStep;
        world.Random.Seed(RandomNumberGenerator.GetInt32(int.MaxValue));
        var content = Path.Combine(AppContext.BaseDirectory, "content");
        world.Log.Written += entry => Console.Error.WriteLine(entry);
        world.AddStep(FrameStage.End, FollowCalendar);
        FollowCalendar();
        using var place = new OwnPlace(options, content);
        PackagedFiles.Open(content, place.HasFolder ? options.Data : "");

        // The sound device outlasts the window, whose end unloads the clips.
        using var sound = new SoundOutput();
        using var window = OpenWindow(options);
        using var interruption = new Interruption(window.Close);
        var config = world.Get<ClientConfig>();
        config.LocksAccounts = place.HasFolder;
        var (host, fault) = place.Open();
        config.UseServer(host);
        config.KeepsToPackage = options.Server is null;
        if (options.Quality is { } level)
        {
            Quality.Current.Level = level;
            Quality.Current.IsOrdered = true;
        }
        if (options.PlatformAccount is { } account)
            StandInPlatform.Install(account, options.StoreEdition is not null);
        InterfaceSetup.Install(typeof(LoginUICtrller).Assembly);
        if (options.IsDeveloper)
            DebugOverlay.Install();
        if (fault is not null)
            StoppedStart.Show(fault);
        else if (options.Scene is { } scene)
            EditorScenes.Current.Open(scene, options.SceneFields);
        else
            world.Scenes.Load("Login");
        window.Run();
    }

    /// <summary>The machine's calendar also moves while it sleeps.</summary>
    static void FollowCalendar()
    {
        var now = TimeProvider.System.GetLocalNow();
        World.Current.Clock.UtcNow = now.UtcDateTime;
        World.Current.Clock.UtcOffset = now.Offset;
    }

    static GameWindow OpenWindow(Options options)
    {
        var window = new GameWindow(Title, options.Width ?? 1280, options.Height ?? 720);
        window.Frame.Recall(keepsSize: options.Width is not null || options.Height is not null);
        if (options.IsFullScreen)
            window.Frame.IsFullScreen = true;
        if (PictureBook.Current.Find(Icon) is { } icon)
            WindowFrame.SetIcon(icon);
        window.Passes.Add(new SceneRenderer(window.Textures));
        window.Passes.Add(new InterfacePass(window.Textures));
        Device.Current.Quit = window.Close;
        window.MayClose = () => World.Current.Scenes.Current.Find<NUIController>()?.MayClose() != false;
        Device.Current.FreeMemory = window.FreeMemory;
        Device.Current.Battery = Battery.Read;

        // A load goes on by one step a frame, so waiting between its frames would only make it longer.
        World.Current.AddStep(FrameStage.End, () => window.LimitFrames(LoadingSceneComponent.isLoading ? 0 : Screen.Current.FrameRate));
        return window;
    }
}
