namespace Zell.GameData;

/// <summary>Whether something can be built, or why not.</summary>
public enum EBuildDrawingState
{
    None,
    DrawingLock,
    LevelLock,
    PointLock,
    NeedRes,
    Buildable,
    Overflow,
}
