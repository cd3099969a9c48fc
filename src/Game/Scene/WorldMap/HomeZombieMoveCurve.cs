namespace Zell.Scene;

/// <summary>The way on which a wave marches to the player's home.</summary>
public sealed class HomeZombieMoveCurve() : MainMapMoveCurve(false)
{
    public override void ResetMaterial(bool bRun) => Wear(Copy("Coder/map_move_homezombie"));
}
