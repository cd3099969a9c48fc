using System.Numerics;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>A wall of a raided home, which tools can break.</summary>
public sealed class HomeUnitRobWall : HomeUnitInfra
{
    public int CurHP => BuildingProp.CurHP;

    public int MaxHP => Model.iMaxHP;

    public override void RegisterToSceneMgr() => Srl = SceneUnitContainer.RegisterDestroyableRes(this);

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
        if (!LocalData.Instance.EvtBullets.TryGetValue(attackerProp.bulletId, out var bullet))
            MyLog.LogWarning($"HomeUnitRobWall OnAttacked unknown bullet : {attackerProp.bulletId}");
        else if (bullet.iBulletType == (int)EBulletType.ToEnemyAndFarmRes && Building is { } wall)
            HomeSceneContainer.OnAttackBuild(attackerProp.skillId, wall.BuildSrl);
    }
}
