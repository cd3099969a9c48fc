namespace Engine;

/// <summary>Loaded content that many objects share: templates, meshes, materials, textures, clips, sounds, texts.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>Frees what the asset holds. Whatever still shows it draws nothing from then on.</summary>
    public void Unload()
    {
        if (IsDestroyed)
            return;

        IsDestroyed = true;
        OnUnloaded();
    }

    protected virtual void OnUnloaded()
    {
    }
}
