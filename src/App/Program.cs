using App;
using App.Demo;
using Engine;
using Engine.Desktop;

var options = Options.Read(args);
World.Current.Log.Written += entry => Console.Error.WriteLine(entry);
using var window = new GameWindow("Survival in the Drained Valley", options.Width, options.Height);
if (options.Shot is { } file)
    Shot.Take(window, file, options.After);
window.Passes.Add(new SceneRenderer(window.Textures));
window.Passes.Add(new InterfacePass(window.Textures));
World.Current.Get<DataFolders>().Packaged = Path.Combine(AppContext.BaseDirectory, "content");
if (options.Scene == "camp")
    CampScene.Build();
window.Run();
