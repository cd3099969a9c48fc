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

    /// <summary>Where the player steps up to the doors that are still on his way.</summary>
    Queue<Vector3> doorsteps = [];

    /// <summary>Where the player stands in the end.</summary>
    Vector3 stand;

    /// <summary>Where the way leads.</summary>
    public Vector3 End { get; private set; }

    /// <summary>The player has still to go through a door.</summary>
    public bool LeadsThroughDoor => doorsteps.Count > 0;

    /// <summary>The room behind a wall or a door that lies under the pointer; null for none. Who is inside looks over the walls.</summary>
    public static Vector3? RoomBehind(Ray ray, MainPlayerComponent player) =>
        !IsIndoors(player.Position) && Physics.Current.Cast(ray, out var hit, RayLength, 1 << Layers.Obstacles)
        && hit.Object.GetAbove<HomeUnitInfra>() is { IsWall: true, Position: var room } && IsIndoors(room) ? room : null;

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
        player.RequestPathMove(sign, true);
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

    void GoOn(MainPlayerComponent player) => player.RequestPathMove(doorsteps.TryPeek(out var doorstep) ? doorstep : stand);

    static bool IsIndoors(Vector3 place) => HomeSceneContainer.Ground?.IsIndoors(place) == true;
}
