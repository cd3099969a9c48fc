/*
 * Checks the separate link that the client opens to the battle server for a shared map. The
 * constructor enters the game on a served world and then the shared map, so each test starts with
 * that link open. The tests close it, let it fall silent, or fill the cache of hits that
 * NetworkManager gathers into one report, and see that the lobby side plays on.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Scene;

namespace Game.Tests.Net;

public sealed class BattleLinkTests : IDisposable
{
    const int SharedMap = 5000;
    const int Bullet = 3;

    readonly ServedGame game = new();

    public BattleLinkTests()
    {
        // The server has to know the map as a synchronised one before the player asks to enter it.
        game.Tables.CSVMapConfig.Add(new CSVMapConfig { iMapID = SharedMap, iSyncMap = 1 });
        game.EnterGame();
        game.Run(1);

        // These tests are about the link. For a map that the client doesn't know, it loads no scene.
        LocalData.Instance.MapConfig.Remove(SharedMap);
        EnterSharedMap();
    }

    static NetworkManager Network => NetworkManager.Instance;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void ASharedMapHasALinkOfItsOwn()
    {
        Assert.Equal(game.Server.Feature<Server.SharedMaps>().Find(SharedMap, 0)!.SceneId, Network.BattleSceneId);
        Assert.Equal(Network.BattleProxy is not null, Network.Sync2UdpSvr);
        // Closing the battle link must not start a new login, so the login state stays at None.
        Network.CloseBattleClient();
        game.Run(1);
        Assert.False(Network.Sync2UdpSvr);
        Assert.Empty(game.Server.Battle.Clients);
        Assert.Equal(NetLoginInfo.State.None, ServedGame.Login.CurState);
    }

    [GameFact]
    public void ADeafBattleServerIsLeftAfterTwoMinutes()
    {
        game.Server.Switches.Refuse<C2SBattleServerPing>();
        // The link still holds after 124 seconds and is gone by 134. The player stays in the game,
        // since just the battle link is given up.
        game.Run(124, 0.05f);
        Assert.True(Network.Sync2UdpSvr);
        game.Run(10, 0.05f);
        Assert.False(Network.Sync2UdpSvr);
        Assert.True(game.Server.Players.All.Single().IsPlaying);
        game.World.Expect("Battle Client Heartbeat");
    }

    [GameFact]
    public void AllWhomOneBulletHitsGoIntoOneReport()
    {
        LocalData.Instance.EvtBullets[Bullet] = new CSVEvtBullet();
        // Maps the ids 901 to 903 to the serials 11 to 13, so serial 12 appears in the report as
        // 902.
        for (var unit = 1; unit <= 3; unit++)
            NetUnitMapping.AddUnit(900 + unit, 10 + unit);
        var attack = new AttackProperty { ownerSrl = 11, faction = EFaction.Player, skillId = 7, bulletId = Bullet };
        Network.PushCacheHitProto(attack, new DefenderProperty { ownerSrl = 12, faction = EFaction.Monster }, new(1, 2, 3));
        Network.PushCacheHitProto(attack, new DefenderProperty { ownerSrl = 13, faction = EFaction.EnemyPlayer }, new(4, 5, 6));
        // This hit comes from bullet 99 and must not turn up in the report for bullet 3.
        Network.PushCacheHitProto(attack with { bulletId = 99 }, new DefenderProperty { ownerSrl = 13 }, default);

        var report = Network.GetCacheHitData(attack);
        Assert.Equal([(902L, 2), (903L, 1)], report.aimfighter.Select(hit => (hit.fighter!.dataid, hit.fighter.fightertype)));
        // The report has room for one position, and the later hit gives it: x is 4, not 1.
        Assert.Equal((901L, 4f), (report.opfighter!.dataid, report.hitPos!.x));
        game.Run(0.1);
        Assert.Empty(Network.GetCacheHitData(attack).aimfighter);
    }

    void EnterSharedMap()
    {
        Network.LoginProxy!.C2SApplyEnterMap(SharedMap);
        // The server puts the player on the map first; the extra second lets the client finish its
        // side.
        game.Until(() => game.Server.Players.All.Single().Battle is not null, "the player on the shared map");
        game.Run(1);
    }
}
