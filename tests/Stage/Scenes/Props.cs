using System.Numerics;
using Engine;

namespace Stage.Scenes;

/// <summary>Puts models from the game's archives into a scene.</summary>
static class Props
{
    /// <summary>A copy of a model such as "Model/Build/crate", standing on the ground.</summary>
    public static SceneObject Put(string path, float x, float z, float turn = 0, float size = 1)
    {
        var item = Find<Template>(path)?.Instantiate() ?? new SceneObject(path);
        item.Transform.LocalPosition = new Vector3(x, 0, z);
        item.Transform.LocalRotation = Rotation.Yaw(turn);
        item.Transform.LocalScale = new Vector3(size);
        return item;
    }

    /// <summary>A figure dressed in parts, in the middle of a movement such as "Anim/Human/stand".</summary>
    public static SceneObject PutBody(
        string path, string clip, float x, float z, float turn, float start, params ReadOnlySpan<string> clothes)
    {
        var body = Put(path, x, z, turn);
        foreach (var part in clothes)
            Find<Template>(part)?.Instantiate(body);
        if (body.GetBelow<Animator>() is not { } animator)
            return body;

        var name = clip[(clip.LastIndexOf('/') + 1)..];
        animator.Controller = new AnimatorController(new Dictionary<string, AnimationClip?> { [name] = Find<AnimationClip>(clip) });
        animator.CrossFade(name, 0, start);
        return body;
    }

    static T? Find<T>(string path) where T : Asset
    {
        var library = World.Current.Get<AssetLibrary>();
        library.Source ??= archive => AssetArchive.Open(Path.Combine(World.Current.Get<DataFolders>().Packaged, archive.Replace('/', '~')));
        var asset = library.Find<T>(path);
        if (asset is null)
            Log.Error($"There is no {path}");
        return asset;
    }
}
