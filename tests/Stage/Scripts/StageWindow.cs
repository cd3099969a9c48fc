using Engine;
using Engine.Desktop;

namespace Stage.Scripts;

/// <summary>
/// Draws the games of a script when it asks for it. The window belongs to one thread, which looks into the world of a game that rests.
/// </summary>
public sealed class StageWindow(string folder, int width, int height) : IDisposable
{
    readonly GameWindow window = new("Stage", width, height);
    readonly Dictionary<Seat, View> views = [];

    public int Width => width;

    /// <summary>Goes before the names of the pictures.</summary>
    public string Prefix { get; set; } = "";

    /// <summary>Gives the world of the calling thread what a window gives it.</summary>
    public void Fit()
    {
        Screen.Current.Resize(width, height);
        Device.Current.FreeMemory = window.FreeMemory;
    }

    /// <summary>Answers the file.</summary>
    public string Save(Seat seat, string name)
    {
        var file = Path.Combine(Directory.CreateDirectory(folder).FullName, $"{Prefix}{name}.png");
        window.SavePicture(file);
        Draw(seat);
        return file;
    }

    /// <summary>Answers how many calls and triangles it took.</summary>
    public (int Calls, long Triangles) Draw(Seat seat)
    {
        var view = Turn(seat);
        window.Draw();
        return (view.Scenes.DrawCalls + view.Widgets.DrawCalls, view.Scenes.Triangles);
    }

    /// <summary>Answers the colours of all pixels.</summary>
    public uint[] DrawPixels(Seat seat)
    {
        Turn(seat);
        return window.DrawPixels();
    }

    /// <summary>Hands mouse and keys to the game; false when the window is to close.</summary>
    public bool Feed(Seat seat)
    {
        Turn(seat);
        window.LimitFrames(60);
        return window.Feed();
    }

    public void Forget(Seat seat)
    {
        if (!views.ContainsKey(seat))
            return;

        var view = Turn(seat);
        foreach (var part in window.Passes.OfType<IDisposable>())
            part.Dispose();
        view.Textures.Dispose();
        window.Passes.Clear();
        views.Remove(seat);
    }

    public void Dispose()
    {
        window.Passes.Clear();
        new World().MakeCurrent();
        window.Dispose();
    }

    View Turn(Seat seat)
    {
        seat.Game.World.World.MakeCurrent();
        if (!views.TryGetValue(seat, out var view))
        {
            var textures = new TextureStore();
            views.Add(seat, view = new View(textures, new SceneRenderer(textures), new InterfacePass(textures)));
            window.LimitFrames(0);
        }

        window.Passes.Clear();
        window.Passes.AddRange([view.Scenes, view.Widgets]);
        return view;
    }

    sealed record View(TextureStore Textures, SceneRenderer Scenes, InterfacePass Widgets);
}
