using System.Numerics;

namespace Zell.Character;

/// <summary>A thing on the ground that the main player can turn to.</summary>
public interface IGroundFocus
{
    Vector3 Center { get; }

    float Radius { get; }
}

/// <summary>Knows which thing the main player can turn to at a place.</summary>
public interface IGroundFocusProvider
{
    bool GetGroundFuncAttr(bool isAuto, long perferSrl, Vector3 curPos, out IGroundFocus? focus);
}
