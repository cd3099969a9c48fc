namespace Zell.Scene;

/// <summary>Why a building can't stand somewhere.</summary>
public enum Misfit
{
    None,
    Taken,
    NeedsFloor,
    NeedsGround,
    Wall,
    Edge,
}
