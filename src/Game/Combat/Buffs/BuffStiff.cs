using CSV;

namespace Zell.Character;

/// <summary>Roots its owner to the spot.</summary>
public sealed class BuffStiff : BuffHeld
{
    public BuffStiff(int srl, CSVBuffConfig cfg, int addUnitSrl, CharacterCombat owner, bool bPlayAnim)
        : base(srl, cfg, addUnitSrl, owner, bPlayAnim) => Expect(EBuffType.Stiff, nameof(BuffStiff));

    protected override bool GivesWayTo(EBuffType type) => type != EBuffType.Freeze;
}
