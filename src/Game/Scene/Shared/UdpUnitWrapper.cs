using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Scene;
using Zell.Utils;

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

    [field: ThreadStatic] static Dictionary<long, ProtoPickUpItem> mNet2DropItemBasicInfo => field ??= [];

    /// <summary>All that were told of since the link opened, on the screen or not.</summary>
    [field: ThreadStatic] static Dictionary<long, SyncNetMonsterProperty> AllNet2MonsterBasicInfo => field ??= [];

    [field: ThreadStatic] static Dictionary<long, NetPawnProperty> mNet2PawnBasicInfo => field ??= [];

    [field: ThreadStatic] static Dictionary<long, NetPawnProperty> mAllNet2PawnBasicInfo => field ??= [];

    /// <summary>Somebody else is on the map.</summary>
    public static bool HasCompany => mNet2PawnBasicInfo.Count > 0;

    /// <summary>Something lies on the ground that the server keeps there.</summary>
    public static bool LiesAnything => mNet2DropItemBasicInfo.Count > 0;

    /// <summary>Of the friends and comrades who are about the nearest; null for none.</summary>
    public static NetPawnProperty? FriendNear => mNet2PawnBasicInfo.Values
        .Where(static other => other.SharesThings)
        .MinBy(static other => SceneUnitContainer.GetUnit(other.UnitSrl)?.Position.HorizonDistance(SceneUnitContainer.MainPlayer!.Position));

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

    public static void AddNetSrl_New(long netSrl, int unitSrl) => NetUnitMapping.AddUnit(netSrl, unitSrl);

    /// <summary>The unit that the battle server names, if it is in the scene and of this kind.</summary>
    public static T? Find<T>(long netSrl) where T : class => SceneUnitContainer.GetUnit<T>(GetUnitSrl_New(netSrl));

    public static void Register(List<ProtoCollectResourceBasic> chests)
    {
        foreach (var chest in chests)
            Net2ChestBasicInfo[chest.resSrl] = chest;
    }

    public static void Register(List<ProtoPickUpItem> drops)
    {
        foreach (var drop in drops)
            mNet2DropItemBasicInfo[drop.pickUpSrl] = drop;
    }

    public static void Register(List<ProtoMonsterBasic> monsters)
    {
        foreach (var report in monsters)
        {
            if (AllNet2MonsterBasicInfo.TryGetValue(report.monsterSrl, out var monster))
                monster.RefreshProperty(report);
            else
                AllNet2MonsterBasicInfo[report.monsterSrl] = monster = new SyncNetMonsterProperty(report);
            Net2MonsterBasicInfo[report.monsterSrl] = monster;
            RefreshBuffs(report.monsterSrl, report.buffIds);
        }
    }

    public static void Register(List<ProtoBattlePlayerBasic> players)
    {
        foreach (var report in players.Where(report => report.playerId != NetData.Instance.MainPlayerData?.PlayerId))
        {
            if (mAllNet2PawnBasicInfo.TryGetValue(report.playerId, out var player))
                player.RefreshProperty(report);
            else
                mAllNet2PawnBasicInfo[report.playerId] = player = new NetPawnProperty(report);
            mNet2PawnBasicInfo[report.playerId] = player;
            RefreshBuffs(report.playerId, report.buffIds);
        }
    }

    public static void RefreshBuffs(long netSrl, List<int> ids)
    {
        if (ids.Count == 0)
            CombatUnitInitBuffList.Remove(netSrl);
        else
            CombatUnitInitBuffList[netSrl] = [.. ids];
    }
}
