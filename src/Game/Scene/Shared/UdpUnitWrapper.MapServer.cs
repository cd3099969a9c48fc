using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

// The map server's link has short serials of its own.
partial class UdpUnitWrapper
{
    /// <summary>The map server's time when the player entered, and the real time at which that was heard.</summary>
    [field: ThreadStatic] public static int mRecvSvrTimestamp { get; private set; }

    [field: ThreadStatic] public static double mfRecvSvrTimeLocalTime { get; private set; }

    [field: ThreadStatic] public static Dictionary<int, NetUnitState> mNetUnits => field ??= [];

    public static void InitSvrtime(int svrTime)
    {
        mRecvSvrTimestamp = svrTime;
        mfRecvSvrTimeLocalTime = Time.Real;
    }

    public static int GetUnitSrl(int netSrl) =>
        SceneUnitContainer.MainPlayer is { } player && NetData.Instance.MainPlayerData?.NetSrl == netSrl
            ? player.Srl
            : mNetUnits.GetValueOrDefault(netSrl)?.UnitSrl ?? 0;

    public static int GetNetSrl(int unitSrl) => SceneUnitContainer.MainPlayer?.Srl == unitSrl
        ? NetData.Instance.MainPlayerData?.NetSrl ?? 0
        : mNetUnits.Values.FirstOrDefault(state => state.UnitSrl == unitSrl)?.NetSrl ?? 0;

    public static T? GetUnit<T>(int netSrl) where T : class => SceneUnitContainer.GetUnit<T>(GetUnitSrl(netSrl));

    public static void MarkAllSwitch()
    {
        foreach (var state in mNetUnits.Values)
            state.MarkSwitch();
    }

    public static void MarkSwitch(int netSrl) => mNetUnits.GetValueOrDefault(netSrl)?.MarkSwitch();

    /// <summary>A unit is announced again: answers whether the one in the scene is kept, having only changed its cell.</summary>
    public static bool InvalidExistUnits(int netSrl)
    {
        if (!mNetUnits.TryGetValue(netSrl, out var state))
            return false;

        if (state.State == ENetUnitState.Normal)
        {
            RemoveUnit(netSrl);
            return false;
        }

        state.MarkNormal();
        return true;
    }

    public static void RemoveUnit(int netSrl)
    {
        var unit = GetUnit<ISceneUnit>(netSrl);
        if (unit is IUdpInteractUnit thing)
            ClearGroundFocus(thing);
        if (unit is CharacterCombat or IUdpInteractUnit)
            unit.DestroySelf();
        else
            MyLog.LogWarning($"找不到需要删除的unit : {netSrl}");
        mNetUnits.Remove(netSrl);
    }

    public static void ClearNetCreatedUnits()
    {
        foreach (var state in mNetUnits.Values)
            SceneUnitContainer.GetUnit(state.UnitSrl)?.DestroySelf();
        mNetUnits.Clear();
        mCollectableCells.Clear();
        mCachedFocus = null;
        mRecvSvrTimestamp = 0;
        mfRecvSvrTimeLocalTime = 0;
    }
}
