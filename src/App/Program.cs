using App;
using App.Demo;
using Engine;
using Engine.Desktop;

var options = Options.Read(args);
World.Current.Log.Written += entry => Console.Error.WriteLine(entry);
World.Current.Get<DataFolders>().Packaged = Path.Combine(AppContext.BaseDirectory, "content");
using var window = new GameWindow("Survival in the Drained Valley", options.Width, options.Height);
using var sound = new SoundOutput();
var scenes = new SceneRenderer(window.Textures);
window.Passes.Add(scenes);
window.Passes.Add(new InterfacePass(window.Textures));
if (options.Quality is { } level)
    Quality.Current.Level = level;
if (options.Scene is { } scene)
    DemoScenes.Build(scene);
if (options.Shot is { } file)
    Shot.Take(window, file, options.After);

if (options.Measured > 0)
    Benchmark.Run(window, scenes, options.Measured);
else
    window.Run();
