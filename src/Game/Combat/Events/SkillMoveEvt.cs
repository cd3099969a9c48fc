using System.Numerics;
using CSV;
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>Lets the caster dash.</summary>
public sealed class SkillMoveEvt(CSVEvtMove data, CharacterMovable mover) : SkillBaseEvt
{
    public CSVEvtMove Data => data;

    public override float CallTime => data.fStartTime;

    /// <summary>Metres that something in the way would take from the dash if it began now.</summary>
    public float LostWay
    {
        get
        {
            var length = data.fDuration * data.fSpeed;
            var way = Vector3.Transform(mover.Direction, Rotation.Yaw(data.fRotation)) * length;
            GeometryExtensions.FixupMoveAmount(ref way, mover.Position, 0);
            return length - way.Length();
        }
    }

    protected override void Fire(SKillRuntime? caller)
    {
        if (mover.Exists() && data.fDuration * data.fSpeed > 0)
            mover.ApplyContrlMove(new ContrlMoveSkillLinear(data, mover));
    }
}
