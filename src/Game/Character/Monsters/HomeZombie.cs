namespace Zell.Character;

/// <summary>A monster of a wave that marches on the player's home and breaks his buildings.</summary>
// The rest is not built yet.
public sealed partial class HomeZombie : MonsterComponent
{
    /// <summary>The building that it is after; 0 for none.</summary>
    public long mnTargetBuildSrl { get; private set; }

    public void SetTargetBuildSrl(long srl) => mnTargetBuildSrl = srl;
}
