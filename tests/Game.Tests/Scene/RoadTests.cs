/*
 * Follows a player from the login through the loads that LoadingSceneComponent carries out,
 * against a served game with fake scenes. The constructor fills the tables, enters the game and
 * waits for the home, so a test starts there with loaded at 1 and counts further completed
 * switches from that. StartLoad only begins or queues a load; game.Until or game.Run has to let
 * time pass before the new scene can be checked. Failed, stuck and repeated loads are covered too,
 * along with the countdown, revival and heroes that depend on the scene.
 */
using System.Numerics;
using CSV;
using Engine;
using Game.ServerCore.pb;
using Game.Tests.Net;
using Wyx.Services;
using Zell.Character;
using Zell.GameData;
using Zell.Messages;
using Zell.Network;
using Zell.Scene;

namespace Game.Tests.Scene;

public sealed class RoadTests : IDisposable
{
    const int Meadow = 101;

    readonly ServedGame game = new();
    int loaded;

    public RoadTests()
    {
        game.Tables.CSVMapConfig.Add(new CSVMapConfig { iMapID = Meadow, iMapType = MapTypes.ResMap, sMapRes = "meadow" });
        // The countdown lasts three seconds, and the text below turns its numbers into "3 ..." and
        // so on.
        game.Tables.CSVGlobalParam.Add(new CSVGlobalParam { sKey = "LeaveCurrentSceneTime", iType = 2, sValue = "3" });
        game.Tables.CSVstringtable.Add(new CSVstringtable { sID = "txt_LeaveCurrentScene", sValue = "{0} ..." });
        game.Tables.CSVstringtable.Add(new CSVstringtable { sID = "txt_map_movment_forbidden", sValue = "no way" });
        // The scenes and the counter must be in place before EnterGame, because entering already
        // loads the home and that load is waited for.
        FakeScenes.Install(LoadingConfig.homeland, "meadow");
        SceneDefine.OnSwitchComplete += () => loaded++;
        game.EnterGame();
        game.Until(() => loaded == 1, "the home");
    }

    Engine.Scene Current => game.World.World.Scenes.Current;

    static Vector3 Place => SceneUnitContainer.MainPlayer!.Position;

    public void Dispose() => game.Dispose();

    [GameFact]
    public void Who_logs_in_comes_home_through_the_loading_scene()
    {
        Assert.Equal(LoadingConfig.homeland, Current.Name);
        Assert.Equal((false, 0, LocalData.DefaultHomeMapId),
            (LoadingSceneComponent.isLoading, LoadingSceneComponent.LoadedMapId, LoadingSceneComponent.LoadedCfg!.iMapID));
        // The component lives only as long as a load: once the home stands, it must be gone from
        // the scene.
        Assert.Null(game.World.World.Scenes.Find<LoadingSceneComponent>());
        Assert.Equal(FakeScenes.Start, Place);
        Assert.Equal(Place, CameraDriven.Main!.ViewTarget!.Position);
    }

    [GameFact]
    public void A_walk_through_a_map_uses_no_memory()
    {
        var player = (MainPlayerComponent)SceneUnitContainer.MainPlayer!;
        player.CProperty!.Attr.MoveSpeed = 3;
        // The goal is 9 m away at 3 m a second, so the player is still walking during the whole
        // second that is measured.
        Assert.True(player.MoveToDirectly(Place + new Vector3(0, 0, 9), EAIMoveType.TaskGuide));
        // The first second is left out of the measurement, so that what is allocated once at the
        // start of a walk does not count.
        game.World.Frames(60);
        var place = Place;
        var memory = GC.GetAllocatedBytesForCurrentThread();
        game.World.Frames(60);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - memory);
        Assert.Equal(3, Vector3.Distance(place, Place), 0.1f);
    }

    [GameFact]
    public void Loads_wait_for_their_turn()
    {
        LoadingSceneComponent.StartLoad(Meadow, 0);
        // Both calls come while the first load is running. They are queued, and each logs that the
        // loading is not over yet.
        LoadingSceneComponent.StartLoad(7777, 0);
        game.World.Expect("加载还未结束");
        LoadingSceneComponent.StartLoad(LoadingConfig.homeland);
        game.World.Expect("加载还未结束");
        game.Until(() => loaded == 2, "the first map");
        game.World.Expect("There is no map 7777");
        // The meadow is complete, but isLoading is true again because the queue has moved on. Map
        // 7777 is dropped with a message and does not raise the counter, so the home is load 3.
        Assert.Equal(("meadow", true), (Current.Name, LoadingSceneComponent.isLoading));
        game.Until(() => loaded == 3, "the second one");
        Assert.Equal(LoadingConfig.homeland, Current.Name);

        // But none outlasts the way back to the login.
        LoadingSceneComponent.StartLoad(LoadingConfig.login);
        // Queued behind the login, the meadow must be thrown away and not loaded after it.
        LoadingSceneComponent.StartLoad(Meadow, 0);
        game.World.Expect("加载还未结束");
        game.Until(() => loaded == 4, "the login");
        Assert.Equal((LoadingConfig.login, false), (Current.Name, LoadingSceneComponent.isLoading));
    }

    [GameFact]
    public void A_way_that_leads_nowhere_ends_where_the_player_can_go_on()
    {
        // An unknown map id is refused before a load begins, so the tip and the cleared flag are
        // there without waiting.
        LoadingSceneComponent.StartLoad(7777, 0);
        game.World.Expect("There is no map 7777");
        Assert.True(game.Has(UIMsg.MsgCode.ShowTipMsg));
        Assert.False(LoadingSceneComponent.isLoading);

        // An unknown scene name is noticed only during the load, which then stands still and ends
        // on the world map.
        LoadingSceneComponent.StartLoad("atlantis");
        game.Until(() => Current.Name == LoadingConfig.mainMap && !LoadingSceneComponent.isLoading, "the world map");
        game.World.Expect("There is no scene \"atlantis\"");
        game.World.Expect("Loading \"atlantis\" stands still");

        // Somebody never says that he is ready.
        LoadingSceneComponent.StartLoad(Meadow, 0);
        game.Until(() => Current.Name == "meadow", "the map");
        // Nobody takes this flag out again, so the load cannot finish and has to give up by itself
        // and go to the world map.
        LoadingSceneComponent.SetWaitJob.Add(LoadingConfig.wait_job_seamless_common);
        game.Run(50, 0.1f);
        game.World.Expect("stands still at wait flags 1");
        Assert.Equal(LoadingConfig.mainMap, Current.Name);
    }

    [GameTheory]
    [InlineData(Meadow, true)]
    [InlineData(LocalData.DefaultHomeMapId, false)]
    public void A_reconnected_player_finds_the_scene_as_it_was(int map, bool staysInPlace)
    {
        LoadingSceneComponent.StartLoad(map, 0);
        game.Until(() => loaded == 2, "the map");
        var scene = Current;
        ((Component)SceneUnitContainer.MainPlayer!).Transform.Position = new Vector3(1, 0, 2);
        // Leaves the scene standing but without units, as a player who reconnects would meet it.
        SceneUnitContainer.UnRegisterAll();
        NetworkManager.Instance.IsReconnect = true;
        LoadingSceneComponent.StartLoad(map, 0);
        // No frame has run since StartLoad: the reconnect must finish within the call, keep the
        // very same scene object and still report a completed switch, the third.
        Assert.Equal((scene, false, 3), (Current, LoadingSceneComponent.isLoading, loaded));
        // On the meadow he stays where he stood; at home he is put back at the start.
        Assert.Equal(staysInPlace ? new Vector3(1, 0, 2) : FakeScenes.Start, Place);
        Assert.False(NetworkManager.Instance.IsReconnect);
    }

    [GameFact]
    public void Who_stays_at_the_edge_is_counted_out()
    {
        SceneChangeCountDown.Instance.OpenCountDown();
        // A second opening must not start a second countdown, or numbers would appear twice in the
        // list below.
        SceneChangeCountDown.Instance.OpenCountDown();
        // One and a half seconds show 3 and 2. Closing and opening again starts from 3, which
        // makes six messages in all.
        game.Run(1.5);
        SceneChangeCountDown.Instance.CloseCountDown();
        SceneChangeCountDown.Instance.OpenCountDown();
        game.Until(() => Current.Name == LoadingConfig.mainMap, "the world map");
        var shown = game.Messages.Where(message => message.Code == UIMsg.MsgCode.ShowLeaveMappMsg).Select(message => message.Data);
        Assert.Equal(["3 ...", "2 ...", "3 ...", "2 ...", "1 ...", "0 ..."], shown);
        Assert.True(SceneChangeCountDown.Instance.IsCountDownFinish);

        // It ends when the player is taken elsewhere meanwhile.
        game.Until(() => !LoadingSceneComponent.isLoading, "the end of the loading");
        SceneChangeCountDown.Instance.OpenCountDown();
        LoadingSceneComponent.StartLoad(LoadingConfig.login);
        // Six seconds are twice the countdown, so one that was still running would have sent the
        // player to the world map by then.
        game.Run(6);
        Assert.Equal(LoadingConfig.login, Current.Name);
    }

    [GameFact]
    public void The_dead_get_up_at_home_only()
    {
        ((Component)SceneUnitContainer.MainPlayer!).Transform.Position = Vector3.One;
        WyxGameService.messageBus.Post(new FieldSceneMsg(FieldSceneMsg.MsgCode.ReviveMainPlayer));
        Assert.Equal(FakeScenes.Start, Place);
        Assert.True(game.Has(UIMsg.MsgCode.PlayerRelive));

        // The message of the first revival would otherwise still be found by the last check.
        game.Messages.Clear();
        LoadingSceneComponent.StartLoad(Meadow, 0);
        game.Until(() => loaded == 2, "the map");
        WyxGameService.messageBus.Post(new FieldSceneMsg(FieldSceneMsg.MsgCode.ReviveMainPlayer));
        game.World.Expect("不在家死的不能原地复活");
        Assert.False(game.Has(UIMsg.MsgCode.PlayerRelive));
    }

    [GameFact]
    public void Heroes_of_the_team_come_along_and_leave()
    {
        const long Pearl = 55;
        var heroes = NetData.Instance.HeroData!;
        // One and the same hero is entered under its id among all heroes and under 1 among those
        // in battle, so Refresh changes both entries.
        var hero = heroes.GetAllHeroData()[Pearl] = heroes.GetBattleHeroesDic()[1] = new HeroProperty();
        hero.Refresh(new HeroBaseInfo { heroid = Pearl, heroConId = 9, leaveTeamTime = 1 });
        LoadingSceneComponent.StartLoad(Meadow, 0);
        game.Until(() => loaded == 2, "the map");
        Assert.Equal(FakeScenes.Start, Assert.Single(SceneUnitContainer.Heros).Position);

        // The second value decides: with 0 the hero leaves the scene, with 1 it returns, in both
        // cases within the call.
        Messenger.Post(6, 0, Pearl);
        Assert.Empty(SceneUnitContainer.Heros);
        Messenger.Post(6, 1, Pearl);
        Assert.Single(SceneUnitContainer.Heros);
    }
}
