using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Leads the player to a place, at home through the doors, each of which opens only as he stands before it.</summary>
sealed class HouseWay
{
    const float RayLength = 100;

    /// <summary>Metres from the doorstep at which the door has opened.</summary>
    const float AtDoor = 0.25f;

    /// <summary>Metres above the plot at which roofs lie, from ridge to eaves.</summary>
    static readonly float[] roofHeights = [3.5f, 2.6f];

    /// <summary>Where the player steps up to the doors that are still on his way.</summary>
    Queue<Vector3> doorsteps = [];

    /// <summary>Where the player stands in the end.</summary>
    Vector3 stand;

    /// <summary>Where the way leads.</summary>
    public Vector3 End { get; private set; }

    /// <summary>The player has still to go through a door.</summary>
    public bool LeadsThroughDoor => doorsteps.Count > 0;

    /// <summary>
    /// The room under the roof, or behind the wall or the door, that lies under the pointer; null for none. Who is inside looks over the walls,
    /// and goes out by a door.
    /// </summary>
    public static Vector3? RoomBehind(Ray ray, MainPlayerComponent player) => FindRoof(ray) ?? FindWall(ray) switch
    {
        (null, _) => null,
        ({ IsDoor: true } door, _) when IsIndoors(player.Position) => door.Doorstep(0),
        ({ Position: var room }, _) => !IsIndoors(player.Position) && IsIndoors(room) ? room : null,
    };

    /// <summary>
    /// Answers what a player who clicks doesn't see, and so can't mean: what has a roof over it, or lies behind the roof or the wall under the
    /// pointer.
    /// </summary>
    public static Func<Vector3, bool> FindHidden(Ray ray)
    {
        var (wall, face) = FindWall(ray);
        var cover = FindRoof(ray) ?? (wall is null ? null : face);
        return place => (HomeSceneContainer.ShowsRoofs && IsIndoors(place))
            || (cover is { } front && Vector3.Dot((place - front) with { Y = 0 }, ray.Direction) > 0);
    }

    /// <summary>A place itself or, where nobody can stand there or one would leave the map, the last one before it.</summary>
    public static Vector3 Nearest(MainPlayerComponent player, Vector3 place)
    {
        const float Step = 0.5f;
        var from = player.Position;
        place = player.KeepInland(place);
        var back = (from - place).Normalized() * Step;
        for (var distance = place.HorizonDistance(from); distance > Step; distance -= Step)
        {
            if (GeometryExtensions.IsWalkable(place))
                return place;

            place += back;
        }

        return from;
    }

    public void Go(MainPlayerComponent player, Vector3 place)
    {
        End = place;
        stand = HomeSceneContainer.Ground?.StandBefore(place, player.Position) ?? place;
        doorsteps = new(HomeSceneContainer.Ground?.DoorstepsBetween(player.Position, stand) ?? []);
        GoOn(player);
    }

    /// <summary>Goes off the map at a sign of its border.</summary>
    public void Leave(MainPlayerComponent player, Vector3 sign)
    {
        End = sign;
        doorsteps.Clear();
        player.RequestPathMove(sign, EAIMoveType.GotoMapPortal);
    }

    public void Stop(MainPlayerComponent player)
    {
        doorsteps.Clear();
        player.PathStop(false);
    }

    public void Update(MainPlayerComponent player)
    {
        if (player.IsSteering)
            doorsteps.Clear();
        if (!doorsteps.TryPeek(out var doorstep) || doorstep.HorizonDistance(player.Position) > AtDoor)
            return;

        doorsteps.Dequeue();
        GoOn(player);
    }

    void GoOn(MainPlayerComponent player)
    {
        if (doorsteps.TryPeek(out var doorstep))
            player.RequestPathMove(doorstep, EAIMoveType.PathNode);
        else
            player.RequestPathMove(stand);
    }

    /// <summary>The place in a house over which the pointer is on the roof; null for none.</summary>
    static Vector3? FindRoof(Ray ray)
    {
        foreach (var height in HomeSceneContainer.ShowsRoofs ? roofHeights : [])
        {
            var place = ray.At((height - ray.Origin.Y) / ray.Direction.Y);
            if (IsIndoors(place))
                return place with { Y = 0 };
        }

        return null;
    }

    /// <summary>The wall or door under the pointer, and where it is touched; null for none. One looks over those that are low.</summary>
    static (HomeUnitInfra? Wall, Vector3 Face) FindWall(Ray ray)
    {
        var hits = new List<RayHit>();
        Physics.Current.CastAll(ray, hits, RayLength, 1 << Layers.Obstacles);
        foreach (var hit in hits)
        {
            var wall = hit.Object.GetAbove<HomeUnitInfra>();
            if (wall is not { IsWall: true })
                return default;
            if (wall.IsSeenAt(hit.Point))
                return (wall, hit.Point);
        }

        return default;
    }

    static bool IsIndoors(Vector3 place) => HomeSceneContainer.Ground?.IsIndoors(place) == true;
}
