using Server;
using Zell.GameData;

namespace Game.Tests.Heroes;

public sealed class TeamTimeTests
{
    /// <summary>
    /// The valley's companions have no time of their own, so one of them gets one here. She is called as the player is, and goes by her other name.
    /// </summary>
    [GameTheory]
    [InlineData(0, "Voss", true)]
    [InlineData(600, "09:", true)]
    [InlineData(20, "00:", false)]
    public void Whoever_has_to_go_again_shows_when_and_warns_before_and_anybody_else_only_his_name(int seconds, string shown, bool isLong)
    {
        using var game = new GameDriver();
        game.Server.Tables.CSVHeroInfo[0].iSummonBattleDuration = seconds;
        game.Enter();
        LocalData.Instance.HeroInfos[1].iSummonBattleDuration = seconds;
        game.Server.Feature<GmLines>().Run(game.Player, "level:5");
        game.Server.Feature<GmLines>().Run(game.Player, "hero:1");
        game.Run(1);
        NetData.Instance.HeroData!.CheckHeroInTeam(1, 1, Engine.UIRoot.Current!.Object);
        game.Until(() => game.TextOf("Hero1/Time").StartsWith(shown, StringComparison.Ordinal), shown);

        Assert.Equal((isLong, !isLong), (game.Seen("Hero1/Bg") is not null, game.Seen("Hero1/tip") is not null));
        game.Run(30);
        Assert.Equal(isLong, game.Player.Get<Roster>().Heroes[0].Action.teamIndex == 1);
    }
}
