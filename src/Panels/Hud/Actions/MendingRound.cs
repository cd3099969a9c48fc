using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>At home the held key mends one thing after the other, as far as the player has the materials.</summary>
/// <param name="mend">Mends the building of a serial.</param>
sealed class MendingRound(Action<long> mend)
{
    /// <summary>Metres within which he sees what is broken.</summary>
    const float InSight = 16;

    /// <summary>So often he sets out for a thing. Then no way leads there.</summary>
    const int MostWalks = 2;

    /// <summary>What the press has mended, or can't get at.</summary>
    readonly HashSet<long> done = [];

    /// <summary>What he goes to, and how often he has set out for it.</summary>
    (long Srl, int Walks) goal;

    public bool HasBegun => done.Count > 0;

    public void Forget()
    {
        done.Clear();
        goal = default;
    }

    /// <summary>The press has mended what the player stood at.</summary>
    public void Note(long srl) => done.Add(srl);

    /// <summary>Goes up to what is broken, or mends it. Answers false when nothing is left.</summary>
    public bool GoOn(MainPlayerComponent player)
    {
        if (FindNext(player) is not { } next)
            return false;

        goal = (next.BuildSrl, goal.Srl == next.BuildSrl ? goal.Walks + 1 : 1);
        var isAtHand = player.mCurFocus == next || player.HasAtHand(next);
        if (isAtHand || goal.Walks > MostWalks)
            done.Add(next.BuildSrl);
        if (isAtHand)
            mend(next.BuildSrl);
        else if (goal.Walks <= MostWalks)
            player.RequestPathMove(StandBefore(next, player.Position));
        return true;
    }

    /// <summary>A wall is mended where it stands, not from the middle of its floor, which may be taken.</summary>
    static Vector3 StandBefore(IGroundFocus thing, Vector3 from) => HomeSceneContainer.Ground?.StandBefore(thing.Center, from) ?? thing.Center;

    HomeNetBuildProp? FindNext(MainPlayerComponent player) => HomeSceneContainer.NetBuildings.Values
        .Where(building => building.BuildInfo is { CanBeMended: true } beaten && !done.Contains(beaten.BuildSrl)
            && beaten.Mending.TrueForAll(static need => NetData.Instance.HasInStock(need.Id, need.Count))
            && building.Center.HorizonDistance(player.Position) < InSight)
        .MinBy(building => building.Center.HorizonDistance(player.Position));
}
