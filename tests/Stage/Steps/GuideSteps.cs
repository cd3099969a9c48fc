using System.Numerics;
using Engine;
using Server;
using Stage.Driving;
using Stage.Scripts;
using Zell.Character;
using static Stage.Driving.Surroundings;

namespace Stage.Steps;

/// <summary>What a newcomer does whenever it comes up: he reads, and he hits back.</summary>
static class GuideSteps
{
    const int MostPresses = 400;
    const int Hurt = 60;
    const float Reach = 2.1f;
    const int Timid = 2;
    const int MostDeaths = 5;

    /// <summary>Waits for a text of the guide and reads on until none is left. "read NAME" takes a picture of each.</summary>
    [Step("read", IsOutside = true)]
    static void Read(Play play, Line line)
    {
        play.Run("until GuideDesc");
        var isTalking = true;
        for (var page = 1; isTalking; page++)
        {
            if (page > MostPresses)
                throw new StageException("The guide doesn't stop talking");
            play.Seat.Run(() => play.Game.Until(
                () => play.Game.Seen("GuideDesc")?.GetBelow<Typewriter>()?.IsWriting == false, "the whole text"));
            if (line.Count > 0)
                play.Run($"shot {line[0]}-{page}");
            play.Run("key Space");
            play.Run("wait 0.4");
            play.Seat.Run(() => isTalking = play.Game.Seen("GuideDesc") is not null);
        }
    }

    /// <summary>Fights whoever is after the player, until nobody is, and dresses bad wounds.</summary>
    [Step("defend")]
    static void Defend(Play play, Line line) => Defend(play.Game);

    /// <summary>"hunt 101" goes up to the nearest Neighbour and fights it out.</summary>
    [Step("hunt")]
    static void Hunt(Play play, Line line)
    {
        var prey = Monsters.FirstOrDefault(monster => monster.myProperty?.CsvGenerator?.iID == (int)line.Number(0))
            ?? throw new StageException($"There is no monster {line[0]}");
        WalkWarily(play.Game, prey.Position, Reach);
        play.Game.Press(Key.Space);
        play.Game.Run(1);
        Defend(play.Game);
    }

    /// <summary>Goes up to whoever is nearest and strikes, until one of the two lies there. He dresses no wounds.</summary>
    [Step("meddle")]
    static void Meddle(Play play, Line line)
    {
        if (Monsters.Any() && Monsters.All(static monster => monster is HomeZombie { IsWaiting: true }))
        {
            // Nobody goes for those whom he doesn't see yet.
            play.Game.Run(0.5);
            return;
        }

        var foe = Monsters.FirstOrDefault(
            static monster => monster.aiProperty?.aiData?.iAIType != Timid && monster is not HomeZombie { IsWaiting: true })
            ?? throw new StageException("There is nobody to strike");
        while (foe.Exists() && foe.IsAlive && IsUp)
        {
            new Walker(play.Game).Walk(() => foe.Exists() && foe.IsAlive && IsUp ? foe.Position : Here, Reach);
            play.Game.Press(Key.Space);
            play.Game.Run(0.1);
            if (Danger.Current.IsStruck && play.Game.Seen("GuideLockClickPanel") is not null)
                throw new StageException("The guide holds the hands of somebody who is attacked");
        }

        // Until the server has heard of it.
        play.Game.Run(0.3);
    }

    /// <summary>"undaunted include _outing" does so once more from home whenever the player has died of it.</summary>
    [Step("undaunted", IsOutside = true)]
    static void Undaunted(Play play, Line line)
    {
        for (var deaths = 0; !Survives(play, line); deaths++)
        {
            if (deaths == MostDeaths)
                throw new StageException("He keeps dying");
            play.Run("until DeathPanel within 60");
            play.Run("wait 1");
            play.Run("key Enter");
            play.Run("until scene = \"homeland\"");
            play.Run("include _arrived");
            play.Run("wait 6");
            play.Run("if GuideDesc then read");
        }
    }

    static bool Survives(Play play, Line line)
    {
        var isUp = true;
        try
        {
            play.Run(line[..]);
            return true;
        }
        catch (StageException)
        {
            play.Seat.Run(() => isUp = play.Game.Player.Get<VitalState>().Health > 0);
            if (isUp)
                throw;
            return false;
        }
    }

    /// <summary>Walks to a place, and stops to fight whoever attacks on the way.</summary>
    public static void WalkWarily(GameDriver game, Vector3 goal, float near)
    {
        do
        {
            Defend(game);
            new Walker(game).Walk(() => Attacker() is null ? goal : Here, near);
        }
        while (Attacker() is not null);
    }

    static void Defend(GameDriver game)
    {
        for (var blows = 0; Attacker() is { } monster; blows++)
        {
            if (blows > MostPresses)
                throw new StageException("The fight doesn't end");
            Dress(game, Hurt / 2);
            new Walker(game).Walk(() => monster.Position, Reach);
            game.Press(Key.Space);
            game.Run(0.1);
        }

        Dress(game, Hurt);
    }

    static void Dress(GameDriver game, int below)
    {
        if (game.Player.Get<VitalState>().HealthInSight < below && game.Player.Get<Belongings>().Belt.Count > 0)
        {
            game.Run(1);
            game.Press(Key.Q);
            game.Run(1);
        }
    }
}
