/*
 * Loads a sheet of pictures and the templates embedded in the assembly, then builds one page of
 * them under a new root object. The pictures come first, because checking the templates asks
 * PageAssets, which looks picture names up in PictureBook. Errors found by the check are printed,
 * and the page is opened regardless.
 */
using System.Globalization;
using Engine;

namespace Gallery;

/// <summary>Opens a page of the gallery below a fresh interface root.</summary>
static class Pages
{
    public static void Open(string sheet, string page)
    {
        ReadSheet(sheet);
        var library = new TemplateLibrary(new PageAssets(), new ElementKinds());
        foreach (var name in typeof(Pages).Assembly.GetManifestResourceNames())
        {
            using var reader = new StreamReader(typeof(Pages).Assembly.GetManifestResourceStream(name)!);
            library.Add(name, reader.ReadToEnd());
        }

        foreach (var error in library.Check())
            Console.Error.WriteLine(error);
        var root = new SceneObject("UI Root");
        root.Add<Widget>();
        root.Add<Panel>();
        root.Add<UIRoot>();
        // Box is laid over the widgets page, so that page is opened and filled first and
        // Gallery/Box joins the same root afterwards.
        var opened = library.Find("Gallery/" + (page == "Box" ? "Widgets" : page))!.Instantiate(root);
        if (page != "Store")
            WidgetsPage.Fill(opened, library);
        if (page == "Box")
            library.Find("Gallery/Box")!.Instantiate(root);
    }

    static void ReadSheet(string sheet)
    {
        var texture = new Texture(2048, 2048, File.ReadAllBytes(sheet + ".bin"));
        var images = new List<SpriteImage>();
        foreach (var line in File.ReadLines(sheet + ".txt"))
        {
            // A line such as "cog 0 64 32 32 4 1" gives a name, five whole numbers and the tiling
            // flag; a space inside the name would shift them.
            var part = line.Split(' ');
            int N(int i) => int.Parse(part[i], CultureInfo.InvariantCulture);
            images.Add(new SpriteImage(texture, N(1), N(2), N(3), N(4)) { Name = part[0], Border = new SpriteBorder(N(5)), IsTiled = part[6] == "1" });
        }

        PictureBook.Current.Add(new SpriteSheet(texture, images));
    }

    sealed class PageAssets : ITemplateAssets
    {
        public Asset? Find(Type type, string path) => null;

        public bool Knows(string kind, string name) => kind != "picture" || PictureBook.Current.Find(name) is not null;
    }
}
