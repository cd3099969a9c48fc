/*
 * Checks what neighbours say, first as texts and then as behaviour. One test asks a bare
 * StageServer for the text of each line and note of the neighbours with DaysAway of 0; the other
 * plays a game and asks ValleyNews for a comment around WaveSurvived events and the player's
 * WaveState.
 */
using Server;
using Stage.Driving;

namespace Stage.Tests;

public class NeighbourLinesTests
{
    const int Lines = 20;
    const int LongestNote = 35;

    [GameFact]
    public void EveryNeighbourHasSomethingToSayAndRoomToSayIt()
    {
        using var server = new StageServer();
        string[] deeds = ["died", "wave", "mayor", "ferryman", "raid", "held", "car", "present"];
        string[] notes = ["rude", "thanks", "ask", "need", "praise", "hello", "other"];
        foreach (var neighbour in Neighbour.All.Where(neighbour => neighbour.DaysAway == 0))
        {
            // Twenty numbered lines and eight deeds make 28 texts, which must all differ within
            // one neighbour; two neighbours may share a text.
            string[] lines = [.. Enumerable.Range(0, Lines).Select(number => $"{number}").Concat(deeds).Select(Say)];
            Assert.Equal(lines.Length, lines.Distinct().Count());
            Assert.All(lines, line => Assert.InRange(line.Length, 1, Chat.LongestLine));
            Assert.All(notes.Select(kind => Say($"note_{kind}")), note => Assert.InRange(note.Length, 1, LongestNote));

            string Say(string line)
            {
                var key = $"txt_neighbour_{neighbour.Id}_{line}";
                var text = server.Local.Text(key);
                // Getting the key itself back counts as a missing text.
                Assert.NotEqual(key, text);
                return text;
            }
        }
    }

    [GameFact]
    public void NobodySpeaksOfANightThatIsNotOverNorTwiceOfSuchNights()
    {
        using var game = new GameDriver();
        game.Enter();
        game.Server.Feature<Neighbours>().MoveIn();
        var neighbour = game.Server.Feature<Neighbours>().All.First();
        var state = game.Player.Get<WaveState>();

        game.Server.Raise(new WaveSurvived(game.Player));
        // While a wave is set, the survived night must stay unmentioned. Clearing it lets the
        // comment out once, and a second survived night then brings none.
        state.Wave = new() { monsterAppearTime = game.Server.Clock.Now };
        Assert.Null(Comment());
        state.Wave = null;
        Assert.NotNull(Comment());
        game.Server.Raise(new WaveSurvived(game.Player));
        Assert.Null(Comment());

        string? Comment() => game.Server.Feature<ValleyNews>().Comment(neighbour, game.Player);
    }
}
