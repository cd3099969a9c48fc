using App;
using App.Demo;
using Engine;
using Engine.Desktop;
using Zell;
using Zell.UI;

var options = Options.Read(args);
var content = Path.Combine(AppContext.BaseDirectory, "content");
World.Current.Log.Written += entry => Console.Error.WriteLine(entry);
World.Current.Clock.UtcOffset = TimeProvider.System.GetLocalNow().Offset;
PackagedFiles.Open(content, options.Data);
using var server = options.Server is null && options.Scene is null ? new OwnServer(content, Path.Combine(options.Data, "players")) : null;
using var window = new GameWindow("Survival in the Drained Valley", options.Width, options.Height);
if (options.Shot is { } file)
    Shot.Take(window, file, options.After);
window.Passes.Add(new SceneRenderer(window.Textures));
window.Passes.Add(new InterfacePass(window.Textures));
using var sound = new SoundOutput();
Device.Current.Quit = window.Close;
World.Current.AddStep(FrameStage.End, () => window.LimitFrames(Screen.Current.FrameRate));
if (options.Scene == "camp")
{
    CampScene.Build();
}
else
{
    World.Current.Get<ClientConfig>().UseServer(options.Server ?? server!.Host);
    InterfaceSetup.Install(typeof(LoginUICtrller).Assembly);
    World.Current.Scenes.Load(options.Scene ?? "Login");
}

window.Run();
