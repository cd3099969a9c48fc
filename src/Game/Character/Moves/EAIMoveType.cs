namespace Zell.Character;

/// <summary>What a character walks for.</summary>
public enum EAIMoveType
{
    None = 0,
    ChaseTarget = 1,
    Patrol = 2,
    Return = 3,
    PathNode = 4,
    Chained = 5,
    GotoMapEvt = 6,
    TaskGuide = 7,
    GotoMapPortal = 8,
    GotoVehicle = 9,
}
