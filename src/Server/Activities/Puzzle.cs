/*
 * Turns what players do into pieces of a picture while a puzzle is in season. Count hears of
 * deeds, moves the matching tasks on through Goal.After and credits pieces when a task is
 * finished. Turn then uncovers an earned piece, and Take hands out the reward for a number of
 * uncovered pieces. Progress, pieces earned, pieces turned and rewards taken all live in
 * ThisRound, and Describe makes the client's view from them.
 */
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>A picture in pieces. Each task earns a piece once a day, and some numbers of pieces bring a reward.</summary>
sealed class Puzzle : Activity
{
    CSVPuzzleGame? Game => Server.Tables.CSVPuzzleGame.Find(row => Server.IsInSeason(row.sTimes));

    protected internal override void OnNewDay(Player player)
    {
        // The tasks are cleared before TurnedUp is raised, because Count hears that deed too and
        // its progress belongs to the new day.
        ThisRound(player).Tasks.Clear();
        Server.Raise(new TurnedUp(player, player.Get<Calendar>().DaysInARow));
    }

    protected internal override void OnMidnight(Player player)
    {
        if (Game is { } game)
            Tell(player, game);
    }

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot) =>
        snapshot.activity.jigsawActivity = Game is { } game ? Describe(player, game) : null;

    protected override void Listen()
    {
        OnPuzzle<PBJigsawActivityInfoRequest>((player, game, _) => Tell(player, game));
        OnPuzzle<PBJigsawActivityUnlockPicRequest>((player, game, _) => Turn(player, game));
        OnPuzzle<PBJigsawActivityAwardRequest>((player, game, request) => Take(player, game, request.nums));
        On<Deed>(Count);
        // Sets a task's count past Count, so no piece is earned by it. A count one below the goal
        // lets the next matching deed finish the task.
        OnWord("puzzle", (player, words) => ThisRound(player).Tasks[words.Int(0)] = words.Int(1));
    }

    static Goal GoalOf(CSVPuzzleTask task) => Goal.Read(task.iTaskType, task.sTaskParam);

    /// <summary>Reads "3#1210;1:6#1215;2": the pieces, and what they bring.</summary>
    static IEnumerable<(int Pieces, string Items)> Awards(CSVPuzzleGame game) =>
        game.sAwards.Split(':', StringSplitOptions.RemoveEmptyEntries).Select(award => ConfigText.ToISTuple(award, '#'));

    static IEnumerable<PBJigsawAward> AwardStates(CSVPuzzleGame game, RoundState state) =>
        from award in Awards(game)
        select new PBJigsawAward
        {
            num = award.Pieces,
            state = StateOf(award.Pieces <= state.PiecesTurned, state.PuzzleTaken.Contains(award.Pieces)),
        };

    /// <summary>
    /// Pieces earned beyond the size of the picture open nothing: with 12 earned, 9 in the picture
    /// and 7 turned, 2 are left.
    /// </summary>
    static int Turns(CSVPuzzleGame game, RoundState state) => Math.Min(state.PiecesEarned, game.iPicNum) - state.PiecesTurned;

    /// <summary>
    /// Handlers registered here run only while a puzzle is in season, so they may rely on a game
    /// being there.
    /// </summary>
    void OnPuzzle<T>(Action<Player, CSVPuzzleGame, T> handler) where T : Zell.Network.ProtoMessage, Zell.Network.IToNode, new() =>
        OnLogic<T>((player, request) =>
        {
            if (Game is { } game)
                handler(player, game, request);
            else
                player.Tell("txt_HolidayNotActive_Tip");
        });

    IEnumerable<CSVPuzzleTask> Tasks(CSVPuzzleGame game) => Server.Tables.CSVPuzzleTask.Where(task => task.iActivityId == game.iID);

    PBJigsawActivity Describe(Player player, CSVPuzzleGame game)
    {
        var round = Round.Of(Server, player);
        var state = ThisRound(player);
        var puzzle = new PBJigsawActivity
        {
            activityId = game.iID,
            unlockPic = state.PiecesTurned,
            canUnlockTimes = Turns(game, state),
            startTime = round.Start,
            overTime = round.End,
        };
        puzzle.awards.AddRange(AwardStates(game, state));
        // A finished task shows as Taken at once, since Count credits its pieces without waiting
        // for a request.
        puzzle.tasks.AddRange(
            from task in Tasks(game)
            let count = state.Tasks.GetValueOrDefault(task.iID)
            select new PBJigsawTask { taskId = task.iID, complateNum = count, state = count >= GoalOf(task).Count ? Taken : NotYet });
        return puzzle;
    }

    void Tell(Player player, CSVPuzzleGame game) => player.Send(new PBJigsawActivityInfoResponse { activity = Describe(player, game) });

    void Count(Deed deed)
    {
        if (Game is not { } game)
            return;

        var state = ThisRound(deed.Player);
        foreach (var task in Tasks(game))
        {
            var goal = GoalOf(task);
            var before = state.Tasks.GetValueOrDefault(task.iID);
            // The cap at the goal makes a task pay once until the tasks are cleared. With a goal
            // of 20 and 18 before, making 5 gives 23, capped to 20, and the piece is earned; the
            // next deed gives 20 again and is skipped below.
            var count = Math.Min(goal.Count, goal.After(deed, before));
            // Also passes over deeds that don't concern the task, for which After returns the
            // count unchanged.
            if (count <= before)
                continue;

            state.Tasks[task.iID] = count;
            if (count < goal.Count)
                continue;

            state.PiecesEarned += task.iClearTimes;
            // The client hears of finished tasks here; progress short of the goal is stored
            // without a message.
            Tell(deed.Player, game);
        }
    }

    void Turn(Player player, CSVPuzzleGame game)
    {
        var state = ThisRound(player);
        if (Turns(game, state) < 1)
        {
            player.Tell("txt_NoUnLockNum_Lab");
            return;
        }

        // The piece is counted first, so that the turns left and the award states below already
        // include it.
        var answer = new PBJigsawActivityUnlockPicResponse { unlockPic = ++state.PiecesTurned, canUnlockTimes = Turns(game, state) };
        answer.awards.AddRange(AwardStates(game, state));
        player.Send(answer);
    }

    void Take(Player player, CSVPuzzleGame game, int pieces)
    {
        var state = ThisRound(player);
        var answer = new PBJigsawActivityAwardResponse { nums = pieces };
        // A number of pieces that no award names leaves the list empty, and the test below then
        // refuses it.
        answer.items.AddRange(Awards(game).Where(award => award.Pieces == pieces).SelectMany(award => ItemTexts.Read(award.Items)));
        // What counts is pieces turned, not pieces earned. The number of pieces is itself the key
        // that marks the reward as taken.
        if (GiveOnce(player, answer.items.Count > 0 && pieces <= state.PiecesTurned, state.PuzzleTaken, pieces, answer.items))
            player.Send(answer);
    }
}
