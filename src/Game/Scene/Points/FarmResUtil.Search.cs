using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Utils;

namespace Zell.Scene;

partial class FarmResUtil
{
    const int MostRings = 20;

    /// <summary>So many metres further off water seems to a player who gathers by himself: it comes last.</summary>
    const float WaterDetour = 200;

    /// <summary>The same for what somebody stands beside, or on the way to it: only when nothing else is left.</summary>
    const float FoeDetour = 400;

    static readonly PathUnit Anybody = new(0);

    /// <summary>Where the player can go as the doors stand.</summary>
    [field: ThreadStatic] static WalkableArea Around => field ??= new(Anybody);

    /// <summary>The unit to gather next: the nearest, for which ring after ring of cells is searched. 0 for none.</summary>
    public static int GetACollectableUnit(Vector3 pos)
    {
        if (NetData.Instance.MainPlayerData is null)
            return 0;

        int x = IndexOf(pos.X), z = IndexOf(pos.Z);
        var least = float.MaxValue;
        var found = GetACollectableUnitCell(x, z, pos, ref least);
        var rings = Math.Clamp(IndexRange.High - IndexRange.Low, 0, MostRings);
        for (var ring = 1; ring <= rings && least > (ring - 1) * mVisibleCellRange; ring++)
            found = NearestIn(Ring(x, z, ring), pos, ref least) is > 0 and var nearer ? nearer : found;
        if (found > 0)
            return found;

        found = NearestIn(mQuadTree.Keys.Select(CellId.Unpack), pos, ref least);
        if (found > 0)
            MyLog.Log("位置索引失败，全部查找");
        return found;
    }

    /// <summary>The tool that the player lacks for the nearest unit that he could walk to; 0 when it isn't for want of a tool.</summary>
    public static int GetLackingTool(Vector3 pos)
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return 0;

        var lacking =
            from srl in mQuadTree.Values.SelectMany(serials => serials)
            let unit = SceneUnitContainer.GetUnit(srl) as FarmResUnit
            where unit is { IsCanAutoCollect: true }
            let tool = player.LackingTool(unit.myProperty?.CollectData?.iListUseWeaponId ?? [])
            where tool != 0
            orderby pos.HorizonDistance(unit.Position)
            where Around.Leads(pos, unit.Position, unit.Reach)
            select tool;
        return lacking.FirstOrDefault();
    }

    /// <summary>
    /// Whoever keeps the player from the nearest unit that he could gather, by name and place; null when it isn't for fear of anybody.
    /// </summary>
    public static string? GetGuard(Vector3 pos)
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return null;

        var guards =
            from srl in mQuadTree.Values.SelectMany(serials => serials)
            let unit = SceneUnitContainer.GetUnit(srl) as FarmResUnit
            where unit is { IsCanAutoCollect: true } && unit.myProperty?.CanBeWorkedBy(player) != false
            orderby pos.HorizonDistance(unit.Position)
            select Odds.GuardOf(unit.Position);
        return guards.FirstOrDefault(guard => guard is not null) is { } nearest ? NameFrom(pos, nearest) : null;
    }

    /// <summary>The name of somebody and, when the player doesn't see him, on which side he is.</summary>
    public static string NameFrom(Vector3 place, ICharacterUnit somebody)
    {
        var name = somebody.CProperty?.Name ?? "";
        return Tools.IsInViewport(somebody.Position)
            ? name
            : LocalData.Instance.Format("txt_unseen", name, NetZWaveState.NameOf(NetZWaveState.SideTowards(somebody.Position - place)));
    }

    /// <summary>The point of a serial; null for a dropped item, or when there is none.</summary>
    public static FarmResUnit? FindPoint(long resSrl) =>
        NetData.Instance.FarmMapResource?.GetFarmResProperty<NetFarmResProperty>(resSrl) is { UnitSrl: var srl }
            ? SceneUnitContainer.GetUnit<FarmResUnit>(srl)
            : null;

    /// <summary>
    /// The nearest point within some metres that isn't used up; null for none. What the player has no tool for comes last, and of two that are about
    /// as near a box comes first.
    /// </summary>
    public static FarmResUnit? GetPointNear(Vector3 place, float metres)
    {
        const float Dearer = 1;
        var shown = new List<FarmResUnit>();
        GetShownUnits(shown);
        return shown.Where(unit => unit is { myProperty: { IsDone: false, CollectType: var kind } }
            && (unit.IsCanAutoCollect || kind == MapFarmResourceType.CollectTypeBox) && unit.Position.HorizonDistance(place) < metres)
            .MinBy(unit => (IsToolLacking(unit), unit.Position.HorizonDistance(place) - (unit.IsCanAutoCollect ? 0 : Dearer)));
    }

    /// <summary>The same of those alone for which the player has the tool.</summary>
    public static FarmResUnit? GetUsefulPointNear(Vector3 place, float metres) =>
        GetPointNear(place, metres) is { } point && !IsToolLacking(point) ? point : null;

    /// <summary>The chests within some metres that nobody has searched, and to which the player can walk.</summary>
    public static IEnumerable<long> GetChestsNear(Vector3 place, float metres)
    {
        var shown = new List<FarmResUnit>();
        GetShownUnits(shown);
        return shown.Where(
            unit => unit is { myProperty: { IsDone: false, CollectType: MapFarmResourceType.CollectTypeBox, CollectData.iAddGrid: > 0 } }
            && unit.Position.HorizonDistance(place) < metres && Around.Leads(place, unit.Position, unit.Reach)).Select(unit => unit.ResSrl);
    }

    /// <summary>The points within some metres that the player can work on, and where he needn't fear anybody, the nearest first.</summary>
    public static List<FarmResUnit> GetSafePoints(Vector3 place, float metres, Predicate<CSVMapCollectPoint> isMeant)
    {
        if (NetData.Instance.MainPlayerData is not { } player)
            return [];

        var shown = new List<FarmResUnit>();
        GetShownUnits(shown);
        return [.. shown.Where(unit => unit is { IsCanAutoCollect: true, myProperty: { CollectData: { } row } point }
            && isMeant(row) && point.CanBeWorkedBy(player) && unit.Position.HorizonDistance(place) < metres
            && Odds.GuardOf(unit.Position) is null).OrderBy(unit => unit.Position.HorizonDistance(place))];
    }

    /// <summary>
    /// Why the player leaves what he sees within some metres: whoever stands beside the nearest that he could take, or else the tool that he lacks.
    /// </summary>
    public static (int Tool, ICharacterUnit? Guard) WhatKeepsFrom(Vector3 place, float metres)
    {
        var shown = new List<FarmResUnit>();
        GetShownUnits(shown);
        var nearest = shown.Where(unit => unit is { IsCanAutoCollect: true, myProperty: not null }
            && unit.Position.HorizonDistance(place) < metres && Tools.IsInViewport(unit.Position))
                .MinBy(unit => (IsToolLacking(unit), unit.Position.HorizonDistance(place)));
        return nearest is null ? default : (ToolLackingFor(nearest), Odds.GuardOf(nearest.Position));
    }

    public static int GetACollectableUnitCell(int x, int z, Vector3 center)
    {
        var least = float.MaxValue;
        return GetACollectableUnitCell(x, z, center, ref least);
    }

    /// <summary>The nearest unit of a cell that can be gathered, if it is nearer than the distance so far; else 0.</summary>
    public static int GetACollectableUnitCell(int x, int z, Vector3 center, ref float minDistance)
    {
        var found = 0;
        foreach (var srl in SerialsIn(CellId.Pack(x, z)))
        {
            if (GetACollectableUnitCell(srl, center, ref minDistance) > 0)
                found = srl;
        }

        return found;
    }

    /// <summary>
    /// The serial itself when its unit can be gathered, is nearer than the distance so far, can be walked to and isn't guarded; else 0.
    /// </summary>
    public static int GetACollectableUnitCell(int srl, Vector3 center, ref float minDistance)
    {
        if (NetData.Instance.MainPlayerData is not { } player
            || SceneUnitContainer.GetUnit(srl) is not FarmResUnit { IsAlive: true, IsPassedOver: false } unit)
            return 0;

        var drops = unit.myProperty is { } point && point.CanBeWorkedBy(player) ? point.Drops : unit.mDropProperty?.Drops;
        var detour = drops is [var drink] && KindOf(drink) == ItemTypes.Water ? WaterDetour : 0;
        if (center.HorizonDistance(unit.Position) + detour >= minDistance)
            return 0;

        var distance = DistanceInPeace(center, unit.Position) + detour;
        var canCarry = drops is not null
            && (drops.Count == 0 || (player.Inventory is { } bags && bags.CanAddItem(drops) && !drops.TrueForAll(id => HasPlenty(bags, id))));
        if (distance >= minDistance || !canCarry || Odds.GuardOf(unit.Position) is not null
            || !Around.Leads(center, unit.Position, unit.Reach))
            return 0;

        minDistance = distance;
        return srl;
    }

    /// <summary>The metres to a place for a player who gathers by himself.</summary>
    public static float DistanceInPeace(Vector3 from, Vector3 to) => from.HorizonDistance(to) + (Odds.IsWatched(from, to) ? FoeDetour : 0);

    /// <summary>Whether somebody can walk from one place to within a metre of another.</summary>
    public static bool CanWalk(Vector3 from, Vector3 to) => Around.Leads(from, to, 1);

    /// <summary>A player can walk up to a box, and nobody guards it.</summary>
    public static bool IsOpen(Vector3 from, NetFarmInMapBox box) =>
        Odds.GuardOf(box.Center) is null && Around.Leads(from, box.Center, box.Radius);

    static ItemTypes KindOf(int itemId) => (ItemTypes)(LocalData.Instance.ItemAll.GetValueOrDefault(itemId)?.iItemType ?? 0);

    /// <summary>Of what is eaten and drunk one full stack is enough.</summary>
    static bool HasPlenty(NetInventory bags, int itemId) => KindOf(itemId) is ItemTypes.Food or ItemTypes.Water
        && bags.GetUsableItemCount(itemId) >= LocalData.Instance.ItemAll[itemId].iMaxCount;

    static bool IsToolLacking(FarmResUnit unit) => ToolLackingFor(unit) > 0;

    static int ToolLackingFor(FarmResUnit unit) =>
        NetData.Instance.MainPlayerData?.LackingTool(unit.myProperty?.CollectData?.iListUseWeaponId ?? []) ?? 0;

    static int NearestIn(IEnumerable<(int X, int Z)> cells, Vector3 center, ref float least)
    {
        var found = 0;
        foreach (var (x, z) in cells)
        {
            if (GetACollectableUnitCell(x, z, center, ref least) is > 0 and var srl)
                found = srl;
        }

        return found;
    }

    /// <summary>Clockwise from the upper left, pressed into the range of the cells that hold anything.</summary>
    static IEnumerable<(int X, int Z)> Ring(int cx, int cz, int distance)
    {
        var (low, high) = IndexRange;
        int left = Math.Max(low, cx - distance), right = Math.Min(cx + distance, high);
        int bottom = Math.Max(low, cz - distance), top = Math.Min(cz + distance, high);
        for (var x = left; x < right; x++)
            yield return (x, top);
        for (var z = top; z > bottom; z--)
            yield return (right, z);
        for (var x = right; x > left; x--)
            yield return (x, bottom);
        for (var z = bottom; z < top; z++)
            yield return (left, z);
    }
}
