/*
 * Loads the assembly's embedded resources into a template library, logs what its check reports,
 * and then instantiates the wanted page under a root built in code.
 */
using Engine;

namespace Stage.Gallery;

/// <summary>Opens a page of the gallery below a fresh interface root.</summary>
static class Pages
{
    public static void Open(string page)
    {
        var library = new TemplateLibrary(new PageAssets(), new ElementKinds());
        foreach (var name in typeof(Pages).Assembly.GetManifestResourceNames())
        {
            using var reader = new StreamReader(typeof(Pages).Assembly.GetManifestResourceStream(name)!);
            library.Add(name, reader.ReadToEnd());
        }

        // An error is only logged here; the page is still opened afterwards.
        foreach (var error in library.Check())
            Log.Error($"{error}");
        var root = new SceneObject("UI Root");
        root.Add<Widget>();
        root.Add<Panel>();
        root.Add<UIRoot>();
        // "Box" takes two templates: Gallery/Widgets is opened and filled first, then Gallery/Box
        // joins it under the same root.
        var opened = library.Find("Gallery/" + (page == "Box" ? "Widgets" : page))!.Instantiate(root);
        if (page != "Store")
            WidgetsPage.Fill(opened, library);
        if (page == "Box")
            library.Find("Gallery/Box")!.Instantiate(root);
    }

    sealed class PageAssets : ITemplateAssets
    {
        public Asset? Find(Type type, string path) => null;

        /// <summary>
        /// Only pictures are looked up; a name of another kind counts as known.
        /// </summary>
        public bool Knows(string kind, string name) => kind != "picture" || PictureBook.Current.Find(name) is not null;
    }
}
