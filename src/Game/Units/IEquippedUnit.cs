using Engine;

namespace Zell.Scene;

/// <summary>A unit that wears body parts or is put together of parts.</summary>
public interface IEquippedUnit : IModelUnit
{
    void OnChangeEquipLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param);
}

/// <summary>A unit that holds a weapon.</summary>
public interface IArmedUnit : IModelUnit
{
    void OnWeaponLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param);
}

/// <summary>A pet that carries a bag.</summary>
public interface IBagCarrier : IModelUnit
{
    void OnPlayerBagLoaded(SceneObject? template, AnimationClip[]? clips, string path, object? param);
}
