using System.Numerics;
using Game.ServerCore.pb;
using Zell.AssetLoad;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;
using static Zell.Scene.HomeCell;

namespace Zell.GameData;

/// <summary>Where the late come onto the plot.</summary>
partial class NetZombieWaveContext
{
    /// <summary>Metres from their host at which they come onto his plot, and at which the last one stands: he isn't seen yet.</summary>
    const float Arrival = 13, OutOfSight = 20;

    /// <summary>Lines the late up in the middle of the side from which they come, one cell outside the home.</summary>
    public void SpwanHomeZombies(List<ProtoMapResource> zombies)
    {
        // When they have what they came for, nobody goes on looking for a host who has just died of them.
        if (IsEnd)
            zombies = State.MainPlayerData is { CurWeakTime: > 0 } ? [] : zombies.FindAll(NeedsNoLamp);
        if (State.FarmMapResource is null || HomeSceneContainer.Ground is not { } ground)
        {
            MyLog.LogError($"NetZombieWaveContext 初始化数据时 {(State.FarmMapResource is null ? "副本数据不存在" : "HomeSceneContainer.Ground不存在")}");
            return;
        }

        var next = (State.ZWaveState!.Side + 1) % Sides;
        var place = SceneUnitContainer.MainPlayer?.Position ?? default;
        FollowersSide = Vector3.Dot(place, OutwardOf(next)) > 0 ? (next + Sides / 2) % Sides : next;
        LineUp(zombies.FindAll(static zombie => DelayOf(zombie) == 0), State.ZWaveState!.Side, ground);
        foreach (var lot in zombies.Where(static zombie => DelayOf(zombie) != 0 && !ComesLast(zombie)).GroupBy(zombie => SideOf(DelayOf(zombie))))
            LineUp([.. lot], lot.Key, ground, OutOfSight);
        LineUp(zombies.FindAll(ComesLast), LastSide, ground, OutOfSight);
        CheckEnded();
        if (mbEnded)
            return;

        NetZWaveState.Announce(() => IsHostWithThem ? TellArrival() : null);
        RefreshKey();
        Post(UIMsg.MsgCode.ShowMonsterMarkers);
        SceneBGMPlayer.Instance.PlayEventBGM(Music);
        UISound.Play(Knock);
        NetZWaveState.RingBell();
    }

    /// <summary>A monster that finds nothing at all to go for doesn't come, nor does he who left because it was dark.</summary>
    /// <param name="resource">The monster.</param>
    /// <param name="startCell">The last cell of the home on its side.</param>
    /// <param name="startOffset">From there to where the monster appears.</param>
    /// <param name="wait">As <see cref="DelayOf"/> tells it.</param>
    public void SpwanHomeZombie(ProtoMapResource resource, HomeCell startCell, Vector3 startOffset, int wait = 0)
    {
        if (IsDark && ComesLast(resource))
            return;

        if ((FindWished(resource, startCell.CellID, out var serial)?.Center ?? FindCallersGoal(wait < 0, out serial)
                ?? FindGoal(startCell.CellID, out serial)?.Center ?? (NeedsNoLamp(resource) ? startCell.Center : null))
            is not { } goal)
            return;

        mlOcuppiedBuild.Add(serial);
        mqSpawnedZombies.Add(resource.resId);
        if (State.FarmMapResource?.AddHomeZombie(resource, startCell.Center + startOffset, goal, serial, wait) == true)
            followers[resource.resId] = wait;
        if (wait != 0 && WishesOf(resource).Count == 0)
            hunters.Add(resource.resId);
        if (ComesLast(resource))
            last = (resource.resId, resource.resDataId);
    }

    static Vector3 OutwardOf(int side) => side switch
    {
        0 => -Vector3.UnitZ,
        1 => Vector3.UnitX,
        2 => Vector3.UnitZ,
        _ => -Vector3.UnitX,
    };

    void LineUp(List<ProtoMapResource> zombies, int side, HomeGround ground, float away = Arrival)
    {
        var first = FirstPlace(side, zombies.Count, away);
        for (var i = 0; i < zombies.Count; i++)
        {
            var place = i + first;
            var (x, z) = side switch
            {
                0 => (place % GroundMaxX, 0),
                1 => (GroundMaxX - 1, place % GroundMaxZ),
                2 => (place % GroundMaxX, GroundMaxZ - 1),
                _ => (0, place % GroundMaxZ),
            };
            var cell = ground.GetCell(x, z)!;

            // He who is seen while he waits doesn't do so in the hedge, if there is room on the plot.
            var isOutside = !ComesLast(zombies[i]) || cell is not { UtilSrl: 0, FloorSrl: 0 };
            SpwanHomeZombie(zombies[i], cell, isOutside ? OutwardOf(side) * CellSize : default, DelayOf(zombies[i]));
        }
    }

    /// <summary>
    /// They come where their host has not far to go, but not right beside him. If he has laid a trap on that side, it is on their way: they look
    /// at him and not at their feet.
    /// </summary>
    /// <param name="side">The side of the plot.</param>
    /// <param name="count">How many cells of it they take.</param>
    /// <param name="away">Metres from their host.</param>
    static int FirstPlace(int side, int count, float away)
    {
        var host = SceneUnitContainer.MainPlayer?.Position ?? default;
        var along = AlongOf(host, side);
        var ahead = (GroundMaxX / 2 + 1) * CellSize - Vector3.Dot(host, OutwardOf(side));
        var aside = MathF.Sqrt(MathF.Max(0, away * away - ahead * ahead));
        var middle = (PlaceBehindTrap(host, side, ahead, away) ?? (along > 0 ? along - aside : along + aside)) / CellSize + GroundMaxX / 2f;
        return Math.Clamp((int)MathF.Round(middle - count / 2f), 0, Math.Max(0, GroundMaxX - count));
    }

    static float AlongOf(Vector3 place, int side) => side % 2 == 0 ? place.X : place.Z;

    /// <summary>
    /// Where the way from their host over his nearest trap on that side ends; null when he has none there, or stands too near to the edge.
    /// </summary>
    static float? PlaceBehindTrap(Vector3 host, int side, float ahead, float away)
    {
        float? found = null;
        var least = float.MaxValue;
        foreach (var building in HomeSceneContainer.NetBuildings.Values)
        {
            var way = building.Center - host;
            var depth = Vector3.Dot(way, OutwardOf(side));
            if (building.BuildInfo is not (NetHomeBuildTrap { IsBroken: false } or NetHomeBuildMine) || depth < CellSize / 2 || way.Length() > least)
                continue;

            var end = host + way * (ahead / depth);
            if (end.HorizonDistance(host) < away || MathF.Abs(AlongOf(end, side)) > GroundMaxX / 2 * CellSize)
                continue;

            least = way.Length();
            found = AlongOf(end, side);
        }

        return found;
    }
}
