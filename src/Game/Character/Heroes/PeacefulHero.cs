using System.Numerics;
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>A hero who fights nobody, and walks away when he is no longer needed.</summary>
public abstract class PeacefulHero : CharacterPlayer
{
    /// <summary>Frames between two looks at where he is.</summary>
    protected const int Pause = 10;

    /// <summary>How often he sets out in vain before he finds a way that nobody sees.</summary>
    protected const int Patience = 8;

    /// <summary>Seconds after which somebody who has left is gone.</summary>
    const float Farewell = 6;

    protected bool IsLeaving { get; private set; }

    public override void RegisterToSceneMgr() => mnSceneSrl = SceneUnitContainer.RegisterFriendPlayer(this);

    public override bool CheckUnableAttack() => true;

    public override void OnAttacked(AttackProperty attackerProp, Vector3 bulletCenter)
    {
    }

    public void Leave()
    {
        IsLeaving = true;
        MoveTo(Utility.Hero.GenerateRandomPosition(), EAIMoveType.PathNode);
        Object.Destroy(Farewell);
    }

    protected override void OnPathStop(bool bReachEnd)
    {
        if (IsLeaving)
            DestroySelf();
    }
}
