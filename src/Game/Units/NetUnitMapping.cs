namespace Zell.Scene;

/// <summary>Pairs the serials that the servers give to units with those of the scene. 0 stands for none.</summary>
public static class NetUnitMapping
{
    [ThreadStatic] static Dictionary<int, long>? unit2Net;
    [ThreadStatic] static Dictionary<long, int>? net2Unit;

    static Dictionary<int, long> mUnit2Net => unit2Net ??= [];

    static Dictionary<long, int> mNet2Unit => net2Unit ??= [];

    public static void AddUnit(long netSrl, int unitSrl)
    {
        mNet2Unit[netSrl] = unitSrl;
        mUnit2Net[unitSrl] = netSrl;
    }

    public static void RemoveUnit(long netSrl)
    {
        if (mNet2Unit.Remove(netSrl, out var unit))
            mUnit2Net.Remove(unit);
    }

    public static void RemoveUnit(int unit_srl)
    {
        if (mUnit2Net.Remove(unit_srl, out var net))
            mNet2Unit.Remove(net);
    }

    /// <summary>Forgets all pairs when the scene's serials begin anew.</summary>
    public static void Clear()
    {
        mUnit2Net.Clear();
        mNet2Unit.Clear();
    }

    public static long GetNetSrl(int unit_srl) => mUnit2Net.GetValueOrDefault(unit_srl);

    public static int GetUnitSrl(long net_srl) => mNet2Unit.GetValueOrDefault(net_srl);

    public static bool Contains(long net_srl) => mNet2Unit.ContainsKey(net_srl);
}
