using System.Numerics;
using Game.ServerCore.pb;

namespace Server;

partial class Field
{
    /// <summary>How many more monsters the map has room for.</summary>
    public int Room =>
        Map.iMonsterNumMax - Units.Count(unit => unit is { resType: UnitKind.Monster, isDone: false, resId: >= FirstOwnSerial });

    IEnumerable<ProtoMapResource> Pursuers => state.Units.Where(unit => unit.Resource is { isDone: false, resType: UnitKind.Monster } monster
        && (unit.IsBrought || (monster.resId >= FirstOwnSerial && IsFoe(monster) && !IsOfEvent(monster)))).Select(unit => unit.Resource);

    /// <summary>How many of a kind the map's events have brought during this visit, the dead among them.</summary>
    public int CountBrought(int id) => state.Units.Count(unit => unit.IsBrought && unit.Resource.resDataId == id);

    /// <summary>Adds a monster that one of the map's events brings.</summary>
    public ProtoMapResource? Bring(int id, Vector2 at)
    {
        if (AddMonster(id, at) is not { } unit)
            return null;

        state.Units[^1].IsBrought = true;
        return unit;
    }

    /// <summary>Follows the answer to an entry after a lost link: whom the map's events have brought goes on after the player.</summary>
    public void TellPursuers()
    {
        var answer = new S2CAddMonsterResource();
        answer.monster.AddRange(Pursuers);
        if (answer.monster.Count > 0)
            player.Send(answer);
    }

    /// <summary>The game plays the map's events from the beginning, so they may bring everybody anew.</summary>
    void BeginEvents() => state.Units.ForEach(unit => unit.IsBrought = false);

    /// <summary>The wave is over: who of it still walks goes.</summary>
    public void SendWaveAway() => state.Units.RemoveAll(unit => IsOfWave(unit.Resource));

    /// <summary>They wait for an owner who has gone out.</summary>
    static bool IsOfWave(ProtoMapResource unit) => unit is { resType: UnitKind.WaveZombie, isDone: false };

    /// <summary>Something that the tables don't place is over, and has nothing left to take.</summary>
    static bool IsSpent(ProtoMapResource unit) => unit is { isDone: true, items.Count: 0 };
}
