/*
 * Plays twelve rounds of about five minutes and compares a census of the server after the first
 * with one after the last, so that anything piling up from round to round shows. Each round ends
 * at home after a fresh login, which makes the two counts comparable.
 */
using Engine;
using Game.ServerCore.pb;
using Server;
using Zell.Scene;

namespace Game.Tests.Play;

public class LongPlayTests
{
    const int Rounds = 12;
    const float SlowFrame = 0.1f;

    static readonly Key[] Ways = [Key.W, Key.D, Key.S, Key.A];

    [GameFact]
    public void AnHourOfPlayLeavesNothingBehind()
    {
        using var game = new GameDriver();
        game.Enter();
        PlayFiveMinutes(game);
        // Taken after one full round and not at the start, so that what is built once and then
        // kept belongs to both counts.
        var early = Census.Take(game.Server);
        for (var round = 1; round < Rounds; round++)
            PlayFiveMinutes(game);

        Assert.Equal(early, Census.Take(game.Server));
    }

    /// <summary>The player walks a round, gets hungry and eats, loses the connection, leaves for the login and comes back.</summary>
    static void PlayFiveMinutes(GameDriver game)
    {
        var state = game.Player.Get<VitalState>();
        var before = state.Hunger;
        // Four ways of 2 seconds' walking and 28 of standing make two minutes; with the 180
        // seconds at the end of the round that gives the five.
        foreach (var way in Ways)
        {
            Input.Current.KeyDown(way);
            game.Run(2, SlowFrame);
            Input.Current.KeyUp(way);
            game.Run(28, SlowFrame);
        }

        game.Server.Switches.DropAt<ProtoLogicPingRequest>();
        game.Until(() => !game.Player.IsPlaying, "the loss of the connection");
        game.Until(() => game.IsInGame, "the connection");
        // The player can be in the game for a moment before the home is loaded once more, so some
        // time passes before the second wait.
        game.Run(3, SlowFrame);
        game.Until(() => game.IsInGame, "the home once more");

        // Hunger must have dropped by at least one but not to zero; this is checked before the
        // vitals are filled up for the next round.
        Assert.InRange(state.Hunger, 1, before - 1);
        var vitals = new Vitals(game.Server, game.Player);
        vitals.AddHunger(100);
        vitals.AddThirst(100);
        vitals.AddMind(100);

        game.Until(() => !LoadingSceneComponent.isLoading, "the end of the load");
        LoadingSceneComponent.StartLoad(LoadingConfig.login);
        game.Until(() => game.Scene == LoadingConfig.login && !LoadingSceneComponent.isLoading, "the login");
        game.Player.Get<LocationState>().EnterHome();

        // Each round ends in a morning: by night there is a lamp more.
        SunLightSwitcher.FirstCreateCharacter = true;
        game.Enter();
        game.Run(180, SlowFrame);
    }
}
