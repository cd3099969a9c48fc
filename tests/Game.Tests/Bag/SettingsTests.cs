/*
 * Enters the game with music turned off and a picture quality remembered by the server, and checks
 * which of the settings made beforehand survive.
 */
using Engine;
using Server;
using Zell.GameData;
using Zell.Scene;

namespace Game.Tests.Bag;

public sealed class SettingsTests
{
    [GameTheory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void Music_switched_off_at_the_gate_stays_off_and_an_ordered_quality_beats_the_remembered_one(bool isOrdered, int level)
    {
        using var game = new GameDriver();
        Quality.Current.Level = 0;
        Quality.Current.IsOrdered = isOrdered;
        game.Run(1);
        SceneBGMPlayer.Instance.Enable(false);
        // The player does not exist on the server until entry is under way, so the remembered
        // picture is set on each step; 2 corresponds to level 1.
        game.Stepped += _ => game.Server.Players.Of(game.Account).FirstOrDefault()?.Get<SettingsState>().Picture = 2;
        game.Enter();
        Assert.Equal((false, false, level), (NetData.Instance.Options!.playBGM, SceneBGMPlayer.Chosen, Quality.Current.Level));
    }
}
