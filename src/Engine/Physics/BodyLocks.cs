namespace Engine;

/// <summary>The ways in which a body may not move or turn.</summary>
[Flags]
public enum BodyLocks
{
    None = 0,
    MoveX = 2,
    MoveY = 4,
    MoveZ = 8,
    TurnX = 16,
    TurnY = 32,
    TurnZ = 64,
    Turn = TurnX | TurnY | TurnZ,
}
