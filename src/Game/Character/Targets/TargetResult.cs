/*
 * Keeps a reusable pool of possible targets for one character. Update fills it from the scene
 * lists hostile to the faction, blanks the entries left over and sorts the filled part, so that
 * Choose can walk it from the preferred one on. Count says how many entries hold. FillFriendPlayer
 * searches the friends directly and leaves the pool alone.
 */
using System.Runtime.InteropServices;
using Engine;
using Zell.Scene;

namespace Zell.Character;

/// <summary>The hostile units around a character, the preferred one first.</summary>
public sealed partial class TargetResult(EFaction f, ISceneUnit owner)
{
    const int Slots = 30;

    /// <summary>
    /// Counted per thread: the first one made gets slot 1, the thirtieth slot 0, the next slot 1
    /// again.
    /// </summary>
    [ThreadStatic] static int made;

    /// <summary>Spreads the refreshes of many characters over the frames.</summary>
    readonly int mnUpdateSlot = ++made % Slots;

    public EFaction Faction { get; set; } = f;

    /// <summary>Entries from <see cref="Count"/> on are blank.</summary>
    public List<Target> Targets { get; set; } = [];

    public int Count { get; set; }

    public bool Updatable => Time.Frame % Slots == mnUpdateSlot;

    /// <summary>Looks around anew.</summary>
    /// <param name="bCollid">Leaves out whom the ground keeps the character from.</param>
    /// <param name="tauntUnitSrl">The only unit that counts; 0 for all.</param>
    public void Update(bool bCollid, int tauntUnitSrl)
    {
        // FillPool goes on from Count, so a second call in one case adds behind the first.
        Count = 0;
        switch (Faction)
        {
            case EFaction.Player:
                FillPool(SceneUnitContainer.Mobs, bCollid, tauntUnitSrl);
                FillPool(SceneUnitContainer.EnemyPlayers, bCollid, tauntUnitSrl);
                break;
            case EFaction.Monster:
                FillPool(SceneUnitContainer.Players, bCollid, tauntUnitSrl);
                break;
            case EFaction.EnemyPlayer:
                FillPool(SceneUnitContainer.Mobs, bCollid, tauntUnitSrl);
                FillPool(SceneUnitContainer.FriendPlayers, bCollid, tauntUnitSrl);
                break;
            case EFaction.Hero or EFaction.Car:
                FillPool(SceneUnitContainer.Mobs, bCollid, tauntUnitSrl);
                break;
        }

        for (var i = Count; i < Targets.Count; i++)
        {
            Targets[i].Blank();
            // Blank leaves the level as it was.
            Targets[i].Level = 0;
        }

        // Blank entries stay out of the sort, since by level they would tie with units of level 0.
        // Without an order the units stay as they were filled in.
        if (Order is { } order)
            CollectionsMarshal.AsSpan(Targets)[..Count].Sort(order);
    }

    public void Clear()
    {
        Count = 0;
        foreach (var target in Targets)
            target.Blank();
    }

    public bool ContainTargetSrl(int targetSrl)
    {
        foreach (var target in Targets)
        {
            if (target.UnitSrl == targetSrl)
                return true;
        }

        return false;
    }

    /// <summary>The nearest friend whom the character can reach, or null.</summary>
    public CharacterCombat? FillFriendPlayer()
    {
        CharacterCombat? nearest = null;
        var least = float.MaxValue;
        for (var i = 0; i < SceneUnitContainer.FriendPlayers.Count; i++)
        {
            var friend = SceneUnitContainer.FriendPlayers[i];
            if (friend == owner || !SceneUnitContainer.IsInVisableQuad(friend)
                || friend is not CharacterCombat { IsAlive: true, IsVisible: true } unit)
                continue;

            var distance = DistanceTo(unit);
            // The ground is tested only for somebody nearer than the best so far; of two equally
            // near, the first stays.
            if (distance < least && IsReachable(unit, distance))
            {
                nearest = unit;
                least = distance;
            }
        }

        return nearest;
    }
}
