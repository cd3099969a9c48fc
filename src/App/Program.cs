using App;
using Engine;
using Engine.Desktop;
using Zell;
using Zell.UI;

var options = Options.Read(args);
var content = Path.Combine(AppContext.BaseDirectory, "content");
World.Current.Log.Written += entry => Console.Error.WriteLine(entry);
World.Current.Clock.UtcOffset = TimeProvider.System.GetLocalNow().Offset;
using var place = new OwnPlace(options, content);
PackagedFiles.Open(content, place.Fault is null ? options.Data : "");
using var window = new GameWindow("Survival in the Drained Valley", options.Width, options.Height);
window.Passes.Add(new SceneRenderer(window.Textures));
window.Passes.Add(new InterfacePass(window.Textures));
using var sound = new SoundOutput();
Device.Current.Quit = window.Close;
using var interruption = new Interruption(window.Close);
World.Current.AddStep(FrameStage.End, () => window.LimitFrames(Screen.Current.FrameRate));
if (options.Quality is { } level)
    (Quality.Current.Level, Quality.Current.IsOrdered) = (level, true);
World.Current.Get<ClientConfig>().UseServer(place.Host);
if (options.PlatformAccount is { } account)
    StandInPlatform.Install(account);
InterfaceSetup.Install(typeof(LoginUICtrller).Assembly);
if (place.Fault is { } fault)
    StoppedStart.Show(fault);
else
    World.Current.Scenes.Load("Login");
window.Run();
