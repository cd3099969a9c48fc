using Engine;

namespace Zell.Scene;

/// <summary>A unit that wears body parts or is put together of parts.</summary>
public interface IEquippedUnit : IModelUnit
{
    void OnChangeEquipLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param);
}
