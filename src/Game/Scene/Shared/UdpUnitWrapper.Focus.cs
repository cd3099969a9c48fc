using System.Numerics;
using CSV;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

/// <summary>A chest or a drop of a shared map at which the player stands.</summary>
public sealed record UdpCreateGroundFocus(long NetSrl, Vector3 Center, float Radius) : IGroundFocus;

/// <summary>Somebody who is down and whom the player can help up, by the serial in the scene.</summary>
public sealed record NetRescureInfo(int NetSrl);

partial class UdpUnitWrapper
{
    public const float SeverCellSize = 16;

    static readonly Bounds WholeMap = new(Vector3.Zero, new Vector3(600, 200, 600));

    [ThreadStatic] static UdpCreateGroundFocus? mCachedFocus;
    [ThreadStatic] static Bounds? _mapBounds;

    /// <summary>Finds chests and drops by ground cell.</summary>
    [field: ThreadStatic] public static IGroundFocusProvider FocusProvider => field ??= new UdpUnitProvider();

    /// <summary>The server's serials by ground cell, chests first.</summary>
    [field: ThreadStatic] static Dictionary<int, List<long>> mCollectableCells => field ??= [];

    /// <summary>Begins a map: its bounds are those of the grid at the start.</summary>
    public static void InitServerMap(CSVMapConfig? mapCfg, Vector3 startPosition)
    {
        mCollectableCells.Clear();
        _mapBounds = mapCfg is { sPathData.Length: > 0 } ? Grids.Current.GetGrid(startPosition)?.Bounds : null;
    }

    public static int GetCellId(Vector3 position)
    {
        var cell = (position - (_mapBounds ?? WholeMap).Min) / SeverCellSize;
        return CellId.Pack((int)MathF.Floor(cell.X), (int)MathF.Floor(cell.Z));
    }

    public static void InsertGroundFocus(IUdpInteractUnit unit, Vector3 destPos)
    {
        var reach = (int)MathF.Ceiling(unit.Radius / GroundAttrs.CellSize);
        GroundAttrs.FormatPos(destPos, out var x, out var z);
        unit.OccupiedCells.Clear();
        for (var i = Math.Max(0, x - reach); i <= x + reach; i++)
        {
            for (var j = Math.Max(0, z - reach); j <= z + reach; j++)
            {
                var key = CellId.Pack(i, j);
                if (!mCollectableCells.TryGetValue(key, out var serials))
                    mCollectableCells[key] = serials = [];
                serials.Insert(unit is BattleChestUnit ? 0 : serials.Count, unit.NetSrl_New);
                unit.OccupiedCells.Add(key);
            }
        }
    }

    public static void ClearGroundFocus(IUdpInteractUnit unit)
    {
        foreach (var key in unit.OccupiedCells)
            mCollectableCells.GetValueOrDefault(key)?.Remove(unit.NetSrl_New);
        unit.OccupiedCells.Clear();
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    /// <summary>The nearest thing that lies within so many metres and to which no long way leads; null for none.</summary>
    /// <param name="from">Where the player stands.</param>
    /// <param name="reach">How far away it may be.</param>
    /// <param name="isForFriend">It may be what a friend has lost, but nothing that the player has laid down himself.</param>
    public static BattleDropItemUnit? FindDrop(Vector3 from, float reach, bool isForFriend)
    {
        return Find(drop => !drop.IsLaidDown && (isForFriend || !drop.IsLostByFriend)) ?? (isForFriend ? null : Find(static drop => drop.IsLaidDown));

        BattleDropItemUnit? Find(Func<BattleDropItemUnit, bool> isMeant) => FindNearest(mNet2DropItemBasicInfo.Keys, from, reach, 1, isMeant);
    }

    /// <summary>The same for a chest that is still shut.</summary>
    public static BattleChestUnit? FindChest(Vector3 from, float reach) =>
        FindNearest<BattleChestUnit>(Net2ChestBasicInfo.Keys, from, reach, 2, static _ => true);

    /// <summary>Of what is reached from a place the nearest, whichever a player who stands there would mean; null for none.</summary>
    public static UdpCreateGroundFocus? FindAt(Vector3 place) =>
        SerialsAt(place)?.Select(Find<IUdpInteractUnit>).Where(static unit => unit is { CanInteract: true })
            .MinBy(unit => unit!.Place.HorizonDistance(place)) is { } nearest
            ? new(nearest.NetSrl_New, nearest.Place, nearest.Radius)
            : null;

    public static void OnStartInteract(long netSrl) => Find<IUdpInteractUnit>(netSrl)?.OnStartInteract();

    /// <param name="serials">The server's serials of such things.</param>
    /// <param name="from">Where the player stands.</param>
    /// <param name="reach">How far away the thing may be.</param>
    /// <param name="atHand">How near to its middle he has to get.</param>
    /// <param name="isMeant">Which of them come into question.</param>
    static T? FindNearest<T>(IEnumerable<long> serials, Vector3 from, float reach, float atHand, Func<T, bool> isMeant)
        where T : class, IUdpInteractUnit
    {
        const float WayRound = 3;
        var longest = reach + WayRound;
        T? nearest = null;
        foreach (var serial in serials)
        {
            if (Find<T>(serial) is { CanInteract: true } thing && isMeant(thing)
                && thing.Place.HorizonDistance(from) is var distance && distance < reach && ShortWay.Leads(from, thing.Place, atHand, longest))
            {
                nearest = thing;
                reach = distance;
            }
        }

        return nearest;
    }

    static void InnerUpdateFocus(Vector3 position)
    {
        IUdpInteractUnit? nearest = null;
        var least = float.MaxValue;
        if (mCollectableCells.Count > 0 && SerialsAt(position) is { } serials)
        {
            foreach (var serial in serials)
            {
                if (Find<IUdpInteractUnit>(serial) is { CanInteract: true } unit && SeemsAway(unit, position) is var distance && distance < least)
                {
                    nearest = unit;
                    least = distance;
                }
            }
        }

        if (nearest?.NetSrl_New != mCachedFocus?.NetSrl)
            mCachedFocus = nearest is null ? null : new(nearest.NetSrl_New, nearest.Place, nearest.Radius);
    }

    /// <summary>What a friend has lost comes after all that is the player's own, or anybody's. What he has laid down himself comes last.</summary>
    static float SeemsAway(IUdpInteractUnit unit, Vector3 from) => Attention.DistanceTo(unit.Place, from) + unit switch
    {
        BattleDropItemUnit { IsLaidDown: true } => 2 * SeverCellSize,
        BattleDropItemUnit { IsLostByFriend: true } => SeverCellSize,
        _ => 0,
    };

    static List<long>? SerialsAt(Vector3 position)
    {
        GroundAttrs.FormatPos(position, out var x, out var z);
        return mCollectableCells.GetValueOrDefault(CellId.Pack(x, z));
    }

    /// <summary>Nothing is taken on a shared map unless the player does it himself. At a friend's auto mode takes what lies there for anybody.</summary>
    sealed class UdpUnitProvider : IGroundFocusProvider
    {
        public bool GetGroundFuncAttr(bool isAuto, long perferSrl, Vector3 curPos, out IGroundFocus? focus)
        {
            var isLeft = isAuto && NetData.Instance.MainPlayerData is not { IsFriendHome: true };
            if (!isLeft)
                InnerUpdateFocus(curPos);
            focus = isLeft ? null : mCachedFocus;
            return focus is not null;
        }
    }
}
