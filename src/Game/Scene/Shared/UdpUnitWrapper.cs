using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;

namespace Zell.Network;

/// <summary>Knows the units that the battle server tells of. Each topic has a file of its own.</summary>
public static partial class UdpUnitWrapper
{
    /// <summary>The chests of the map, by the server's serials.</summary>
    [field: ThreadStatic] public static Dictionary<long, ProtoCollectResourceBasic> Net2ChestBasicInfo => field ??= [];

    /// <summary>The monsters on the player's screen, by the server's serials.</summary>
    [field: ThreadStatic] public static Dictionary<long, SyncNetMonsterProperty> Net2MonsterBasicInfo => field ??= [];

    /// <summary>The latest buffs of each unit by the server's serial, which the unit takes when its model has come.</summary>
    [field: ThreadStatic]
    public static Dictionary<long, List<int>> CombatUnitInitBuffList => field ??= [];

    /// <summary>The server's serial of a unit in the scene; 0 for none. The main player has his own id.</summary>
    public static long GetNetSrl_New(int unitSrl) =>
        SceneUnitContainer.MainPlayer is { } player && player.Srl == unitSrl
            ? NetData.Instance.MainPlayerData?.PlayerId ?? 0
            : NetUnitMapping.GetNetSrl(unitSrl);

    /// <summary>The scene's serial of a unit that the server names; 0 for none.</summary>
    public static int GetUnitSrl_New(long netSrl) =>
        SceneUnitContainer.MainPlayer is { } player && NetData.Instance.MainPlayerData?.PlayerId == netSrl
            ? player.Srl
            : NetUnitMapping.GetUnitSrl(netSrl);
}
