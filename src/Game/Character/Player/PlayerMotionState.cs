namespace Zell.Character;

/// <summary>How somebody holds the body while doing nothing.</summary>
public static class PlayerMotionState
{
    public const int Stand = 1;
    public const int Crouching = 2;
    public const int OpenBox = 3;
    public const int Resting = 4;
    public const int Sleeping = 5;
}
