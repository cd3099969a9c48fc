namespace Zell.Network;

public enum EBattlePlayerPose
{
    Stand = 1,
    StandCombat = 2,
}
