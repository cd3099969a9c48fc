using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using static Zell.Scene.GeometryExtensions;

namespace Zell.Scene;

partial class CharacterSpawner
{
    const float CarDistance = 5;

    /// <summary>For how many of its lengths a parked vehicle should be able to set out straight ahead.</summary>
    const int RunUp = 4;

    /// <summary>Parks the player's vehicle to the right of where he begins or, where something stands, at the nearest free place.</summary>
    public static ChariotComponent SpawnerMyCar(ChariotProperty property, Vector3 startPos)
    {
        var size = property.ColliderSize;
        var (position, rotation) = ParkingPlaces(startPos).MaxBy(place => FreeLengths(size, place.Position, place.Rotation));
        return Begin(Make<ChariotComponent>("Chariot", Layers.Units, SceneDefine.UnitContainer, OnGround(position), rotation), property);
    }

    /// <summary>A vehicle for the interface.</summary>
    public static ChariotDisplay SpawnDisplayChariot(ChariotProperty prop, Vector3 startPos, Quaternion startRot, string layerName) =>
        BeginKnown(Make<ChariotDisplay>(DisplayName, Layers.Number(layerName), null, startPos, startRot), prop);

    static int FreeLengths(Vector3 size, Vector3 position, Quaternion rotation) => Enumerable.Range(0, RunUp)
        .TakeWhile(i => ChariotComponent.HasRoom(size, position + Vector3.Transform(Vector3.UnitZ * size.Z * i, rotation), rotation))
        .Count();

    static IEnumerable<(Vector3 Position, Quaternion Rotation)> ParkingPlaces(Vector3 start) =>
        from distance in (float[])[CarDistance, CarDistance + 3, CarDistance + 6]
        from bearing in (int[])[90, 60, 120, 30, 0, -30, -60, 150, 180]
        from heading in (int[])[0, 20, -20]
        select (start + Vector3.Transform(Vector3.UnitZ * distance, Rotation.Yaw(bearing)), Rotation.Yaw(heading));
}
