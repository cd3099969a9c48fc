using System.Numerics;

namespace Zell.Scene;

/// <summary>The way on which a wave marches to the player's home.</summary>
public sealed class HomeZombieMoveCurve() : MainMapMoveCurve(false)
{
    /// <summary>How far before the home they leave the roads, to come from the side that the player has been told.</summary>
    const float LastPiece = 5.5f;

    public override void ResetMaterial(bool bRun) => Wear(Copy("Coder/map_move_homezombie"));

    private protected override Vector3 AimAt(Vector3 goal, Vector3 start) =>
        Vector3.Distance(start, goal) > LastPiece * 2 ? goal + Vector3.Normalize(start - goal) * LastPiece : goal;
}
