/*
 * Each update clears the cage and seats the prisoner anew, but only while TimeLeft is above zero;
 * he then gets the cage's data, and OnSlashed passes blows on to him.
 */
using Zell.Character;
using Zell.GameData;

namespace Zell.Scene;

/// <summary>A cage, with its prisoner while his time runs.</summary>
public sealed class HomeUnitCage : HomeUnitWithPeople
{
    public void OnSlashed()
    {
        foreach (var prisoner in People.OfType<CharacterPrisoner>())
            prisoner.OnSlashed();
    }

    public override void UpdateState()
    {
        ClearRestRoles();
        if (Building is NetHomeBuildCage { Prisoner: { } who, TimeLeft: > 0 } cage
            && Seat<CharacterPrisoner>(who.roleId, new NetDisplayInfo(who)) is { } prisoner)
            prisoner.MyCage = cage;
    }
}
