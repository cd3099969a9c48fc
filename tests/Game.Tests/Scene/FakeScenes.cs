/*
 * Gives the world's scene loader small templates built in code, chosen by scene name. Install
 * needs a current world and must run before a scene is loaded; the names passed to it become
 * playable fields, and unknown names yield null.
 */
using System.Numerics;
using Engine;
using Zell.Scene;

namespace Game.Tests.Scene;

/// <summary>The smallest scenes that the game can walk through.</summary>
static class FakeScenes
{
    public static Vector3 Start { get; } = new(3, 0, 4);

    /// <summary>
    /// The function runs for each request, so each load gets a newly built tree.
    /// </summary>
    public static void Install(params string[] fields) => World.Current.Scenes.Source = name => name switch
    {
        "loading_code" => Loading(),
        "Login" or "MainMap" => new Template(SceneObject.Detached(name)),
        _ when fields.Contains(name) => Field(),
        _ => null,
    };

    static Template Loading()
    {
        var top = SceneObject.Detached("scene");
        Add(Add(top, "Loading").Add<LoadingSceneComponent>().Object, "UI Root");
        return new Template(top);
    }

    static Template Field()
    {
        var top = SceneObject.Detached("scene");
        // The object's name comes from the GameStart member, so renaming that member keeps both in
        // step.
        Add(top, nameof(FieldSceneComponent.GameStart)).Transform.LocalPosition = Start;
        Add(top, "Scene").Add<FieldSceneComponent>();
        var rig = Add(top, "CameraRig").Add<CameraDriven>();
        Add(rig.Object, "Main Camera").Add<Camera>().Object.Tag = "MainCamera";
        return new Template(top);
    }

    static SceneObject Add(SceneObject parent, string name)
    {
        var item = SceneObject.Detached(name);
        item.SetParentForTemplate(parent);
        return item;
    }
}
