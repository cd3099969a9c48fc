using System.Numerics;
using Engine;
using Zell.Character;
using Zell.Scene;
using Zell.Utils;

namespace Zell.UI;

/// <summary>Leads the player to a place, and into his house or out of it by the door, which opens only as he stands before it.</summary>
sealed class HouseWay
{
    const float RayLength = 100;

    /// <summary>Metres from the doorstep at which the door has opened.</summary>
    const float AtDoor = 0.35f;

    /// <summary>Before which door the player changes from one side to the other; null when none is on his way.</summary>
    Vector3? doorstep;

    /// <summary>Where the way ends.</summary>
    public Vector3 End { get; private set; }

    /// <summary>The player has still to go through a door.</summary>
    public bool LeadsThroughDoor => doorstep is not null;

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
        doorstep = null;
        var isIndoors = IsIndoors(player.Position);
        if (isIndoors != IsIndoors(place))
        {
            var doorsteps = HomeSceneContainer.Ground!.Doorways().Select(door => isIndoors ? door.Inside : door.Outside).ToList();
            if (doorsteps.Count > 0)
                doorstep = doorsteps.MinBy(step => step.HorizonDistance(player.Position) + step.HorizonDistance(place));
        }

        player.RequestPathMove(doorstep ?? place);
    }

    /// <summary>Goes off the map at a sign of its border.</summary>
    public void Leave(MainPlayerComponent player, Vector3 sign)
    {
        End = sign;
        doorstep = null;
        player.RequestPathMove(sign, true);
    }

    public void Stop(MainPlayerComponent player)
    {
        doorstep = null;
        player.PathStop(false);
    }

    public void Update(MainPlayerComponent player)
    {
        if (player.IsSteering)
            doorstep = null;
        if (doorstep is not { } step || step.HorizonDistance(player.Position) > AtDoor)
            return;

        doorstep = null;
        player.RequestPathMove(End);
    }

    static bool IsIndoors(Vector3 place) => HomeSceneContainer.Ground?.IsIndoors(place) == true;
}
