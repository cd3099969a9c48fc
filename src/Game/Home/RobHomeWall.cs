using System.Numerics;
using Zell.Character;

namespace Zell.Scene;

/// <summary>A wall that the raiding player has turned to.</summary>
public sealed class RobHomeWall(Vector3 center, HomeNetBuildProp info) : IGroundFocus
{
    public Vector3 Center { get; } = center;

    public HomeNetBuildProp Info { get; } = info;

    public float Radius => Info.Radius;
}
