using Engine;
using Zell.Character;
using Zell.Scene;

namespace Zell.UI;

/// <summary>The words of the developer's console that stay on the client: they rebuild markers from the tables, and export them.</summary>
static class ExportWords
{
    /// <summary>What is to be told; null when the line is none of these.</summary>
    public static string? Run(string line)
    {
        if (line.Split(':') is not [var word, var number] || !Numbers.TryInt(number, out var id))
            return null;

        return word switch
        {
            "loadmap" => LoadMap(id),
            "loadevent" => LoadEvent(id),
            "exportmap" => Export(Find($"Map {id}")),
            "exportevent" => Export(Find($"Event {id}")),
            "exporthome" => ExportHome(id),
            _ => null,
        };
    }

    static string LoadMap(int id)
    {
        var exporter = Renew<MapResourceExporter>($"Map {id}");
        exporter.mapId = id;
        exporter.EditorLoadFromCSV();
        return Describe(exporter);
    }

    static string LoadEvent(int id)
    {
        var exporter = Renew<MapEvtResourceExporter>($"Event {id}");
        exporter.mapEvtId = id;
        exporter.EditorLoadFromCSV();
        return Describe(exporter);
    }

    static string ExportHome(int id)
    {
        var exporter = Renew<HomeBuildExporter>("Home");
        exporter.NpcId = id;
        return Export(exporter);
    }

    static MarkerExporter? Find(string name) => World.Current.Scenes.Find($"Markers: {name}")?.Get<MarkerExporter>();

    /// <summary>The markers are switched off from the start, so that the running game notices none of them.</summary>
    static T Renew<T>(string name) where T : MarkerExporter, new()
    {
        Find(name)?.Object.DestroyNow();
        var holder = new SceneObject($"Markers: {name}");
        holder.SetActive(false);
        return holder.Add<T>();
    }

    static string Describe(MarkerExporter exporter) =>
        $"{exporter.Object.Children.Sum(group => group.Get<NpcGenPoint>() is null ? group.ChildCount : 1)} markers are rebuilt.";

    static string Export(MarkerExporter? exporter)
    {
        try
        {
            exporter?.EditorExportRes2CSV();
            return exporter?.Written is { } file ? $"Written to {file}" : "There is nothing to export: load it first.";
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return $"Nothing is written: {error.Message}";
        }
    }
}
