using System.Numerics;

namespace Server;

/// <summary>
/// Where a player stands on a map of everybody while somebody is after him, and who that is. Whoever leaves the game meanwhile comes back to
/// the same fight, also when the server has been away.
/// </summary>
public sealed class SharedStand
{
    public int MapId { get; set; }

    /// <summary>When the copy was opened on which he stood: no other has the same time.</summary>
    public long Copy { get; set; }

    public float East { get; set; }

    public float North { get; set; }

    public List<SharedFoe> Foes { get; set; } = [];

    internal Vector3 Place => new(East, 0, North);

    /// <summary>Null when nobody is after him.</summary>
    internal static SharedStand? Of(SharedMap map, SharedPlayer person)
    {
        var foes = map.Monsters.All.Where(monster => monster.IsUp && monster.Enemy == person).Select(SharedFoe.Of).ToList();
        return foes.Count == 0 && !map.Fights.IsHunted(person)
            ? null
            : new() { MapId = map.Config.iMapID, Copy = map.OpenTime, East = person.Place.X, North = person.Place.Z, Foes = foes };
    }

    /// <summary>Those who were after him, where they stood, unless they have fallen since.</summary>
    internal List<SharedMonster> BringFoes(SharedMap map) =>
        [.. Foes.Select(foe => map.Monsters.Bring(foe, Copy == map.OpenTime)).OfType<SharedMonster>()];
}

/// <summary>One of the late who was after a player.</summary>
public sealed class SharedFoe
{
    public long Serial { get; set; }

    public int Kind { get; set; }

    public int Health { get; set; }

    public float East { get; set; }

    public float North { get; set; }

    /// <summary>Where it belongs, if it belongs to the map; else null.</summary>
    public float[]? Home { get; set; }

    internal Vector3 Place => new(East, 0, North);

    internal static SharedFoe Of(SharedMonster monster) => new()
    {
        Serial = monster.Serial,
        Kind = monster.Kind.iID,
        Health = monster.Health,
        East = monster.Place.X,
        North = monster.Place.Z,
        Home = monster.IsNative ? [monster.Home.X, monster.Home.Z] : null,
    };

    internal bool IsTwin(SharedMonster monster) => monster is { IsUp: true, Enemy: null } && monster.Kind.iID == Kind
        && Home is [var east, var north] && monster.Home == new Vector3(east, 0, north);
}
