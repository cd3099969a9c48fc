using Zell.GameData;
using Zell.Messages;
using Zell.Network;

namespace GameTests;

public class LoginRoadTests
{
    [GameFact]
    public void ANewPlayerCreatesARoleAndFindsItAgain()
    {
        using var game = new ServedGame();
        game.EnterGame();
        var role = NetData.Instance.AccountData!.CurSelectedCharacter;
        Assert.True(role > 0);

        game.RestartServer();
        game.Messages.Clear();
        game.LogIn();
        game.Until(() => game.Server.Players.Find(role) is { IsPlaying: true }, "the same role on the map");
        Assert.False(game.Has(UIMsg.MsgCode.OnLoginScene));
        Assert.Equal(NetLoginInfo.State.None, ServedGame.Login.CurState);
        Assert.Equal("edda", ServedGame.Login.AccName);
    }
}
