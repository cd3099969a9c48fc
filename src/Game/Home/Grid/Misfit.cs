namespace Zell.Scene;

/// <summary>Why a building can't stand somewhere; what is mended most easily comes first.</summary>
public enum Misfit
{
    None,
    Doorway,
    Taken,
    NeedsFloor,
    NeedsGround,
    Wall,
    Edge,
}
