using Game.ServerCore.pb;

namespace Zell.GameData;

/// <summary>The raids on the player's home that he is told of when he comes back.</summary>
public sealed class NetHomeAttackRecords
{
    /// <summary>The kind of attack with which the late come.</summary>
    public const int Wave = 1;

    public NetHomeAttackRecords(List<PbAttackHomeInfo> infos)
    {
        lInfos = infos;
        lInfos.Sort(CompareInfo);
    }

    /// <summary>Newest first.</summary>
    public List<PbAttackHomeInfo> lInfos { get; }

    public static int CompareInfo(PbAttackHomeInfo? a, PbAttackHomeInfo? b) =>
        a is null || b is null ? 0 : b.destructionTime.CompareTo(a.destructionTime);
}
