using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

partial class Field
{
    /// <summary>Of those who came by and died, only so many are remembered with what they carried.</summary>
    const int MostDead = 40;

    /// <summary>How many more monsters the map has room for.</summary>
    public int Room => Map.iMonsterNumMax - Units.Count(unit => unit is { resType: UnitKind.Monster, isDone: false, resId: >= FirstOwnSerial });

    /// <summary>How many of a kind the map's events have brought: those who live, and the dead until their time is over.</summary>
    public int CountBrought(int id) => state.Units.Count(unit => unit.IsBrought && unit.Resource.resDataId == id);

    /// <summary>Adds a monster that one of the map's events brings.</summary>
    public ProtoMapResource? Bring(int id, Vector2 at)
    {
        if (AddMonster(id, at) is not { } unit)
            return null;

        state.Units[^1].IsBrought = true;
        return unit;
    }

    /// <summary>Somebody who came by, died, and has nothing left to take.</summary>
    static bool IsSpent(ProtoMapResource unit) => IsDeadVisitor(unit) && unit.items.Count == 0;

    static bool IsDeadVisitor(ProtoMapResource unit) =>
        unit is { resType: UnitKind.Monster or UnitKind.Stranger, isDone: true, resId: >= FirstOwnSerial };

    /// <summary>Forgets those who have lain longest. Whom the events brought stays counted, and the tables say how many those are.</summary>
    void ForgetTheDead()
    {
        var surplus = state.Units.Where(unit => !unit.IsBrought && IsDeadVisitor(unit.Resource)).SkipLast(MostDead).ToHashSet();
        state.Units.RemoveAll(surplus.Contains);
    }
}
