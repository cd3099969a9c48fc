using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class CharacterSpawner
{
    const float CarDistance = 5, AtDoor = 3;

    /// <summary>A long vehicle stands so near, and across his way, before it stands behind a wall.</summary>
    const float Close = 4.5f;

    /// <summary>Metres from a map's border to the middle of a parked vehicle.</summary>
    const float OffBorder = 4;

    /// <summary>For how many of its lengths a parked vehicle should be able to set out straight ahead.</summary>
    const int RunUp = 4;

    /// <summary>Parks the player's vehicle to the right of where he begins or, where something stands, at the nearest free place.</summary>
    /// <param name="property">The vehicle.</param>
    /// <param name="startPos">Where he begins.</param>
    /// <param name="isAtDoor">He was driving, and has only to get in again.</param>
    public static ChariotComponent SpawnerMyCar(ChariotProperty property, Vector3 startPos, bool isAtDoor = false)
    {
        var size = property.ColliderSize;
        var distance = isAtDoor ? AtDoor : CarDistance;
        var near = ParkingPlaces(startPos, [distance, distance + 3, distance + 6], [0, 20, -20]);
        var (position, rotation) = near.MaxBy(place => IsOpenTo(place) ? Room(place) : 0);

        // Rather some steps off than wedged in, and rather over a fence than far off. The way he came leads out again.
        if (Room((position, rotation)) < 2 && ParkingPlaces(startPos, [5, 8, 12, 16], [0, 90, -90, 180])
            .Where(place => IsOpenTo(place) && Room(place, mayRunOver: true) > 1).Take(1).ToList() is [var roomy])
            (position, rotation) = roomy;
        if (Room((position, rotation)) == 0 || !IsOpenTo((position, rotation)))
        {
            (position, rotation) = ParkingPlaces(startPos, [8, 12, 16, 22, 30, 40, 56], [0, 180, 90, -90])
                .Concat(ParkingPlaces(startPos, [Close], [90, 0], 15))
                .OrderByDescending(IsOpenTo)
                .FirstOrDefault(place => Room(place) > 0, (position, rotation));
        }

        return Begin(Make<ChariotComponent>("Chariot", Layers.Units, SceneDefine.UnitContainer, OnGround(position), rotation), property);

        // Behind a wall nobody would look for it.
        bool IsOpenTo((Vector3 Position, Quaternion Rotation) place)
        {
            NavMeshInterface.Raycast(0, startPos, place.Position, 0, out var end, out _);
            return end == place.Position;
        }

        int Room((Vector3 Position, Quaternion Rotation) place, bool mayRunOver = false) =>
            IsIndoors(place.Position) || IsAtBorder(place.Position) || IsTaken(place.Position) || IsHung(place.Position, place.Rotation, size)
                ? 0
                : FreeLengths(size, place.Position, place.Rotation, mayRunOver);
    }

    /// <summary>A vehicle for the interface.</summary>
    public static ChariotDisplay SpawnDisplayChariot(ChariotProperty prop, Vector3 startPos, Quaternion startRot, string layerName) =>
        BeginKnown(Make<ChariotDisplay>(DisplayName, Layers.Number(layerName), null, startPos, startRot), prop);

    /// <summary>A stranger's house can reach right up to where a raid begins.</summary>
    static bool IsIndoors(Vector3 place) =>
        HomeSceneContainer.Ground is { } home && home.GetCell(place, out var isOffPlot).FloorSrl != 0 && !isOffPlot;

    /// <summary>Whoever gets in there would leave the map before he has found the pedals.</summary>
    static bool IsAtBorder(Vector3 place, float off = OffBorder) =>
        MainPlayerComponent.WithinBorder is { } ground && MainPlayerComponent.KeepWithin(ground, place, off) != place;

    /// <summary>What the player came with over the valley stands there, or will in a moment.</summary>
    static bool IsTaken(Vector3 place) => NetData.Instance.MainPlayerData is { MyMountId: >= 1, CurMapCfg: { } map }
        && map.VehiclePos.HorizonDistance(place) < CarDistance;

    /// <summary>Bunting or washing hangs there, or a trunk lies there, which it would knock over.</summary>
    static bool IsHung(Vector3 place, Quaternion rotation, Vector3 size)
    {
        const float Gap = 0.3f;
        List<Collider> things = [];
        var across = Vector3.Abs(Vector3.Transform(Vector3.UnitX * size.X / 2, rotation));
        var along = Vector3.Abs(Vector3.Transform(Vector3.UnitZ * size.Z / 2, rotation));
        Physics.Current.FindTouching(new Bounds(place, across + along + new Vector3(Gap, size.Y, Gap)), things, alsoTriggers: true);
        return things.Exists(static thing => thing.IsTrigger && thing.Object.GetAbove<Frail>() is not null);
    }

    /// <summary>How many of its lengths it can go straight ahead without leaving the map.</summary>
    static int FreeLengths(Vector3 size, Vector3 position, Quaternion rotation, bool mayRunOver)
    {
        return Enumerable.Range(0, RunUp).TakeWhile(HasRoom).Count();

        bool HasRoom(int lengths)
        {
            var place = position + Vector3.Transform(Vector3.UnitZ * size.Z * lengths, rotation);
            return !IsAtBorder(place, 0) && ChariotComponent.HasRoom(size, place, rotation, mayRunOver && lengths > 0);
        }
    }

    static IEnumerable<(Vector3 Position, Quaternion Rotation)> ParkingPlaces(
        Vector3 start, float[] distances, int[] headings, int aside = 0) =>
        from distance in distances
        from bearing in (int[])[90, 60, 120, 30, 0, -30, -60, 150, 180, -90, -120, -150]
        from heading in headings
        select (start + Vector3.Transform(Vector3.UnitZ * distance, Rotation.Yaw(bearing + aside)), Rotation.Yaw(heading));
}
