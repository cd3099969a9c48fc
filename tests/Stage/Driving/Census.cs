/*
 * Counts what the running world and its server hold at one moment, so that two censuses can be
 * compared to see what has grown. Roots kept across scenes are counted with those of the current
 * one.
 */
using Engine;
using Server;

namespace Stage.Driving;

/// <summary>What could pile up in a long game.</summary>
public sealed record Census(int Objects, int Renderers, int Lights, int Meshes, int Textures, int Archives, int Tasks, int Links)
{
    public static Census Take(LocalServer server)
    {
        var world = World.Current;
        var roots = world.Scenes.Current.Roots.Concat(world.Scenes.Kept.Roots).ToArray();
        var renderers = world.Get<RenderList>().Renderers;
        // Pictures' textures and cameras' targets are joined as plain objects; nulls are dropped
        // and shared ones count once.
        var shown = roots.SelectMany(root => root.GetAllBelow<Picture>()).Select(picture => (object?)picture.Texture);
        var drawn = roots.SelectMany(root => root.GetAllBelow<Camera>()).Select(camera => camera.Target);
        return new Census(
            roots.Sum(Count),
            renderers.Count,
            world.Get<RenderList>().Lights.Count,
            renderers.Select(renderer => renderer.Mesh).Distinct().Count(),
            shown.Concat(drawn).OfType<object>().Distinct().Count(),
            world.Get<AssetLibrary>().Open.Count,
            world.Tasks.Count,
            server.Lobby.Clients.Count + server.Logic.Clients.Count + server.Battle.Clients.Count);
    }

    /// <summary>
    /// Counts the object itself and everything below it: one with two childless children gives 3.
    /// </summary>
    static int Count(SceneObject item) => 1 + item.Children.Sum(Count);
}
