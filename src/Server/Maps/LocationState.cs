using Game.ServerCore.pb;

namespace Server;

/// <summary>Where a player is: on the way, before a map or on it.</summary>
[Saved("location")]
public sealed class LocationState
{
    const int Arrived = 0;
    const int Walking = 1;
    internal const int ArrivedAndEntered = 2;

    /// <summary>Where the last journey began.</summary>
    public int From { get; set; }

    /// <summary>Where it leads, or led.</summary>
    public int Map { get; set; } = WorldEntry.HomeMap;

    /// <summary>The map on which the player stands; 0 in the open.</summary>
    public int Entered { get; set; } = WorldEntry.HomeMap;

    /// <summary>Where he stands there while somebody is after him, and who that is; null in peace.</summary>
    public ProtoMapStand? Stand { get; set; }

    /// <summary>The map that he shares with others at the moment, or 0.</summary>
    public int Shared { get; set; }

    public int WalkType { get; set; }

    /// <summary>Where the vehicle in use stands.</summary>
    public int Van { get; set; } = WorldEntry.HomeMap;

    /// <summary>The times of the last journey, in the server's milliseconds.</summary>
    public long DepartureTime { get; set; }

    public long ArrivalTime { get; set; }

    /// <summary>He was sent from map to map, and his word of leaving the first is still to come.</summary>
    internal bool OwesLeaving { get; set; }

    /// <summary>He was put onto the map, and his game has yet to enter it.</summary>
    internal bool HasJumped { get; set; }

    /// <summary>His fight stands still while he looks into his bag, and so must whatever takes its time.</summary>
    internal bool IsFightHeld => Stand is { isHeld: true };

    /// <summary>The vehicle in use is where he is.</summary>
    internal bool HasVan => Van == Map || Map == WorldEntry.HomeMap;

    /// <summary>The vehicle in use stands in the garage. On its way there it doesn't yet.</summary>
    internal bool HasVanAtHome => Van == WorldEntry.HomeMap && (Entered == WorldEntry.HomeMap || WalkType != Journeys.TakeVan);

    public bool IsWalking(long now) => Entered == 0 && ArrivalTime > now;

    public bool IsAtHome(long now) => Map == WorldEntry.HomeMap && Shared == 0 && !IsWalking(now);

    /// <summary>A player who comes back to the game on his own doorstep goes in.</summary>
    public bool StandsBeforeHome(long now) => Entered == 0 && Map == WorldEntry.HomeMap && !IsWalking(now);

    public void EnterHome()
    {
        Map = WorldEntry.HomeMap;
        Entered = WorldEntry.HomeMap;
        Stand = null;
        WalkType = 0;
        Van = WorldEntry.HomeMap;
        ArrivalTime = 0;
    }

    /// <summary>Puts him onto a map without a journey.</summary>
    internal void Jump(int mapId)
    {
        OwesLeaving = Entered != 0;
        HasJumped = true;
        Van = HasVan ? mapId : Van;
        From = Map;
        Map = mapId;
        Entered = mapId;
        Stand = null;
        WalkType = 0;
        ArrivalTime = 0;
    }

    internal ProtoPlayerMapState Describe(long now) => new()
    {
        fromMapId = From,
        toMapId = Map,
        state = Entered != 0 ? ArrivedAndEntered : IsWalking(now) ? Walking : Arrived,
        arriveTime = Math.Max(0, ArrivalTime - now),
        walkType = WalkType,
        leftVan = !HasVan,
    };
}
