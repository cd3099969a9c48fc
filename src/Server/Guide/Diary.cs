using CSV;
using Game.ServerCore.pb;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>
/// Counts deeds for the tasks of the diary. What a player does ahead of the book counts at once, and is paid for when its chapter opens:
/// nobody has to build a second garage.
/// </summary>
sealed class Diary : Feature
{
    const int Experience = 1;
    const int Gold = 2;
    const int Silver = 3;

    /// <summary>A house has room for a bed.</summary>
    const int CellsOfHouse = 4;

    List<(CSVDiaryChapter Row, List<CSVDiaryTask> Tasks)> chapters = [];

    /// <summary>Whether a task that a player is at asks for something, or for what is made of it.</summary>
    public bool WaitsFor(Player player, int itemId) =>
        OpenTasks(player).Any(task => DiaryRules.MaterialsOf(Server.Tables, task).Contains(itemId));

    /// <summary>The monsters of whom a task that the player is at still wants some.</summary>
    public IEnumerable<int> WantedBy(Player player) => OpenTasks(player).Select(DiaryRules.MonsterOf).Where(static monster => monster > 0);

    protected internal override void OnEntered(Player player, ProtoEnterMapResponse snapshot)
    {
        var state = player.Get<DiaryState>();
        FinishLaterTasks(state);
        if (IsHoused(player))
        {
            foreach (var task in chapters.SelectMany(chapter => chapter.Tasks).Where(IsOfHouse))
                state.Counts[task.iTaskID] = task.iCompleteParameter2;
        }

        // He has been there with a team, perhaps before the diary knew of it.
        var visits = player.Get<DungeonState>().Opened.Keys.Select(map => new Arrived(player, map)).ToList();
        var seen = chapters.SelectMany(chapter => chapter.Tasks).Where(task => visits.Exists(visit => DiaryRules.Count(task, 0, visit) > 0));
        foreach (var task in seen)
            state.Counts[task.iTaskID] = task.iCompleteParameter2;

        // The last is the one that the player is at.
        var open = OpenCount(state);
        foreach (var (row, tasks) in chapters.Skip(open).Concat(chapters.Take(open)))
        {
            var chapter = new PbChapterInfo { chapterId = row.iChapterID, isReceive = state.Claimed.Contains(row.iChapterID) };
            chapter.taskList.AddRange(tasks.Select(task => Describe(state, task)));
            snapshot.chapterList.Add(chapter);
        }
    }

    /// <summary>What somebody wears or holds since before the diary asked for it counts, too.</summary>
    protected internal override void OnEnteredScene(Player player, S2CEnterScene scene)
    {
        Server.Raise(new Arrived(player, scene.mapId));
        foreach (var worn in player.Get<Belongings>().Worn.Values.ToList())
            Server.Raise(new Dressed(player, worn.itemId));
    }

    protected override void Listen()
    {
        chapters = [.. Server.Tables.CSVDiaryChapter.OrderBy(row => row.iChapterID)
            .Select(row => (row, Server.Tables.CSVDiaryTask.FindAll(task => row.iListTasks.Contains(task.iTaskID))))];
        On<Deed>(deed =>
        {
            var counted = AsWall(deed);
            var isHoused = deed is Built && IsHoused(deed.Player);
            Count(deed.Player, (task, count) =>
                isHoused && IsOfHouse(task) ? task.iCompleteParameter2 : DiaryRules.Count(task, count, AsAsked(task, counted)));
        });
        OnLogic<ProtoOpenInterfaceRequest>((player, request) => Server.Raise(new Opened(player, request.openType)));
        OnLogic<ProtoReceiveChapterRewardRequest>(Claim);
        OnWord("task", (player, words) => Count(player, (task, count) => task.iTaskID == words.Int(0) ? task.iCompleteParameter2 : count));
    }

    static PbChapterTaskInfo Describe(DiaryState state, CSVDiaryTask task) =>
        new() { taskId = task.iTaskID, completeNum = state.Counts.GetValueOrDefault(task.iTaskID) };

    static bool IsDone(DiaryState state, CSVDiaryTask task) => state.Counts.GetValueOrDefault(task.iTaskID) >= task.iCompleteParameter2;

    IEnumerable<CSVDiaryTask> OpenTasks(Player player)
    {
        var state = player.Get<DiaryState>();
        return chapters.Take(OpenCount(state)).SelectMany(static chapter => chapter.Tasks).Where(task => !IsDone(state, task));
    }

    /// <summary>A player who is to put up walls may put up windows. No task asks for windows themselves.</summary>
    Deed AsWall(Deed deed)
    {
        if (deed is not Built built || Server.Tables.Building(built.BuildId) is not { iType: HomeRules.Structure, iSubType: HomePlot.Window } window)
            return deed;

        var wall = Server.Tables.CSVHomeBuildModel.Find(row =>
            row is { iType: HomeRules.Structure, iSubType: HomePlot.Wall } && row.sNeedItem == window.sNeedItem);
        return wall is null ? deed : built with { BuildId = wall.iBuildID };
    }

    /// <summary>
    /// Nobody makes a shopping bag who has a satchel, nor puts up boards where he has steel: the better of the same kind does for what a task asks for.
    /// </summary>
    Deed AsAsked(CSVDiaryTask task, Deed deed)
    {
        var asked = task.iCompleteParameter1;
        return deed switch
        {
            Made made when Server.Feature<Equipment>().DoesFor(made.ItemId, asked) => made with { ItemId = asked },
            Dressed dressed when Server.Feature<Equipment>().DoesFor(dressed.ItemId, asked) => dressed with { ItemId = asked },
            Built { IsImproved: false } built when IsBetter(built.BuildId, asked) => built with { BuildId = asked },
            _ => deed,
        };
    }

    bool IsBetter(int building, int than)
    {
        var next = Server.Tables.Building(than)?.iNextLevel ?? 0;
        return next > 0 && (next == building || IsBetter(building, next));
    }

    bool IsHoused(Player player) => new HomePlot(Server.Tables, player.Get<HomeState>()).HasHouse(CellsOfHouse);

    /// <summary>Whoever has a house needs no more floors and walls for the diary, whatever its size: nobody builds his first house twice.</summary>
    bool IsOfHouse(CSVDiaryTask task) => Server.Tables.Building(DiaryRules.BuildingOf(task)) is { iType: HomeRules.Structure };

    /// <summary>The finished chapters, and the one after them.</summary>
    int OpenCount(DiaryState state) =>
        Math.Min(chapters.Count, 1 + chapters.TakeWhile(chapter => chapter.Tasks.TrueForAll(task => IsDone(state, task))).Count());

    /// <summary>
    /// A new version can bring tasks into a chapter that a player has behind him. They count as done, so that he goes on where he was.
    /// </summary>
    void FinishLaterTasks(DiaryState state)
    {
        var furthest = chapters.FindLastIndex(chapter => chapter.Tasks.Exists(task => state.Paid.Contains(task.iTaskID)));
        var finished = chapters.Where((chapter, index) => index < furthest || state.Claimed.Contains(chapter.Row.iChapterID));
        foreach (var task in finished.SelectMany(chapter => chapter.Tasks).Where(task => !IsDone(state, task)))
        {
            state.Counts[task.iTaskID] = task.iCompleteParameter2;
            state.Paid.Add(task.iTaskID);
        }
    }

    void Count(Player player, Func<CSVDiaryTask, int, int> recount)
    {
        var state = player.Get<DiaryState>();
        var openBefore = OpenCount(state);
        var changed = new List<CSVDiaryTask>();
        foreach (var task in chapters.SelectMany(chapter => chapter.Tasks))
        {
            var before = state.Counts.GetValueOrDefault(task.iTaskID);
            var count = Math.Min(recount(task, before), task.iCompleteParameter2);
            if (count <= before)
                continue;

            state.Counts[task.iTaskID] = count;
            changed.Add(task);
        }

        // The tasks of a chapter that opens are told again, so that the book lies open at one that isn't done.
        var open = chapters.Take(OpenCount(state)).ToList();
        foreach (var task in changed.Union(open.Skip(openBefore).SelectMany(chapter => chapter.Tasks)))
            player.Send(new ProtoTaskInfoChangeResponse { taskInfo = Describe(state, task) });

        // Last, since experience can bring a level, which is a deed again.
        foreach (var task in open.SelectMany(chapter => chapter.Tasks).Where(task => IsDone(state, task) && state.Paid.Add(task.iTaskID)))
            Pay(player, task);
    }

    void Pay(Player player, CSVDiaryTask task)
    {
        switch (task.iRewardType)
        {
            case Experience:
                player.AddExperience(Server, task.iRewardCount);
                break;
            case Gold:
                player.AddGold(task.iRewardCount);
                break;
            case Silver:
                player.AddSilver(task.iRewardCount);
                break;
        }
    }

    void Claim(Player player, ProtoReceiveChapterRewardRequest request)
    {
        var state = player.Get<DiaryState>();
        var (row, tasks) = chapters.Find(chapter => chapter.Row.iChapterID == request.chapterId);
        var bags = new Bags(Server, player);
        if (row is null || !tasks.TrueForAll(task => IsDone(state, task)))
        {
            player.Tell("txt_no_complete");
            return;
        }

        if (state.Claimed.Contains(row.iChapterID))
        {
            player.Tell("txt_have_receive");
            return;
        }

        var rewards = DiaryRules.RewardsOf(row);
        if (bags.GiveAll(rewards))
        {
            bags.Tell();
        }
        else if (rewards.Exists(reward => Server.Tables.Item(reward.itemId)?.iItemType == (int)ItemTypes.HeroChip))
        {
            // They need no room, and what comes along goes by post.
            PostOffice.Give(Server, player, row.sChapterName, rewards);
        }
        else
        {
            bags.TellRoomFor(rewards);
            return;
        }

        state.Claimed.Add(request.chapterId);
        player.Send(new ProtoReceiveChapterRewardResponse { chapterId = request.chapterId });
        Server.Feature<Equipment>().PutOnLarger(player);
        Server.SaveSoon();
    }
}
