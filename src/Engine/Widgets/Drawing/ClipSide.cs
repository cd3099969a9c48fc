namespace Engine;

/// <summary>Where a point lies to the region that a panel shows.</summary>
public enum ClipSide
{
    Inside,
    Left,
    Below,
    Right,
    Above,
}
