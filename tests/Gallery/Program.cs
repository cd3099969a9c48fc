/*
 * Opens a window on one gallery page and either hands over to the window's own loop or, given a
 * picture path, runs a fixed number of frames, saves the picture and prints what was drawn.
 */
using System.Globalization;
using Engine;
using Engine.Desktop;
using Gallery;

// Shows a page of widgets: "[page [width height [picture.png]]]". With a picture it ends after taking it.
var page = args.Length > 0 ? args[0] : "Widgets";
// A width without a height is ignored: "Store 800" still opens at 1280 by 720.
int width = args.Length > 2 ? int.Parse(args[1], CultureInfo.InvariantCulture) : 1280;
int height = args.Length > 2 ? int.Parse(args[2], CultureInfo.InvariantCulture) : 720;

World.Current.Log.Written += entry => Console.Error.WriteLine(entry);
using var window = new GameWindow("Widgets", width, height);
var pass = new InterfacePass(window.Textures);
window.Passes.Add(pass);
Pages.Open(page);
if (args.Length > 3)
{
    for (var i = 0; i < 30; i++)
        window.RunFrame();
    if (page == "Widgets")
        WidgetsPage.Select(window);
    window.SavePicture(args[3]);
    window.RunFrame();
    Console.WriteLine($"{pass.DrawCalls} draw calls, {World.Current.Get<PanelList>().Corners.Length / 4} rectangles");
}
else
{
    window.Run();
}
