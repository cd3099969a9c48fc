using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Throws a character into the air.</summary>
public sealed class ContrlMoveBlowUp : ControlMove
{
    readonly Curve mMoveCurve;

    public ContrlMoveBlowUp(int buffSrl, Vector3 direction, float duration, float distance, float height, CharacterMovable mover)
        : base(mover, direction, duration, distance)
    {
        BuffSrl = buffSrl;
        mMoveCurve = ThrowCurve.Of(mSrcPos.Y, mSrcPos.Y + height, OnGround(After(mfMaxDistance)).Y, duration, duration / 2);
    }

    /// <summary>The serial of the buff that threw the character.</summary>
    public int BuffSrl { get; }

    public override Vector3 CurrentPosition => Travelled with { Y = mMoveCurve.At(TimePast) };
}
