using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Scene;
using Zell.Utils;

namespace Zell.GameData;

/// <summary>What the late go for.</summary>
partial class NetZombieWaveContext
{
    /// <summary>So many of the late walk together before the others.</summary>
    const int Callers = 2;

    /// <summary>So many of the late tell a scarecrow their troubles.</summary>
    const int Listeners = 3;

    /// <summary>Metres from the middle of a door at which the last one has taken his stand. Those who knock stand side by side.</summary>
    float aside = 0.5f;

    /// <summary>Gives one of the late the next building to go for; when none is left, the floor on which the host stands.</summary>
    /// <param name="curPos">Where he is.</param>
    /// <param name="targetPos">Where the building is.</param>
    /// <param name="targetBuildSrl">Its serial.</param>
    /// <param name="seeksLight">He goes for the nearest thing that is lit.</param>
    public bool GetNextTarget(Vector3 curPos, out Vector3 targetPos, out long targetBuildSrl, bool seeksLight = false)
    {
        targetPos = default;
        targetBuildSrl = 0;
        if (HomeSceneContainer.Ground is not { } ground)
        {
            MyLog.LogError("NetZombieWaveContext GetNextTarget中 HomeSceneContainer.Ground不存在");
            return false;
        }

        targetBuildSrl = seeksLight ? FindLight(curPos, true)?.BuildSrl ?? 0 : 0;
        if (targetBuildSrl == 0 && FindGoal(ground.GetCellID(curPos), out targetBuildSrl) is null)
            targetBuildSrl = FloorUnderHost(ground);
        if (HomeSceneContainer.GetUnit<HomeUnit>(targetBuildSrl) is not { } unit)
            return false;

        targetPos = unit.Position;
        mlOcuppiedBuild.Add(targetBuildSrl);
        return true;
    }

    /// <summary>Leads to the host in his house, or to its door. Answers false when he is out.</summary>
    /// <param name="isOpen">One can walk in.</param>
    /// <param name="place">Where to go.</param>
    /// <param name="serial">The floor or the door.</param>
    public bool GetWayToHost(bool isOpen, out Vector3 place, out long serial)
    {
        place = default;
        serial = HomeSceneContainer.Ground is { } ground ? FloorUnderHost(ground) : 0;
        if (SceneUnitContainer.MainPlayer is not { } host || HomeSceneContainer.GetUnit<HomeUnit>(serial) is not { } floor)
            return false;

        place = floor.Position;
        if (!isOpen && HomeSceneContainer.NetBuildings.Keys.Select(static building => HomeSceneContainer.GetUnit<HomeUnitInfra>(building))
                .Where(static unit => unit is { IsDoor: true }).MinBy(door => door!.Position.HorizonDistance(host.Position)) is { } door)
        {
            aside = -aside;
            place = door.Doorstep(aside);
            serial = (door.BuildingProp as HomeNetBuildProp)?.BuildSrl ?? serial;
        }

        return true;
    }

    /// <summary>Leaves a building to the others.</summary>
    public void GiveUp(long buildSrl) => mlOcuppiedBuild.Remove(buildSrl);

    /// <summary>The first two call on the host, if he is in his house. Else the second goes where the first does.</summary>
    /// <param name="joins">Another one who does.</param>
    /// <param name="serial">The floor or the door, or the building.</param>
    Vector3? FindCallersGoal(bool joins, out long serial)
    {
        serial = 0;
        if (mqSpawnedZombies.Count >= Callers && !joins)
            return null;
        if (GetWayToHost(!IsHostIndoors, out var place, out serial))
            return place;

        serial = mqSpawnedZombies.Count > 0 ? mlOcuppiedBuild[0] : 0;
        return HomeSceneContainer.GetUnit<HomeUnit>(serial)?.Position;
    }

    /// <summary>Some have eyes for one kind of thing, whoever else has set out for it.</summary>
    HomeCell? FindWished(ProtoMapResource zombie, int fromCell, out long serial)
    {
        serial = 0;
        foreach (var wished in WishesOf(zombie))
        {
            if (HomeSceneContainer.Ground?.GetNearestMatchedBuild(
                HomeGround.GetCellX(fromCell), HomeGround.GetCellZ(fromCell), [wished], leftAlone, out serial) is { } cell)
                return cell;
        }

        return null;
    }

    /// <summary>0 when the host isn't in his house, or when they spare him.</summary>
    long FloorUnderHost(HomeGround ground) =>
        !SparesHost && SceneUnitContainer.MainPlayer is { IsAlive: true } host && ground.GetCell(host.Position, out var isOutside) is { } cell
        && !isOutside ? Math.Max(0, cell.FloorSrl) : 0;

    static HomeCell? FindTarget(int fromCell, List<long> spared, out long serial)
    {
        serial = 0;
        return HomeSceneContainer.Ground?.GetNearestMatchedBuild(
            HomeGround.GetCellX(fromCell), HomeGround.GetCellZ(fromCell), LocalData.Instance.ZWaveParam.lMonsterTarget, spared, out serial);
    }

    /// <summary>A scarecrow, wherever it stands, until a few have gathered around it.</summary>
    HomeCell? FindDecoy(int fromCell, out long serial)
    {
        serial = 0;
        return HomeSceneContainer.Ground?.GetNearestMatchedBuild(
            HomeGround.GetCellX(fromCell), HomeGround.GetCellZ(fromCell), [KnownIds.HomeBuildModel.Scarecrow], leftAlone, out serial) is { } cell
            && mlOcuppiedBuild.FindAll(serial.Equals).Count < Listeners ? cell : null;
    }

    /// <summary>The nearest building that nobody else goes for; when all have somebody, the nearest of all.</summary>
    HomeCell? FindGoal(int fromCell, out long serial) =>
        FindDecoy(fromCell, out serial) ?? FindTarget(fromCell, [.. mlOcuppiedBuild, .. leftAlone], out serial)
            ?? FindTarget(fromCell, leftAlone, out serial);
}
