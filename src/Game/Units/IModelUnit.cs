using Engine;

namespace Zell.Scene;

/// <summary>A unit that gets its model and its effects from the resource service.</summary>
public interface IModelUnit : ISceneUnit
{
    void OnModelLoaded(SceneObject? template, AnimationClip[]? clips, string modelPath);

    void OnEffectLoaded(SceneObject? template, object? param);
}
