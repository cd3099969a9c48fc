using System.Numerics;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.Messages;
using Zell.Scene;
using Zell.Utils;

namespace Zell.Network;

partial class UdpUnitWrapper
{
    const int ChestDataType = 9;

    /// <summary>What comes while a map loads is spawned when that map starts, or has loaded.</summary>
    public static void Show(S2CUdpAddUserScreen ret)
    {
        Register(ret.monsterlist);
        Register(ret.rolelist);
        if (LoadingSceneComponent.isLoading)
            return;

        CreateMonster();
        CreateNetPawn();
    }

    public static void Show(S2CUdpAddPickupScreen ret)
    {
        Register(ret.pickuplist);
        if (!LoadingSceneComponent.isLoading)
            CreateDropItemUnit();
    }

    /// <summary>Puts into the scene the chests that aren't there yet.</summary>
    public static void CreateChestUnit()
    {
        foreach (var (serial, record) in Net2ChestBasicInfo)
        {
            if (Find<BattleChestUnit>(serial) is not null
                || CSV.CSVMapResourceConfig.Get(record.resId) is not { iDataType: ChestDataType } row
                || CharacterSpawner.SpawnBattleChestUnit(record, row.iDataId) is not { } chest)
                continue;

            Announce(serial, chest.Srl, UIMsg.MsgCode.AddDropItemTitle, UIMsg.MsgCode.AddSyncChestIcon);
        }
    }

    /// <summary>All that lies on the ground.</summary>
    public static IEnumerable<BattleDropItemUnit> Drops => mNet2DropItemBasicInfo.Keys.Select(Find<BattleDropItemUnit>).OfType<BattleDropItemUnit>();

    public static IEnumerable<BattleChestUnit> Chests => Net2ChestBasicInfo.Keys.Select(Find<BattleChestUnit>).OfType<BattleChestUnit>();

    /// <summary>Whether something lies on the ground close to a place.</summary>
    public static bool LiesAnythingAt(Vector3 place)
    {
        const float Spread = 3;
        foreach (var record in mNet2DropItemBasicInfo.Values)
        {
            if (((Vector3)record.pos).HorizonDistance(place) < Spread)
                return true;
        }

        return false;
    }

    public static void CreateDropItemUnit()
    {
        foreach (var (serial, record) in mNet2DropItemBasicInfo)
        {
            if (Find<BattleDropItemUnit>(serial) is null)
            {
                Announce(
                    serial, CharacterSpawner.SpawnBattleDropItem(record).Srl, UIMsg.MsgCode.AddDropItemTitle, UIMsg.MsgCode.AddSyncChestIcon);
            }
        }

        // What falls at the player's feet can be picked up without a step.
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    /// <summary>Spawns the monsters that are new on the screen, and shows those again that were hidden.</summary>
    public static void CreateMonster()
    {
        foreach (var (serial, property) in Net2MonsterBasicInfo)
        {
            var monster = Find<MonsterComponent>(serial);
            if (monster is { Object.ActiveSelf: true } || (property.CurHP < 1 && NetUnitMapping.Contains(serial)))
                continue;

            if (monster is null)
            {
                monster =
                    CharacterSpawner.SpawnMonster(property, property.BornPosition, CharacterSpawner.Facing(property.BornDirection), false);
                monster.NetSrl = serial;
                monster.Object.Name = $"{serial}";
                Announce(serial, monster.Srl, UIMsg.MsgCode.AddCharacterIcon);
            }
            else
            {
                ShowAgain(monster, property);
            }

            if (property.Moves is { } moves)
                monster.OnNetMove(moves);
        }
    }

    public static void CreateNetPawn()
    {
        foreach (var (serial, property) in mNet2PawnBasicInfo)
        {
            var pawn = Find<NetPawn>(serial);
            if (pawn is null)
            {
                Announce(
                    serial, CharacterSpawner.SpawnNetPawn(property).Srl,
                    UIMsg.MsgCode.AddPlayerTitle, UIMsg.MsgCode.AddCharacterIcon, UIMsg.MsgCode.SyncEnemySpawned);
            }
            else if (!pawn.IsVisible)
            {
                ShowAgain(pawn, property);
            }
        }
    }

    public static void RemoveDropItemUnit(List<long> ids)
    {
        foreach (var serial in ids)
        {
            mNet2DropItemBasicInfo.Remove(serial);
            if (NetUnitMapping.Contains(serial) && Find<IUdpInteractUnit>(serial) is null)
                MyLog.LogWarning($"找不到需要删除的DropItem/BattleBox : {serial}");
            RemoveThing(serial);
        }
    }

    public static void RemoveMonster(List<long> ids)
    {
        foreach (var serial in ids)
        {
            Net2MonsterBasicInfo.Remove(serial);
            if (FighterOf(serial) is MonsterComponent { myProperty: FarmNetMonsterProperty } visitor)
                visitor.TakeLeave();
            else
                RemoveUnit_New(serial);
        }
    }

    public static void RemoveNetPawn(List<long> ids)
    {
        foreach (var serial in ids)
        {
            mNet2PawnBasicInfo.Remove(serial);
            RemoveUnit_New(serial);
        }
    }

    /// <summary>The link has closed: nothing that it told of stays. The scene may have gone before.</summary>
    public static void ClearAllUnit_New()
    {
        foreach (var serial in Net2ChestBasicInfo.Keys.Concat(mNet2DropItemBasicInfo.Keys))
            RemoveThing(serial);
        foreach (var serial in AllNet2MonsterBasicInfo.Keys.Concat(mAllNet2PawnBasicInfo.Keys))
            RemoveUnit_New1(serial);
        Net2ChestBasicInfo.Clear();
        mNet2DropItemBasicInfo.Clear();
        AllNet2MonsterBasicInfo.Clear();
        Net2MonsterBasicInfo.Clear();
        mAllNet2PawnBasicInfo.Clear();
        mNet2PawnBasicInfo.Clear();
        CombatUnitInitBuffList.Clear();
    }

    /// <summary>Pairs the serials, in place of a stale pair, and tells the interface.</summary>
    static void Announce(long netSrl, int unitSrl, params ReadOnlySpan<UIMsg.MsgCode> codes)
    {
        NetUnitMapping.RemoveUnit(netSrl);
        AddNetSrl_New(netSrl, unitSrl);
        foreach (var code in codes)
            Post(code, unitSrl);
    }

    static void ShowAgain(CharacterCombat unit, CPropertyBase property)
    {
        Post(UIMsg.MsgCode.AddCharacterIcon, unit.Srl);
        unit.RefreshPosOrDir(GeometryExtensions.OnGround(property.BornPosition), CharacterSpawner.Facing(property.BornDirection));
        unit.SetActive(true);
        SceneUnitContainer.PostUnitMoved(unit, false);
    }

    static CharacterCombat? FighterOf(long netSrl) => SceneUnitContainer.GetUnit<CharacterCombat>(NetUnitMapping.GetUnitSrl(netSrl));

    /// <summary>A unit that leaves the screen alive is only hidden.</summary>
    static void RemoveUnit_New(long netSrl)
    {
        if (FighterOf(netSrl) is not { IsAlive: true } unit)
        {
            RemoveUnit_New1(netSrl);
            return;
        }

        Post(UIMsg.MsgCode.RemoveMiniMapIcon, unit.Srl);
        unit.LeaveScreen();
    }

    /// <summary>Takes a fighter away for good. A corpse may have gone by itself.</summary>
    static void RemoveUnit_New1(long netSrl)
    {
        if (FighterOf(netSrl) is { } unit)
        {
            Post(UIMsg.MsgCode.RemoveMiniMapIcon, unit.Srl);
            unit.DestroySelf();
        }

        NetUnitMapping.RemoveUnit(netSrl);
    }

    static void RemoveThing(long netSrl)
    {
        if (Find<IUdpInteractUnit>(netSrl) is { } unit)
        {
            ClearGroundFocus(unit);
            unit.DestroySelf();
        }

        NetUnitMapping.RemoveUnit(netSrl);
    }
}
