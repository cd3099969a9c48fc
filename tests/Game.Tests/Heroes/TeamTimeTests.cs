using Server;
using Zell.GameData;

namespace Game.Tests.Heroes;

public sealed class TeamTimeTests
{
    [GameTheory]
    [InlineData(600, "09:", true)]
    [InlineData(20, "00:", false)]
    public void A_companions_time_is_counted_down_with_a_warning_before_the_end(int seconds, string shown, bool isLong)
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
