using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Zell.GameData;

/// <summary>Everything that the server has placed on the current map: what there is to gather, to open and to fight.</summary>
/// <param name="mapId">By itself, a map about which the server says nothing.</param>
public sealed partial class NetFarmMapResource(int mapId)
{
    public int MapId => mapId;

    /// <summary>The copy of the map that the player is on; 0 when the server said nothing.</summary>
    public int MapCopyId { get; }

    /// <summary>Where the player stood in the middle of a fight, and those who were after him; null when he has come in peace.</summary>
    public ProtoMapStand? Stand { get; }

    /// <summary>The scene that has been filled from this state; 0 for none yet.</summary>
    public int FieldInstanceId { get; private set; }

    // What waits in the queues has no unit in the scene yet.
    public Queue<FarmNetMonsterProperty> qSpawnMonster { get; } = [];

    public Queue<INetFarmMapUnit> qSpawnResUnits { get; } = [];

    public Queue<FarmNetMonsterProperty> qSpawnDeadMonster { get; } = [];

    public Queue<NetFarmResProperty> qSpawnResChest { get; } = [];

    public Queue<NpcExchangeProperty> qNpcExchange { get; } = [];

    public Dictionary<long, INetFarmMapUnit> mAllUnits { get; } = [];

    /// <summary>The units in the order of their arrival, with the dead and the person of the event.</summary>
    public List<INetFarmMapUnit> FarmAllUnits => allMapFarmUnits;

    public Dictionary<long, BattleNpcProperty> mNpcPlayerUnits { get; } = [];

    public NetMapFarmEvent? NpcEvent { get; }

    public FriendNpcProperty? HuntingDogInfo { get; }

    /// <summary>The serials of all points and dropped items.</summary>
    public List<long> mlNormalRes { get; } = [];

    List<INetFarmMapUnit> allMapFarmUnits { get; } = [];

    /// <summary>Something lies in a chest or with the dead, which auto mode leaves to the player.</summary>
    bool HasLoot => mCollectableRes.Values.Any(static box => box is (ResBag or NpcPlayerBag or MapChest) and { Empty: false });

    /// <summary>The player has an empty cell.</summary>
    public static bool HasRoom =>
        NetData.Instance.MainPlayerData?.Inventory is { } bags && (bags.Pocket.CanAddItem() || bags.ExtraBag.CanAddItem());

    static LocalData Tables => LocalData.Instance;

    /// <summary>Where the server says that something stands, without a height; null when it doesn't say.</summary>
    public static Vector3? PlaceOf(ProtoMapResource entry) => entry.pos is [var x, var z, ..] ? new Vector3(x, 0, z) : null;

    /// <summary>Somebody from the fight that the player comes back to; null for everybody else.</summary>
    public ProtoMapFoe? FindFoe(long srl) => Stand?.foes.Find(foe => foe.resId == srl);

    public void SetInstance(int instId) => FieldInstanceId = instId;

    /// <summary>Also finds a monster that has died, since its loot and its mark on the small map outlast it.</summary>
    public T? GetFarmResProperty<T>(long srl) where T : class => (mAllUnits.GetValueOrDefault(srl) ?? FindDead(srl)) as T;

    public BattleNpcProperty? GetNpcPlayer(long srl) => mNpcPlayerUnits.GetValueOrDefault(srl);

    /// <summary>Any point or dropped item; null when there is none, or the one that was drawn is gone.</summary>
    public INetFarmMapUnit? GetRandomFarmUnit() =>
        mlNormalRes.Count == 0 ? null : mAllUnits.GetValueOrDefault(mlNormalRes[World.Current.Random.Range(0, mlNormalRes.Count)]);

    /// <summary>Whether anything is left that the player could gather with the tools that he has.</summary>
    public bool CheckCanCollectMapResource() => NetData.Instance.MainPlayerData is { } player && allMapFarmUnits.Exists(unit =>
        !unit.IsDone && (unit is NetDropResProperty || (unit is NetFarmResProperty point && point.CanBeWorkedBy(player))));

    /// <summary>The unit that the player should gather next; 0 when there is none.</summary>
    public int FindNearestFarmRes(Vector3 ownerPos) => HasRoom ? FarmResUtil.GetACollectableUnit(ownerPos) : 0;

    /// <summary>The same, but a player for whom there is none is told why.</summary>
    public int GetNearestFarmRes(Vector3 ownerPos)
    {
        if (FindNearestFarmRes(ownerPos) is not 0 and var srl)
            return srl;

        if (!HasRoom)
        {
            ShowTip("txt_auto_full");
            LargerBag.Advise();
        }
        else if (FarmResUtil.GetGuard(ownerPos) is { } guard)
            ShowTip("txt_auto_collect_guarded", guard);
        else if (FarmResUtil.GetLackingTool(ownerPos) is not 0 and var tool)
            ShowTip("txt_auto_collect_no_tool", Tables.ItemName(tool));
        else if (HasLoot || CheckCanCollectMapResource())
            ShowTip("txt_auto_collect_myself_no_resource");
        else
            ShowTip("txt_auto_collect_no_resource");

        return 0;
    }

    /// <summary>The player has other tools than before. Nothing here is kept that depends on them.</summary>
    public void OnCollectAutoConditionChanged()
    {
    }

    public void OnPickUpFarmResEvt(long pickupResSrl, int resType)
    {
        if (mAllUnits.ContainsKey(pickupResSrl))
            NetworkManager.Instance.MapProxy?.ProtoPickUpItemRequest(new() { collectPointId = pickupResSrl, type = resType });
    }

    INetFarmMapUnit? FindDead(long srl) => allMapFarmUnits.FindLast(unit => unit is FarmNetMonsterProperty && unit.ResSrl == srl);
}
