/*
 * Checks how SceneUnitContainer numbers, lists, shows and forgets units. Registering hands back a
 * serial that the caller stores in Srl itself, and Move sets the position before reporting it,
 * because visibility follows from the cell a unit stands in. The test class listens on a fresh
 * message bus and counts RefreshNavMesh messages, which shows when the player's surroundings were
 * really exchanged.
 */
using System.Numerics;
using Engine;
using Game.Tests.Fakes;
using Wyx.Services;
using Zell.AssetLoad;
using Zell.Messages;
using Zell.Scene;

namespace Game.Tests.Scene;

public sealed class UnitRegistryTests : IWyxHandleMessage<CharacterMsg>, IDisposable
{
    readonly TestWorld world = new();
    int navMeshes;

    public UnitRegistryTests()
    {
        WyxGameService.messageBus = new WyxBasicMessageBus();
        WyxGameService.messageBus.Subscribe(this);
    }

    public void Handle(CharacterMsg message) => navMeshes += message.Code == CharacterMsg.MsgCode.RefreshNavMesh ? 1 : 0;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Cells are 20 wide and cell 16383 starts at zero: -0.1 falls into the one before, 16382, and
    /// 20 into the next, 16384. Coordinates beyond the far corner stay at 0, and the height plays
    /// no part.
    /// </summary>
    [GameTheory]
    [InlineData(-0.1f, 19.9f, 16382, 16383)]
    [InlineData(0, 20, 16383, 16384)]
    [InlineData(-327_660, -1e9f, 0, 0)]
    public void Cells_are_numbered_from_the_far_corner(float x, float z, int column, int row) =>
        Assert.Equal(column << 16 | row, SceneQuadCell.FormatQuadCellId(new Vector3(x, 7, z)));

    [GameFact]
    public void What_is_near_the_player_is_shown()
    {
        // Along x the player starts in cell 0 and the mobs stand in cells 1, 2 and -1; only
        // neighbouring cells are in view.
        var near = Mob(25);
        var far = Mob(45);
        var behind = Mob(-15);
        var player = new FakeUnit { Position = new Vector3(10, 0, 10) };
        player.Srl = SceneUnitContainer.RegisterMainPlayer(player);
        Assert.Equal((true, false, true), (near.IsInView, far.IsInView, behind.IsInView));

        // Whoever walks along a border doesn't change what is shown with every step.
        Move(player, 20.5f);
        Assert.Equal((false, 0), (far.IsInView, navMeshes));
        // At 20.5 the border was crossed by just half a unit; at 22 cell 1 becomes the centre and
        // cells 0 to 2 are shown. Stepping back to 19.5 is again too little to move the centre.
        Move(player, 22);
        Assert.Equal((true, true, false, 1), (near.IsInView, far.IsInView, behind.IsInView, navMeshes));
        Move(player, 19.5f);
        Assert.Equal((true, 1), (far.IsInView, navMeshes));

        // 65 lies in cell 3, two away from the centre.
        Move(far, 65);
        Assert.False(far.IsInView);
        Assert.False(SceneUnitContainer.IsInVisableQuad(far));
    }

    [GameFact]
    public void Units_are_listed_by_kind_and_change_sides()
    {
        FakeUnit friend = new(), enemy = new(), hero = new(), part = new();
        friend.Srl = SceneUnitContainer.RegisterFriendPlayer(friend);
        enemy.Srl = SceneUnitContainer.RegisterEnemyPlayer(enemy);
        hero.Srl = SceneUnitContainer.RegisterHero(hero);
        part.Srl = SceneUnitContainer.RegisterChariotPart(part);
        var player = new FakeUnit();
        player.Srl = SceneUnitContainer.RegisterMainPlayer(player);
        // The main player comes first although he was registered last, and the chariot part is not
        // listed among the friends.
        Assert.Equal([player, friend, hero], SceneUnitContainer.FriendPlayers);
        Assert.Equal((1, part, null), (friend.Srl, SceneUnitContainer.GetUnit(part.Srl), SceneUnitContainer.GetUnit<FixedUnit>(part.Srl)));

        SceneUnitContainer.Switch2EnemyUnit(friend);
        // This one is an enemy already, so the call neither lists it twice nor changes its place.
        SceneUnitContainer.Switch2EnemyUnit(enemy);
        Assert.Equal([enemy, friend], SceneUnitContainer.EnemyPlayers);
        Assert.Equal((false, true), (SceneUnitContainer.IsFriendUnit(friend.Srl), SceneUnitContainer.IsFriendUnit(hero.Srl)));

        Assert.True(SceneUnitContainer.UnRegisterUnit(player.Srl));
        Assert.False(SceneUnitContainer.UnRegisterUnit(player.Srl));
        Assert.Null(SceneUnitContainer.MainPlayer);
        Assert.Equal([hero], SceneUnitContainer.FriendPlayers);
    }

    [GameFact]
    public void A_lost_connection_takes_the_characters_and_remembers_where_the_player_stood()
    {
        var player = new FakeUnit { Position = new Vector3(3, 0, 4), Direction = Vector3.UnitX };
        player.Srl = SceneUnitContainer.RegisterMainPlayer(player);
        Mob(5);
        SceneUnitContainer.UnRegisterAll();
        Assert.Equal((new Vector3(3, 0, 4), Vector3.UnitX), (SceneUnitContainer.StartPos, SceneUnitContainer.StartDir));
        Assert.Empty(SceneUnitContainer.Mobs);
        // The player and the first mob had serials 1 and 2, so UnRegisterAll lets the counting go
        // on. Clear, in the next test, starts it again.
        Assert.Equal(3, Mob(5).Srl);
    }

    [GameFact]
    public void What_was_loaded_for_an_old_scene_reaches_no_unit_of_the_new_one()
    {
        var old = Mob(0);
        var late = new SceneItemLoadReq("Model/monster", old.Srl);
        NetUnitMapping.AddUnit(900, old.Srl);
        SceneUnitContainer.Clear();
        var fresh = Mob(0);
        Assert.Equal((old.Srl, 0L, 0), (fresh.Srl, NetUnitMapping.GetNetSrl(fresh.Srl), NetUnitMapping.GetUnitSrl(900)));

        // The old and the fresh mob have the same serial, so a request made before Clear cannot be
        // told apart by that alone and must still be dropped. The request made afterwards proves
        // that loading works for this serial.
        late.OnObjectLoaded(new AssetVO(new Template(SceneObject.Detached("monster"))));
        Assert.Empty(fresh.Models);
        new SceneItemLoadReq("Model/monster", fresh.Srl).OnObjectLoaded(new AssetVO(new Template(SceneObject.Detached("monster"))));
        Assert.Single(fresh.Models);
    }

    static FakeUnit Mob(float x)
    {
        var unit = new FakeUnit { Position = new Vector3(x, 0, 10) };
        unit.Srl = SceneUnitContainer.RegisterMob(unit);
        return unit;
    }

    static void Move(FakeUnit unit, float x)
    {
        unit.Position = unit.Position with { X = x };
        SceneUnitContainer.PostUnitMoved(unit, false);
    }
}
