using System.Numerics;
using Engine;
using Zell.GameData;
using Zell.Scene;
using Zell.UI;

namespace Stage.Driving;

/// <summary>Steers the player with the walking keys, round whatever stands in the way. He reads what the guide says on the way.</summary>
public sealed class Walker(GameDriver game) : IPathConsumer
{
    const float Passed = 0.35f;
    const float Snagged = 0.05f;
    const double Replanning = 0.4;
    const double LongestWalk = 120;

    /// <summary>How far from a door's middle one stands for it to open, in metres.</summary>
    const float Doorstep = 0.9f;

    /// <summary>A key is held while its direction is less than 67.5 degrees off.</summary>
    const float Slant = 0.38f;

    static readonly PathUnit Body = new(0.6f);

    GridPath? path;
    double planned = double.NegativeInfinity;
    Vector3 plannedAt = new(float.MaxValue);
    float swerve;

    /// <summary>The open place nearest to a goal that something stands on; null for a goal that can be reached.</summary>
    Vector3? beside;

    bool IsSpokenTo => Voices.Current.IsHeard(Voice.Guide) && game.Seen("GuideDesc") is not null;

    /// <summary>Holds the keys that lead in a direction; none for no direction.</summary>
    public static void Steer(Vector3 way)
    {
        var ahead = Flat(Vector3.Transform(Vector3.UnitZ, Camera.Main?.Transform.Rotation ?? Quaternion.Identity)).Normalized();
        var up = Vector3.Dot(way, ahead);
        var right = Vector3.Dot(way, new Vector3(ahead.Z, 0, -ahead.X));
        Hold(Key.W, up > Slant);
        Hold(Key.S, up < -Slant);
        Hold(Key.D, right > Slant);
        Hold(Key.A, right < -Slant);
    }

    /// <summary>Taps the keys towards a place: E takes what the player faces.</summary>
    public static void Face(GameDriver game, Vector3 place)
    {
        Steer(Flat(place - (SceneUnitContainer.MainPlayer?.Position ?? place)).Normalized());
        game.Run(0.05);
        Steer(Vector3.Zero);
        game.Run(0.05);
    }

    /// <summary>Sets out when the map lies open, and ends near the goal or when the map is left.</summary>
    public void Walk(Func<Vector3> goal, float near)
    {
        game.Until(() => !LoadingSceneComponent.isLoading, "the map");
        var scene = World.Current.Scenes.Current;
        try
        {
            do
            {
                Listen();
                game.Until(
                    () => World.Current.Scenes.Current != scene || LoadingSceneComponent.isLoading || IsSpokenTo || Step(goal(), near),
                    "the end of the walk", LongestWalk);
            }
            while (IsSpokenTo);
        }
        catch (StageException error)
        {
            throw new StageException($"The player stands at {SceneUnitContainer.MainPlayer?.Position}, bound for {goal()}. {error.Message}");
        }
        finally
        {
            Steer(Vector3.Zero);
        }

        game.Frame();
    }

    public bool CanReach(Vector3 goal) => Leads(FindWay(SceneUnitContainer.MainPlayer!.Position, goal), goal);

    void IPathConsumer.ConsumePathResult(PathResult result) => path = result.Path;

    static Vector3 Flat(Vector3 way) => way with { Y = 0 };

    static bool Leads(GridPath? way, Vector3 goal) => way is { Count: > 0 } && Flat(way.Last - goal).Length() < Body.Radius;

    static bool IsIndoors(Vector3 place) =>
        HomeSceneContainer.Ground?.GetCell(place, out var isOutside) is { HasRoof: true } && !isOutside;

    static void Hold(Key key, bool isDown)
    {
        if (isDown)
            Input.Current.KeyDown(key);
        else
            Input.Current.KeyUp(key);
    }

    /// <summary>A door opens only to a player who steps up to it. Beyond it he looks about anew.</summary>
    GridPath? FindWayThroughDoor(Vector3 here) => (
        from building in HomeSceneContainer.NetBuildings.Values
        where NetHomeBuild.IsDoor(building.ModelData)
        let door = HomeSceneContainer.GetUnit<HomeUnitInfra>(building.BuildSrl)
        where door is not null
        let doorway = door.NearestPart(door.Position)
        from step in new[] { door.Direction * Doorstep, door.Direction * -Doorstep }
        orderby Flat(doorway + step - here).Length()
        let way = FindWay(here, doorway + step)
        where Leads(way, doorway + step)
        select new GridPath([.. Enumerable.Range(0, way!.Count).Select(i => way[i]), doorway - step])).FirstOrDefault();

    GridPath? FindWay(Vector3 here, Vector3 goal) => PathService.Current.Find(new PathRequest(here, goal, Body, this)).Path;

    void Listen()
    {
        while (IsSpokenTo)
        {
            Steer(Vector3.Zero);
            game.Press(Key.Space);
            game.Run(0.4);
        }
    }

    /// <summary>Whether the goal is reached.</summary>
    internal bool Step(Vector3 goal, float near)
    {
        var here = (SceneUnitContainer.MainPlayer ?? throw new StageException("There is no player")).Position;
        if (Flat(goal - here).Length() <= near || (beside is { } place && Flat(place - here).Length() < Passed))
            return true;

        if (Time.Real - planned > Replanning)
        {
            // A walker who hangs on a corner tries the next way round it.
            swerve = Flat(here - plannedAt).Length() < Snagged ? swerve + 45 : 0;
            planned = Time.Real;
            plannedAt = here;
            var open = Grids.Current.GetGrid(goal)?.FindNearest(goal, Body, 8) is { Exists: true } cell ? cell.Position : goal;
            beside = GeometryExtensions.IsWalkable(goal) ? null : open;
            path = FindWay(here, open);
            if (IsIndoors(here) != IsIndoors(goal) && !Leads(path, open))
                path = FindWayThroughDoor(here) ?? path;
        }

        while (path is { Count: > 0 } && Flat(path.Next - here).Length() < Passed)
            path.TakeNext();
        Steer(Vector3.Transform(Flat((path is { Count: > 0 } ? path.Next : goal) - here).Normalized(), Rotation.Yaw(swerve)));
        return false;
    }
}
