using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class ClanTests : IDisposable
{
    const int Wood = FieldTables.Wood;
    const int AWish = 605;

    readonly ServerWorld world = new(tables =>
    {
        FieldTables.AddTo(tables);
        foreach (var (function, level) in Enumerable.Range(1, 4).SelectMany(function => new[] { (function, 0), (function, 1) }))
        {
            tables.CSVClanBuilding.Add(new()
            {
                iFuncID = function,
                iFuncLv = level,
                sFuncParam = "20",
                sUpgradeItems = $"{Wood}#5",
                sRepairItems = $"{Wood}#2",
                iDonationMax = 30,
            });
        }

        tables.CSVDiaryChapter.Add(new() { iChapterID = 1, iListTasks = [1] });
        tables.CSVDiaryChapter.Add(new() { iChapterID = 6, iListTasks = [AWish] });
        tables.CSVDiaryTask.Add(new() { iTaskID = 1, iCompleteType = 1, iCompleteParameter2 = 99 });
        tables.CSVDiaryTask.Add(new() { iTaskID = AWish, iCompleteType = 13, iCompleteParameter1 = 99995, iCompleteParameter2 = 1 });
        tables.CSVClanDepot.Add(new() { iItemID = Wood, iContribution = 2 });
        tables.CSVClanDonation.Add(new() { iDonationID = 1, iItemID = Wood, iItemNum = 10, iContribution = 2 });
    });

    readonly Dictionary<string, TestPlayer> people = [];

    /// <summary>A clan of a leader, two vices and two members, with somebody outside it.</summary>
    public ClanTests()
    {
        foreach (var (name, rank) in new[] { ("Lead", 1), ("Vice", 2), ("Deputy", 2), ("Edda", 3), ("Ben", 3), ("Out", 0) })
        {
            var person = people[name] = new TestPlayer(world, name);
            if (rank == 0)
                continue;

            world.Server.Feature<GmLines>().Run(person.Player, "clan:Oars");
            Oars.Member(person.Id)!.Rank = rank;
        }

        Oars.Applicants[people["Out"].Id] = 0;
        Oars.Depot[Wood] = 5;
        Oars.Log.Clear();
        world.Step(61);
    }

    Clan Oars => world.Server.Get<ClanRegister>().All[0];

    public void Dispose() => world.Dispose();

    [Fact]
    public void ListsThatShrinkWhileTheyAreReadComeWhole()
    {
        foreach (var number in Enumerable.Range(0, 11))
        {
            var id = new TestPlayer(world, $"Guest{number}").Id;
            Oars.Applicants[id] = number;
            Oars.Wishes.Add(new() { Owner = id, ItemId = Wood, Wanted = 10 });
        }

        var lead = people["Lead"];
        lead.Ask.ProtoJoinApplicationsListRequest(new() { page = 1 });
        lead.Ask.ProtoGentesContributionDemandListRequest(new() { page = 1 });
        Assert.Equal(12, lead.Lobby.Take<ProtoJoinApplicationsListResponse>().applications.Count);
        Assert.Equal(11, lead.Lobby.Take<ProtoGentesContributionDemandListResponse>().list.Count);
    }

    [Theory]
    [InlineData("accept", "Lead Vice")]
    [InlineData("clear", "Lead Vice")]
    [InlineData("notice", "Lead Vice")]
    [InlineData("raise", "Lead Vice")]
    [InlineData("expel Ben", "Lead Vice")]
    [InlineData("expel Deputy", "Lead Vice")]
    [InlineData("expel Lead", "")]
    [InlineData("appoint Ben", "Lead")]
    [InlineData("crown Ben", "Lead")]
    [InlineData("crown Out", "")]
    [InlineData("impeach", "")]
    [InlineData("dissolve", "")]
    [InlineData("leave", "Vice Edda")]
    public void OnlyTheRightRanksGetTheirWay(string request, string allowed)
    {
        var words = request.Split(' ');
        var target = people[words.ElementAtOrDefault(1) ?? "Out"].Id;
        var before = Saved();
        foreach (var name in new[] { "Out", "Edda", "Vice", "Lead" })
        {
            // What one leader has just done is refused to the next one for a moment.
            world.Step(4);
            world.Server.Get<ClanRegister>().All[0] = System.Text.Json.JsonSerializer.Deserialize<Clan>(before)!;
            people[name].Lobby.Forget();
            people[name].Map.Forget();
            Send(people[name].Ask);
            Assert.True(allowed.Contains(name, StringComparison.Ordinal) == (Saved() != before), name);
            Assert.True(Saved() != before || WasTold(people[name]), $"{name} got no answer");
        }

        string Saved() => System.Text.Json.JsonSerializer.Serialize(Oars);

        void Send(LoginModuleProxy ask) => (words[0] switch
        {
            "accept" => () => ask.ProtoDealJoinGentesApplicationRequest(new() { applyId = target, dealType = 1 }),
            "clear" => () => ask.ProtoClearGentesMessageRequest(new()),
            "notice" => () => ask.ProtoChangeGentesNoticeMessageRequest(new() { notice = "Row." }),
            "raise" => () => ask.ProtoGentesBuildingLevelUpRequest(new() { buildingId = 1 }),
            "expel" => () => ask.ProtoKickOutGentesRequest(new() { memberId = target }),
            "appoint" => () => ask.ProtoSetGentesPositionRequest(new() { memberId = target, position = 2 }),
            "crown" => () => ask.ProtoTransforGentesPositionRequest(new() { memberId = target }),
            "impeach" => () => ask.C2SImpeachment(new()),
            "dissolve" => () => ask.ProtoDissolveGentesRequest(new()),
            _ => (Action)(() => ask.ProtoExitGentesRequest(new())),
        })();
    }

    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0, 0)]
    [InlineData(int.MaxValue, 0)]
    [InlineData(13, 0)]
    [InlineData(12, 12)]
    public void TheDepotTakesOnlyWhatTheGiverHas(int offered, int taken)
    {
        var ben = people["Ben"];
        ben.Give(Wood, 10);
        new Bags(world.Server, ben.Player).Belt.Add(Wood, 2);
        ben.Ask.ProtoGentesDepotContributeRequest(new() { itemId = Wood, itemNum = offered });
        var left = new Bags(world.Server, ben.Player);
        Assert.Equal((12 - taken, 5 + taken), (left.CountOf(Wood) + left.Belt.CountOf(Wood), Oars.Depot[Wood]));
        Assert.Equal(2 * taken, Oars.Member(ben.Id)!.Contribution);
    }

    [Theory]
    [InlineData("2020-01-01_00:00:00#2080-01-01_00:00:00", 4)]
    [InlineData("2020-01-01_00:00:00#2020-01-08_00:00:00", 2)]
    public void GiftsToTheDepotCountDoubleOnlyWhileTheFeastLasts(string feast, int earned)
    {
        world.Tables.CSVTimeLimitActivity.Add(new() { iID = 1, iActType = 1, sActParameter = "2", sActDuration = feast });
        people["Ben"].Give(Wood, 1);
        people["Ben"].Ask.ProtoGentesDepotContributeRequest(new() { itemId = Wood, itemNum = 1 });
        Assert.Equal(earned, Oars.Member(people["Ben"].Id)!.Contribution);
    }

    [Fact]
    public void AGiftIsCollectedOnceAndFollowsWhoLeavesByMail()
    {
        var edda = people["Edda"];
        GiveEdda(3);
        GiveEdda(4);
        var first = Oars.Gifts[^1].Id;
        foreach (var collector in new[] { people["Ben"], edda, edda })
            collector.Ask.ProtoAchiveGentesContributionReceiveRequest(new() { conId = first });
        Assert.Equal(3, new Bags(world.Server, edda.Player).CountOf(Wood));

        edda.Ask.ProtoExitGentesRequest(new());
        Assert.Equal(4, Assert.Single(Assert.Single(edda.Player.Get<PostBox>().Mails).items).itemCount);
    }

    [Fact]
    public void AWishCountsInTheDiaryBeforeItsChapterOpens()
    {
        people["Edda"].Ask.ProtoAnnounceGentesContributionRequest(new() { conId = 1 });
        Assert.Equal(1, people["Edda"].Player.Get<DiaryState>().Counts[AWish]);
    }

    [Fact]
    public void APowerCutAtAnyStepOfTheSaveLeavesAGiftInOnePlace()
    {
        var ben = people["Ben"];
        var cuts = new List<string>();
        ben.Give(Wood, 4);
        people["Edda"].Ask.ProtoAnnounceGentesContributionRequest(new() { conId = 1 });
        world.Step(2);
        world.Server.Players.Flush();
        world.Server.Players.Disk.Stepped = () =>
        {
            cuts.Add(Directory.CreateDirectory(Path.Combine(world.Folder, $"cut{cuts.Count}")).FullName);
            foreach (var file in Directory.GetFiles(world.Folder))
                File.Copy(file, Path.Combine(cuts[^1], Path.GetFileName(file)));
        };
        ben.Ask.ProtoContributeItemToGentesMemberRequest(new() { playerId = people["Edda"].Id, itemNum = 4 });
        world.Server.Players.Flush();
        world.Server.Players.Disk.Stepped = null;

        var places = cuts.Select(cut =>
        {
            using var again = new LocalServer(cut, world.Tables, new MemoryWires());
            var waiting = again.Get<ClanRegister>().All[0].Gifts.Sum(gift => gift.Count);
            return (new Bags(again, again.Players.Find(ben.Id)!).CountOf(Wood), waiting);
        });
        Assert.Equal([(4, 0), (0, 4)], places.Distinct().ToList());
    }

    [Fact]
    public void WhoseWishIsFilledSeesItUntilHeMayMakeTheNext()
    {
        const int Day = 24 * 3600;
        GiveEdda(10);
        Assert.Equal((1, 0), (WishesSeenBy("Edda"), WishesSeenBy("Ben")));
        world.Step(Day);
        Assert.Equal(0, WishesSeenBy("Edda"));

        int WishesSeenBy(string name)
        {
            people[name].Lobby.Forget();
            people[name].Ask.ProtoGentesContributionDemandListRequest(new() { page = 1 });
            return people[name].Lobby.Take<ProtoGentesContributionDemandListResponse>().list.Count;
        }
    }

    [Fact]
    public void NoNeighbourGivesWhatHeHasAskedForHimself()
    {
        using var valley = ServerWorld.WithContent();
        valley.Server.Feature<Neighbours>().MoveIn();
        var edda = new TestPlayer(valley, "Edda");
        edda.Visit(FieldTables.Bank);
        valley.Server.Feature<GmLines>().Run(edda.Player, "clan:Lamps");
        valley.Step(90);
        var wishes = valley.Server.Get<ClanRegister>().All.Single(clan => clan.Name == "Lamps").Wishes;
        var item = wishes.Single(wish => wish.Owner == Neighbour.Maud).ItemId;
        edda.Ask.ProtoAnnounceGentesContributionRequest(new()
        {
            conId = valley.Server.Tables.CSVClanDonation.Find(row => row.iItemID == item)!.iDonationID,
        });
        valley.Step(700);
        var filled = wishes.Single(wish => wish.Owner == edda.Id);
        Assert.Equal((true, false), (filled.IsFilled, filled.Helpers.Contains(Neighbour.Maud)));
    }

    [Fact]
    public void DamageMendsAStepAtATimeWhileTheDepotPays()
    {
        var armoury = Oars.Buildings[ClanBuilding.Armoury];
        armoury.Intact = 10;
        Oars.Depot[Wood] = 3;
        Assert.Equal((1, 10, 120), Seen());
        world.Step(61);
        Assert.Equal((2, 60, 60), Seen());

        Oars.Depot[Wood]++;
        Assert.Equal((1, 60, 60), Seen());
        world.Step(61);
        Assert.Equal(((0, 100, 0), 0), (Seen(), Oars.Depot[Wood]));

        (int State, int Intact, int Seconds) Seen()
        {
            people["Ben"].Ask.ProtoGentesBuildingListRequest(new());
            var told = people["Ben"].Lobby.Take<ProtoGentesBuildingListResponse>().building[1];
            return (told.state, told.broken, told.lastTime);
        }
    }

    static bool WasTold(TestPlayer person) =>
        (person.Map.Find<ProtoNoticeMessageResponse>() ?? person.Lobby.Find<ProtoNoticeMessageResponse>()) is not null;

    void GiveEdda(int count)
    {
        people["Edda"].Ask.ProtoAnnounceGentesContributionRequest(new() { conId = 1 });
        people["Ben"].Give(Wood, count);
        people["Ben"].Ask.ProtoContributeItemToGentesMemberRequest(new() { playerId = people["Edda"].Id, itemNum = count });
    }
}
