using System.Numerics;
using CSV;
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The dash of a skill. The player's can be held up by enemies, and ends before red ground, while its time runs on.</summary>
public sealed class ContrlMoveSkillLinear(CSVEvtMove data, CharacterMovable mover)
    : ControlMove(mover, Vector3.Transform(mover.Direction, Rotation.Yaw(data.fRotation)), data.fDuration, data.fDuration * data.fSpeed)
{
    readonly CharacterMovable? blockable = data.iBlockByEnemy > 0 && mover == SceneUnitContainer.MainPlayer ? mover : null;
    float covered;

    public override bool ForceGround => true;

    /// <summary>Goes on by a frame each time it is read.</summary>
    public override Vector3 CurrentPosition
    {
        get
        {
            var next = MathF.Min(mfMaxDistance, covered + mfSpeed * Time.Delta);
            if (blockable is null || !IsHeldUp(blockable, After(next)))
                covered = next;
            return After(covered);
        }
    }

    static bool IsHeldUp(CharacterMovable mover, Vector3 next) =>
        AttackCheck.IsCollidMobs(mover) || AttackCheck.IsCollidEnemyPlayers(mover) || BlowWatch.IsRed(next);
}
