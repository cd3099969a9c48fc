using Engine;

namespace Zell.Scene;

/// <summary>Finds what a scene holds: a map in its own archive, any other scene among the built-in templates.</summary>
public static class SceneSource
{
    /// <summary>Lets scenes be loaded by their names.</summary>
    public static void Install() => World.Current.Scenes.Source = Find;

    static Template? Find(string name) =>
        World.Current.Get<AssetLibrary>().Find<Template>($"Scene/{name}/scene")
            ?? World.Current.Get<TemplateMarkup>().Find($"Scenes/{name}");
}
