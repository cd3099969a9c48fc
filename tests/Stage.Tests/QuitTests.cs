using Engine;
using Stage.Driving;

namespace Stage.Tests;

public sealed class QuitTests
{
    [GameFact]
    public void The_settings_end_the_game()
    {
        using var game = new GameDriver();
        game.Enter();
        var quits = 0;
        Device.Current.Quit = () => quits++;
        game.Press(Key.Escape);
        game.Click("GameSetting/QuitBtn");
        game.Run(0.1);
        Assert.Equal(1, quits);
        Assert.Null(game.Seen("GameSetting"));
    }
}
