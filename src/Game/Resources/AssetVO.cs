using Engine;

namespace Zell.AssetLoad;

/// <summary>A loaded asset with the instances of it that nobody uses at the moment.</summary>
public sealed class AssetVO(Asset? asset)
{
    readonly HashSet<SceneObject> parked = [];

    public Asset? Asset { get; } = asset;

    /// <summary>The last parked instance lies on top.</summary>
    public Stack<SceneObject> Pool { get; } = [];

    /// <summary>The movements that all characters of this model share.</summary>
    public AnimationClip[]? Clips { get; private set; }

    /// <summary>Where the clips come from. A body can move in more than one way, as a player's does when he is late.</summary>
    public string ClipsPath { get; private set; } = "";

    public void SetClip(AnimationClip[]? clips, string path)
    {
        Clips = clips;
        ClipsPath = path;
    }

    /// <summary>A parked instance, or a new one. A parked one comes out hidden: its receiver sets parent, place and scale.</summary>
    public SceneObject? InstanceGO()
    {
        while (Asset.Exists())
        {
            if (!Pool.TryPop(out var instance))
                return ResourceManager.Instance.InstanceGO(this);

            parked.Remove(instance);
            if (instance.Exists())
                return instance;
        }

        return null;
    }

    /// <summary>Makes one instance and parks it for whoever comes first.</summary>
    public void Preloader()
    {
        if (Asset.Exists())
            ResourceManager.Instance.Recycle(ResourceManager.Instance.InstanceGO(this));
    }

    public void CleanUp()
    {
        parked.Clear();
        while (Pool.TryPop(out var instance))
        {
            if (instance.Exists())
                instance.DestroyNow();
        }
    }

    /// <summary>Takes an instance into the pool; false when it lies there already.</summary>
    internal bool Park(SceneObject instance)
    {
        if (!parked.Add(instance))
            return false;

        Pool.Push(instance);
        return true;
    }
}
