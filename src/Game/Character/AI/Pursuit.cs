using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.AI;

/// <summary>
/// Tells a hunter when to give somebody up: when for a while no way has led to him, or only one that is too far from home, and no blow
/// reaches him from where it ends.
/// </summary>
sealed class Pursuit(CharacterCombat hunter, Vector3 home, float leash)
{
    /// <summary>The seconds between two looks for a way.</summary>
    const double Interval = 2;

    /// <summary>The seconds for which a hunter stays without a way.</summary>
    const double Patience = 6;

    /// <summary>How much farther than a hunter's skills reach he may stand from somebody's middle.</summary>
    const float Body = 0.5f;

    /// <summary>A hunter who has gone so far since the last look is on his way.</summary>
    const float Step = 1;

    readonly List<Vector3> corners = [];
    Vector3 lastPlace;
    double nextLook;
    double lastHope;
    int givenUpSrl;

    /// <summary>
    /// Whether the hunter has given up whom he was after. He looks for a way now and then, and hunts again when there is one.
    /// </summary>
    /// <param name="quarrySrl">The serial of whom he is after; 0 for nobody.</param>
    public bool IsGivenUp(int quarrySrl)
    {
        if (Time.Now < nextLook)
            return givenUpSrl != 0;

        nextLook = Time.Now + Interval;
        var quarry = SceneUnitContainer.GetUnit<CharacterCombat>(quarrySrl != 0 ? quarrySrl : givenUpSrl);
        var isOnHisWay = quarrySrl != 0 && hunter.Position.HorizonDistance(lastPlace) > Step;
        lastPlace = hunter.Position;
        if (quarry is null || (IsNearHome(quarry.Position) && (isOnHisWay || CanGetAt(quarry.Position))))
            Renew();
        else if (Time.Now - lastHope > Patience)
            givenUpSrl = quarry.Srl;
        return givenUpSrl != 0;
    }

    /// <summary>The hunter has a new reason to go for somebody.</summary>
    public void Renew()
    {
        lastHope = Time.Now;
        givenUpSrl = 0;
    }

    /// <summary>A hunter who has given somebody up looks around again, whoever strikes him.</summary>
    public void Rouse()
    {
        if (givenUpSrl != 0)
            Renew();
    }

    /// <summary>The hunter's chases begin at another place.</summary>
    public void Settle(Vector3 place) => home = place;

    /// <summary>Whether somebody stands no farther from the hunter's home than he is chased.</summary>
    public bool IsNearHome(Vector3 quarry) => quarry.HorizonDistance(home) <= leash + hunter.CurMinAtkRange + Body;

    bool CanGetAt(Vector3 quarry)
    {
        if (GeometryExtensions.CanMoveAmount((quarry - hunter.Position).HorizonDirection(), hunter.Position, 0))
            return true;

        var end = NavMesh.Current.CalculatePath(hunter.Position, quarry, corners) ? corners[^1] : hunter.Position;
        var rest = (quarry - end).HorizonDirection();
        var isInReach = rest.Length() <= hunter.CurMinAtkRange + Body;
        return isInReach && GeometryExtensions.CanMoveAmount(rest, end, GeometryExtensions.OverLowThings);
    }
}
