using System.Reflection;
using Engine;
using Zell.AssetLoad;
using Zell.GameData;
using Zell.Scene;

namespace Zell.UI;

/// <summary>Joins the engine's interface to the game: its texts, sounds, scenes and panels.</summary>
public static class InterfaceSetup
{
    /// <param name="panels">The assemblies whose panels and components templates may name.</param>
    public static void Install(params Assembly[] panels)
    {
        World.Current.Get<TemplateMarkup>().Use([typeof(InterfaceSetup).Assembly, .. panels]);
        World.Current.Get<TextLookup>().Source = FindText;
        World.Current.Get<Engine.Pointer>().PlaySound = UISound.Play;
        World.Current.Get<ClickRest>();
        SceneSource.Install();
        foreach (var assembly in panels)
            PanelRegistry.Current.Load(assembly);
    }

    static string? FindText(string key)
    {
        var texts = LocalData.Instance;
        return texts.LanguageParseData.GetStringFromNowLanguage(texts.StringTable.GetValueOrDefault(key, key));
    }
}
