/*
 * Tries out doors with their rooms, the sorting of monsters into rooms, and the fall of a tree.
 * The constructor lays a grid and a fresh NetFarmMapResource first, because doors block cells on
 * the one and are looked up through the other. FarmResUtil opens doors by id and places monsters,
 * and the effects show in the grid, in the posted messages and in the door's leaf. The helpers
 * build rooms and doors the way a loaded map would hold them.
 */
using System.Numerics;
using Engine;
using Game.ServerCore.pb;
using Game.Tests.State;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Scene;

namespace Game.Tests.Scene;

/// <summary>Doors, the rooms behind them, and trees that fall.</summary>
public sealed class RoomTests : IDisposable
{
    readonly StateWorld world = new();

    public RoomTests()
    {
        Field.Make();
        NetData.Instance.FarmMapResource = new NetFarmMapResource(1);
    }

    public void Dispose() => world.Dispose();

    [GameFact]
    public void A_door_blocks_and_is_offered_until_it_opens_with_all_its_rooms()
    {
        Vector3 place = new(0.1f, 0, 0.1f), post = new(0.9f, 0, 0.1f);
        // The door is 2 m wide and covers x from -0.9 to 1.1, so this cell lies under it. It was
        // blocked before the door came and must stay so after it opens.
        Grids.Current.GetGrid(post)!.GetCell(post).SetBlocked(true);
        var door = Door(7, place, Room(4), Room(6), Room(8));
        world.World.Frames(1);
        Assert.False(GeometryExtensions.IsWalkable(place));
        Assert.Equal(7, DoorAt(new(0, 0, -1.5f))?.DoorId);
        Assert.Null(DoorAt(new(0, 0, -3)));

        FarmResUtil.OpenSubRoom(7);
        // A second opening must change nothing: the three rooms give three messages, not six.
        FarmResUtil.OpenSubRoom(7);
        Assert.Equal((true, false), (GeometryExtensions.IsWalkable(place), GeometryExtensions.IsWalkable(post)));
        Assert.Null(DoorAt(new(0, 0, -1.5f)));
        Assert.Equal(3, world.Posted.Count(code => code is UIMsg.MsgCode.MiniMapOpenRoom));

        // From 270 degrees down to 90, and all the way even when frames are long.
        world.World.Frames(1, 0.25f);
        // The leaf turns 180 degrees in a second, so a quarter of a second takes it from 270 to
        // 225.
        Assert.InRange(Vector3.Distance(door.Door!.Forward, Vector3.Transform(Vector3.UnitZ, Rotation.Yaw(225))), 0, 0.01f);
        // Makes 1.15 seconds in all, more than the turn needs; the leaf has to stop at 90 and not
        // swing past it.
        world.World.Frames(3, 0.3f);
        Assert.InRange(Vector3.Distance(door.Door.Forward, Vector3.UnitX), 0, 0.01f);
    }

    [GameFact]
    public void The_next_map_has_its_own_doors_and_those_that_stood_open_stay_so()
    {
        Door(1, Vector3.Zero, Room(4));
        world.World.Frames(1);
        Assert.NotNull(DoorAt(Vector3.Zero));

        // The ids of open doors are given before the old map is cleared and must survive that,
        // while the old door 1 must be forgotten so that the new door 1 is found at its own place.
        FarmResUtil.SetOpenDoors([2]);
        FarmResUtil.Clear(false);
        var place = new Vector3(5, 0, 5);
        var open = Door(2, new(-5, 0, -5), Room(4));
        Door(1, place, Room(4));
        world.World.Frames(1);
        Assert.Equal(place, DoorAt(place)?.Center);
        Assert.True(open is { Opened: true, Room.Opened: true });
    }

    [GameFact]
    public void A_monster_waits_in_the_smallest_room_around_it()
    {
        // The monster below refers to row 1 by its resDataId.
        StateWorld.Tables.MonsterGenerator[1] = new() { iID = 1 };
        MapSubRoom hall = Room(12), cell = Room(4);
        // The rooms reach 6 and 2 from the centre. At 1 both hold the monster and the smaller gets
        // it, at 5 only the hall does, and at 7 none, so the answer is false.
        Assert.Equal([true, true, false], new[] { 1f, 5, 7 }.Select(x =>
            FarmResUtil.DistributeMonster(new FarmNetMonsterProperty(new ProtoMapResource { resDataId = 1 }, new(x, 0, 0), 0, null))));
        Assert.Equal((1, 5), (cell.qSpawnMonster.Single().SpawnPos.X, hall.qSpawnMonster.Single().SpawnPos.X));
    }

    [GameFact]
    public void A_tree_falls_along_its_curve_lies_and_leaves_its_stump()
    {
        var tree = new SceneObject("tree").Add<StateSwitcherTree>();
        tree.spruce = new("crown", tree.Object);
        tree.remain = new("stump", tree.Object);
        tree.spruce_trunk = new("foot", tree.Object);
        // A straight line from 0 to 1 within a second: after half a second the crown has turned
        // half of 90 degrees.
        tree.fallingCurve = new Curve(new CurveKey(0, 0, 1, 1), new CurveKey(1, 1, 1, 1));
        tree.FallFadeOut = 2;
        tree.SetState(StateSwitcher.State.Normal);
        Assert.Equal("crown foot", Shown());

        tree.DoSomethingWith();
        world.World.Frames(2, 0.25f);
        Assert.Equal(45, tree.spruce.Transform.LocalAngles.X, 0.1f);
        // Now 2.75 seconds have passed: the fall took one, and the crown lies for the two of
        // FallFadeOut. The next quarter reaches 3 and removes it.
        world.World.Frames(9, 0.25f);
        Assert.Equal("crown stump", Shown());
        world.World.Frames(1, 0.25f);
        Assert.Equal("stump", Shown());

        string Shown() => string.Join(' ', tree.Object.Children.Where(part => part.ActiveSelf).Select(part => part.Name));
    }

    static MapSubRoomDoorData? DoorAt(Vector3 place) =>
        NetData.Instance.FarmMapResource!.GetGroundFuncAttr(false, 0, place, out var focus) ? (MapSubRoomDoorData?)focus : null;

    static MapSubRoom Room(float side)
    {
        var item = new SceneObject("room");
        item.Add<BoxCollider>().Size = new(side, 1, side);
        return item.Add<MapSubRoom>();
    }

    static MapSubRoomDoor Door(int id, Vector3 place, MapSubRoom room, params MapSubRoom[] further)
    {
        var item = new SceneObject("door");
        // The door is kept inactive while it is put together, so that it starts only when its id,
        // rooms and leaf are set.
        item.SetActive(false);
        item.Transform.Position = place;
        item.Add<BoxCollider>().Size = new(2, 2, 0.4f);
        var door = item.Add<MapSubRoomDoor>();
        door.DoorId = id;
        door.rotAxis = MapSubRoomDoor.DoorRotAxis.Y;
        door.Room = room;
        door.EtcRoom = further;
        door.Door = new SceneObject("leaf", item).Transform;
        door.Door.LocalAngles = new(0, 270, 0);
        item.SetActive(true);
        return door;
    }
}
