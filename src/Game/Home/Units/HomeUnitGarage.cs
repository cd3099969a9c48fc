using System.Numerics;
using Engine;
using Rules;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>The player's garage. The vehicle in use stands in it while he is at home.</summary>
public sealed class HomeUnitGarage : HomeUnit
{
    /// <summary>Metres from the middle of the garage, so that somebody can pass behind the vehicle.</summary>
    const float FromDoor = 0.6f;

    /// <summary>Metres from the middle of the garage to its back wall, before which a long vehicle ends.</summary>
    const float BackWall = 3;

    /// <summary>By so many metres a plough makes a vehicle longer.</summary>
    const float Plough = 0.9f;

    /// <summary>Null without a vehicle.</summary>
    ChariotDisplay? parked;

    /// <summary>Whether somebody points at the vehicle in it.</summary>
    public bool IsVehicleAt(Ray ray)
    {
        const float RayLength = 100;
        return parked.OrNull()?.mBoxBound?.Cast(ray, RayLength, out _) == true;
    }

    public override void UpdateState()
    {
        if (mLoadedGo is null)
            return;

        parked.OrNull()?.DestroySelf();
        parked = null;
        EnableObstacles();
        if (Building is not NetGarageData { Current.ProtoData: { } record })
            return;

        // The garage's panels show the player's own record of it.
        var vehicle = new ChariotProperty();
        vehicle.Refresh(record);
        parked = CharacterSpawner.SpawnDisplayChariot(vehicle, Position, Transform.Rotation, Layers.Name(Layers.Default));
        parked.Object.Name = "Parked";
        Tools.LinkToParent(parked.Object, Object, true);
        var nose = vehicle.ColliderSize.Z / 2 + (VehicleRules.HasPlough(vehicle.Parts) ? Plough : 0);
        parked.Transform.LocalPosition = Vector3.UnitZ * MathF.Min(FromDoor, BackWall - nose);

        // Whoever has built it may stand where it now does.
        var stoodFree = IsPlayerFree;
        CloseUnder(parked.Position, vehicle.ColliderSize);
        MakeWay(stoodFree);
    }

    public override void DestroySelf()
    {
        parked.OrNull()?.DestroySelf();
        parked = null;
        base.DestroySelf();
    }

    void CloseUnder(Vector3 place, Vector3 size)
    {
        if (Grids.Current.GetGrid(place) is not { } grid)
            return;

        var isAcross = MathF.Abs(Transform.Forward.X) > MathF.Abs(Transform.Forward.Z);
        var closed = mCoveredCells.Count;
        grid.GetCells(new Bounds(place, (isAcross ? new Vector3(size.Z, size.Y, size.X) : size) / 2), mCoveredCells);
        for (var i = closed; i < mCoveredCells.Count; i++)
            SetObstacleAttr(mCoveredCells[i]);
    }
}
