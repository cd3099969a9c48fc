using Game.Tests.Fakes;
using Zell.GameData;

namespace Game.Tests.State;

public sealed class SmallTalkTests
{
    const string Hello = "Hello.";

    [GameFact]
    public void Nobody_repeats_himself_until_he_has_said_it_all_not_even_to_who_comes_back_another_day()
    {
        using var game = new GameDriver();
        game.Enter();
        Assert.Equal(Hello, Greet());

        List<string> said = [Greet()];
        while (said.Count < 100 && Greet() is var line && line != said[0])
        {
            said.Add(line);
            NetData.Instance.SmallTalk = null;
        }

        Assert.InRange(said.Count, 10, 99);
        Assert.Equal(said.Count, said.Distinct().Count());

        // What has just happened goes before all that.
        SmallTalk.Current.NoteFall(121);
        Assert.DoesNotContain(Greet(), said);
    }

    static string Greet() => SmallTalk.Current.Greet(SmallTalk.Pearl, Hello);
}
