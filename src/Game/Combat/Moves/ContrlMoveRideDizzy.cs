using System.Numerics;
using Engine;

namespace Zell.Character;

/// <summary>Lifts a character, lets it float and sets it down again.</summary>
public sealed class ContrlMoveRideDizzy : ControlMove
{
    const float Gravity = 10;

    readonly Curve mMoveCurve;

    public ContrlMoveRideDizzy(int buffSrl, Vector3 direction, float duration, float distance, float height, CharacterMovable mover)
        : base(mover, direction, duration, distance)
    {
        BuffSrl = buffSrl;
        var rising = MathF.Min(MathF.Sqrt(MathF.Max(height, 0) / Gravity), duration / 2);
        mMoveCurve = ThrowCurve.Of(mSrcPos.Y, mSrcPos.Y + height, mSrcPos.Y, duration, rising, duration - rising);
    }

    /// <summary>The serial of the buff that lifted the character.</summary>
    public int BuffSrl { get; }

    public override Vector3 CurrentPosition => Travelled with { Y = mMoveCurve.At(TimePast) };
}
