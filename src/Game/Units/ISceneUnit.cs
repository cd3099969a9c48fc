using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Something that stands in the scene and can be found by its serial.</summary>
public interface ISceneUnit
{
    /// <summary>The number that the unit got when it registered.</summary>
    int Srl { get; }

    Vector3 Position { get; }

    /// <summary>Where its body is seen, which may be a little beside its place.</summary>
    Vector3 SeenAt => Position;

    Vector3 Direction { get; }

    Vector3 RightDir { get; }

    /// <summary>The unit's box in the world; empty when it has none.</summary>
    Bounds mBound { get; }

    BoxCollider? mBoxBound { get; }

    /// <summary>The cell in which the registry keeps the unit. Only the registry sets it.</summary>
    int SceneQuadCellId { get; set; }

    void RegisterToSceneMgr();

    bool UnregisterToSceneMgr();

    /// <summary>The point on the edge of the unit's box in a direction.</summary>
    Vector3 BoundTouchPoint(Vector3 dir);

    void PlaySound(SoundClip clip, object? param);

    /// <summary>Takes the unit out of the scene.</summary>
    void DestroySelf();
}
