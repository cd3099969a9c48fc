using System.Numerics;
using CSV;

namespace Zell.Character;

/// <summary>Pulls its owner to where the bullet was.</summary>
public sealed class BuffAbsorb : BuffHeld
{
    readonly Vector3 mAbsorbCenter;

    public BuffAbsorb(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner, bool bPlayAnim, Vector3 center)
        : base(srl, cfg, addUnitSrl, owner, bPlayAnim)
    {
        Expect(EBuffType.Absorb, nameof(BuffAbsorb));
        mAbsorbCenter = center;
    }

    public override void OnStart()
    {
        base.OnStart();
        mOwner.ApplyContrlMove(new ContrlMoveAbsorb(mAbsorbCenter, MoveTime, CfgData.fHorizonDistance, mOwner));
    }

    protected override bool GivesWayTo(EBuffType type) => type is EBuffType.KnockBack or EBuffType.Absorb;
}
