using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Utils;

namespace Zell.Scene;

partial class FarmResUtil
{
    [ThreadStatic] static MapSubRoomDoorData? mCachedFocusDoor;
    [ThreadStatic] static List<int>? _OpenDoors;

    /// <summary>The smallest first, so that a monster waits in the smallest room around it.</summary>
    [field: ThreadStatic] static List<MapSubRoom> mlRooms => field ??= [];

    /// <summary>The closed doors.</summary>
    [field: ThreadStatic] static Dictionary<int, MapSubRoomDoor> mAllDoors => field ??= [];

    [field: ThreadStatic] static List<MapSubRoomDoor> OpenedDoors => field ??= [];

    /// <summary>The door that is offered on each ground cell.</summary>
    [field: ThreadStatic] static Dictionary<int, int> mCell2Door => field ??= [];

    public static IReadOnlyList<MapSubRoom> GetAllRooms() => mlRooms;

    public static IReadOnlyDictionary<int, MapSubRoomDoor> GetAllDoor() => mAllDoors;

    /// <summary>Takes the doors that stand open on the map that is being entered.</summary>
    public static void SetOpenDoors(IReadOnlyList<int> doors) => _OpenDoors = [.. doors];

    public static bool IsOpened(int doorId) => _OpenDoors?.Contains(doorId) ?? false;

    public static void RegisterMapSubRoom(MapSubRoom room) =>
        mlRooms.Insert(mlRooms.FindIndex(other => other.RoomArea > room.RoomArea) is >= 0 and var index ? index : mlRooms.Count, room);

    /// <summary>Answers whether a closed room keeps the monster for now.</summary>
    public static bool DistributeMonster(FarmNetMonsterProperty monster) =>
        mlRooms.Exists(room => !room.Opened && room.DistributeMonster(monster));

    /// <summary>Whether a place lies behind a door that nobody has opened yet.</summary>
    public static bool IsInClosedRoom(Vector3 place)
    {
        foreach (var room in mlRooms)
        {
            if (!room.Opened && room.RoomBound.Contains(place))
                return true;
        }

        return false;
    }

    /// <summary>A cell stays with the first door that claims it.</summary>
    public static void RegisterMapSubRoomDoors(MapSubRoomDoor door, List<int> groundIds)
    {
        foreach (var cell in groundIds)
            mCell2Door.TryAdd(cell, door.DoorId);
        if (!mAllDoors.TryAdd(door.DoorId, door))
            MyLog.LogError($"门id有重复 ： {door.DoorId}");
        MyLog.Log($"地图门数量 ： {mAllDoors.Count}");
    }

    public static void UnRegisterMapSubRoomDoors(int doorId, List<int> groundIds)
    {
        foreach (var cell in groundIds)
            mCell2Door.Remove(cell);
        if (!mAllDoors.Remove(doorId))
            MyLog.LogError($"删除门数据时数据已经不存在 ： {doorId}");
    }

    /// <summary>Opens a door and all rooms behind it.</summary>
    public static void OpenSubRoom(int doorId)
    {
        if (State is null || mAllDoors.GetValueOrDefault(doorId) is not { Opened: false } door)
            return;

        door.Open();
        OpenedDoors.Add(door);
        OpenSingleSubRoom(door.Room);
        foreach (var room in door.EtcRoom)
            OpenSingleSubRoom(room);
        Post(CharacterMsg.MsgCode.RefreshGroundInteraction);
    }

    /// <summary>Whether somebody on a place would stand in the leaf of an open door.</summary>
    public static bool IsInOpenDoor(Vector3 place)
    {
        foreach (var door in OpenedDoors)
        {
            if (door.IsInLeaf(place))
                return true;
        }

        return false;
    }

    public static void OpenSingleSubRoom(MapSubRoom? room)
    {
        if (room.Missing() || room.Opened)
            return;

        while (room.qSpawnMonster.TryDequeue(out var monster))
        {
            SpawnMonster(monster, false, true);
            Post(UIMsg.MsgCode.AddMiniMapMonsterBox, monster);
        }

        room.Open();
    }

    /// <summary>Finds the closed door that is offered on a ground cell.</summary>
    public static bool CheckDoorFunc(int posId, out IGroundFocus? data)
    {
        data = null;
        if (!mCell2Door.TryGetValue(posId, out var id) || !mAllDoors.TryGetValue(id, out var door))
            return false;

        if (mCachedFocusDoor?.DoorId != id)
            mCachedFocusDoor = new MapSubRoomDoorData(id, door.DoorRadius, door.DoorCenter);
        data = mCachedFocusDoor;
        return true;
    }

    /// <summary>The list of open doors stays: it belongs to the next map already.</summary>
    static void ClearRooms(bool keepsScene)
    {
        mlRooms.ForEach(room => room.Clear());
        if (keepsScene)
            return;

        mlRooms.Clear();
        mAllDoors.Clear();
        OpenedDoors.Clear();
        mCell2Door.Clear();
        mCachedFocusDoor = null;
    }
}
