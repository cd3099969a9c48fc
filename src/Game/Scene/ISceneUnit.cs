using System.Numerics;
using Engine;

namespace Zell.Scene;

/// <summary>Something that stands in the scene and can be found by its serial.</summary>
public interface ISceneUnit
{
    int Srl { get; }

    Vector3 Position { get; }

    void PlaySound(SoundClip clip, object? param);
}
