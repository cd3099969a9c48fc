namespace Zell.Network;

/// <summary>How others see a player hold himself.</summary>
public enum EBattlePlayerPose
{
    Stand = 1,
    StandCombat = 2,
    Crouch = 3,

    /// <summary>He lies there as if dead.</summary>
    PlayDead = 4,
}
