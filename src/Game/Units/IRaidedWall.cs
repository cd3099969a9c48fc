namespace Zell.Scene;

/// <summary>A wall of a home that the player raids.</summary>
public interface IRaidedWall : ISceneUnit
{
    int CurHP { get; }

    int MaxHP { get; }
}
