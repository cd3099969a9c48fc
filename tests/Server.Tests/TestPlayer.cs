using Game.ServerCore.pb;

namespace Server.Tests;

/// <summary>A player in the game, with a client on each of the links that he uses.</summary>
sealed class TestPlayer
{
    readonly ServerWorld world;

    public TestPlayer(ServerWorld world, string name)
    {
        this.world = world;
        Lobby = world.Create(name, name, out var id);
        Id = id;
        Ask.ProtoEnterGameRequest(new() { playerId = id });
        var pass = Lobby.Take<ProtoEnterGameResponse>();
        Map = new TestClient(world, pass.port);
        Do.ProtoEnterMapRequest(new() { playerId = id, token = pass.token });
        Entry = Map.Take<ProtoEnterMapResponse>();
    }

    public long Id { get; }

    public TestClient Lobby { get; }

    public TestClient Map { get; }

    public ProtoEnterMapResponse Entry { get; }

    public Player Player => world.Server.Players.Find(Id)!;

    public LoginModuleProxy Ask => new(Lobby);

    public NodeModuleProxy Do => new(Map);

    /// <summary>Comes back into the game over a new link, as after a lost one.</summary>
    public TestClient Return()
    {
        Ask.ProtoEnterGameRequest(new() { playerId = Id });
        var pass = Lobby.Take<ProtoEnterGameResponse>();
        var link = new TestClient(world, pass.port);
        new NodeModuleProxy(link).ProtoEnterMapRequest(new() { playerId = Id, token = pass.token });
        return link;
    }

    /// <summary>Walks to a map and enters it.</summary>
    public ProtoMapFarmEnterResponse Visit(int mapId, int walkType = 1)
    {
        Do.ProtoQuitCurMapRequest(new() { mapType = 1 });
        Do.ProtoMapMoveRequest(new() { goMapId = mapId, walkType = walkType });
        world.Step(60);
        Map.Forget();
        return Enter(mapId);
    }

    public ProtoMapFarmEnterResponse Enter(int mapId)
    {
        Do.ProtoMapFarmEnterRequest(new() { mapId = mapId });
        return Map.Take<ProtoMapFarmEnterResponse>();
    }

    /// <summary>Steps onto a shared map, and returns the link to it.</summary>
    /// <param name="mapId">The map.</param>
    /// <param name="isLoading">He still sees the loading picture.</param>
    public TestClient EnterShared(int mapId, bool isLoading = false)
    {
        Ask.C2SApplyEnterMap(new() { mapId = mapId });
        var pass = Map.Take<S2CApplyEnterMap>().server;
        var link = new TestClient(world, pass.port);
        var send = new NodeModuleProxy(link);
        send.C2SEnterScene(new() { roleId = Id, battleToken = pass.battleToken, sceneId = pass.sceneId });

        // A game says where it stands once it has loaded the map.
        if (!isLoading && link.Find<S2CEnterScene>() is { } scene)
            send.C2SUdpRoleStop(new() { srcpos = scene.pos, dir = new() { z = 1 } });
        return link;
    }

    /// <summary>Puts something into the hand or, where that isn't possible, into the pocket.</summary>
    public long Give(int itemId, int count = 1)
    {
        var bags = new Bags(world.Server, Player);
        Assert.Equal(0, bags.Give(itemId, count));
        var item = Player.Get<Belongings>().Pocket[^1];
        if (itemId == FieldTables.Hatchet)
            Do.ProtoWearEquipRequest(new() { itemSrl = item.itemSrl, equipPos = 1, inventoryType = 1 });
        Map.Forget();
        return item.itemSrl;
    }

    public void Strike(long unit, int skill = FieldTables.Swing, bool gathers = false)
    {
        var request = new C2SDungeonFightAction
        {
            opFighter = new() { dungeonFighterType = 1 },
            skillId = gathers ? 0 : skill,
            isLife = gathers
        };
        request.hits.Add(new() { fighter = new() { dungeonFighterType = 5, dataid = unit } });
        Do.C2SDungeonFightAction(request);
    }

    public void Suffer(long unit, int skill = FieldTables.Scratch)
    {
        var request = new C2SDungeonFightAction { opFighter = new() { dungeonFighterType = 5, dataid = unit }, skillId = skill };
        request.hits.Add(new() { fighter = new() { dungeonFighterType = 1 } });
        Do.C2SDungeonFightAction(request);
    }
}
