namespace Zell.Character;

/// <summary>The units that a bullet is meant for.</summary>
public enum EBulletType
{
    ToEnemy = 0,
    ToFriend = 1,
    ToFarmRes = 2,
    ToEnemyAndFarmRes = 3,
    ToMyself = 4,
    ToMainPlayer = 5,
    ToEnemyIgnoreCollider = 10,
}
