using Engine;
using Game.ServerCore.pb;
using Stage.Driving;
using Zell.Scene;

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
        game.Click("MsgBoxYesNo/btn_yes");
        game.Run(0.1);
        Assert.Equal(1, quits);
        Assert.Null(game.Seen("GameSetting"));
    }

    [GameFact]
    public void Who_is_thrown_out_while_a_scene_loads_is_told_so_afterwards()
    {
        using var game = new GameDriver();
        game.Enter();
        LoadingSceneComponent.StartLoad(LoadingConfig.mainMap);
        game.Frame();
        game.Player.Send(new ProtoNoticeMessageResponse { noticeType = 1, content = "Elsewhere" });
        game.Click("MsgBoxYes/btn_yes");
        game.Until(() => game.Scene == LoadingConfig.login, "the login");
    }
}
