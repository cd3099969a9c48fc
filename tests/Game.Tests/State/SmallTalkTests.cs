/*
 * Checks that people do not repeat themselves, in greetings and in calls during a fight. Both
 * tests enter a whole game and speak through SmallTalk.Current; the first goes round all greetings
 * until one returns, the second uses up three lines and lets time pass.
 */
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
        // The first line coming round again ends the loop; the limit of 100 stops it if none ever
        // does, and the range below then fails.
        while (said.Count < 100 && Greet() is var line && line != said[0])
        {
            said.Add(line);
            // Dropping the talk after each line stands for another day, so what was said has to be
            // remembered elsewhere.
            NetData.Instance.SmallTalk = null;
        }

        Assert.InRange(said.Count, 10, 99);
        Assert.Equal(said.Count, said.Distinct().Count());

        // What has just happened goes before all that.
        SmallTalk.Current.NoteFall(121);
        Assert.DoesNotContain(Greet(), said);
    }

    [GameFact]
    public void In_a_fight_nobody_calls_out_anything_twice_and_later_it_begins_anew()
    {
        const string Lines = "Over here.;That one is mine.;Behind me.";
        using var game = new GameDriver();
        game.Enter();
        var talk = SmallTalk.Current;
        // The order of the lines is left open, so both sides are sorted.
        Assert.Equal(Lines.Split(';').Order(), CallThrice(false).Order());
        Assert.Null(talk.CallOut(Lines, mustSpeak: false));

        // A player who sends for somebody gets an answer, though not always the same.
        Assert.Equal(3, CallThrice(true).Distinct().Count());
        // A thousand frames of one second each are long enough for the lines to be free again.
        game.Run(1000, frameTime: 1);
        Assert.NotNull(talk.CallOut(Lines, mustSpeak: false));

        List<string?> CallThrice(bool mustSpeak)
        {
            List<string?> said = [];
            for (var call = 0; call < 3; call++)
            {
                said.Add(talk.CallOut(Lines, mustSpeak));
                game.Run(1);
            }

            return said;
        }
    }

    static string Greet() => SmallTalk.Current.Greet(SmallTalk.Pearl, Hello);
}
