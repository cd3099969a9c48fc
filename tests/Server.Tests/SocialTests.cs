using CSV;
using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class SocialTests : IDisposable
{
    const int Mast = 4275;
    const int Transmitter = 4315;
    const long Board = 3;

    readonly ServerWorld world = new(tables =>
    {
        FieldTables.AddTo(tables);
        tables.CSVHomeBuildModel.Add(new() { iBuildID = Mast, iFunctionType = (int)BuildingFunction.Mast });
        tables.CSVHomeBuildModel.Add(new() { iBuildID = Transmitter, iFunctionType = (int)BuildingFunction.Transmitter });
    });

    readonly TestPlayer edda;
    readonly TestPlayer ben;

    public SocialTests()
    {
        edda = new TestPlayer(world, "Edda");
        ben = new TestPlayer(world, "Ben");
        foreach (var player in (TestPlayer[])[edda, ben])
        {
            player.Player.Get<HomeState>().Buildings.AddRange(
            [
                new() { buildSrl = 1, buildId = Mast },
                new() { buildSrl = 2, buildId = Transmitter },
                new() { buildSrl = Board, messageBoardFunction = new() },
            ]);
        }
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void NobodyIsAFriendWhoHasNotAskedAndCrossingApplicationsMakeFriendsOnce()
    {
        edda.Do.ProtoDealFriendApplicationRequest(new() { playerId = ben.Id, dealType = 1 });
        Assert.Equal("txt_server_friend_no_deal", Notice(edda));
        Assert.Equal([false, false, true, true], ((long[])[edda.Id, 5, ben.Id, ben.Id]).Select(id => Apply(edda, id)));
        Assert.Equal([edda.Id], ben.Player.Get<FriendState>().Applicants);

        Assert.Equal((true, false), (Apply(ben, edda.Id), Apply(ben, edda.Id)));
        Assert.Equal([ben.Id], edda.Player.Get<FriendState>().Friends);
        Assert.Empty(ben.Player.Get<FriendState>().Applicants);
    }

    [Fact]
    public void StrangersHearOfALevelThatIsReached()
    {
        world.Server.Raise(new LevelReached(edda.Player, 2));
        Assert.Equal(edda.Id, ben.Map.Take<S2CStranger>().stranger.playerId);
    }

    [Fact]
    public void NoNeighbourWaitsForAnAnswerOfWhoeverHasAFriendAndGoesOut()
    {
        using var valley = ServerWorld.WithContent();
        valley.Server.Feature<Neighbours>().MoveIn();
        var neighbour = valley.Server.Feature<Neighbours>().All.First().Id;
        var ida = new TestPlayer(valley, "Ida");
        var applicants = ida.Player.Get<FriendState>().Applicants;
        var max = new TestPlayer(valley, "Max").Id;
        applicants.AddRange([neighbour, max]);

        ida.Do.ProtoDealFriendApplicationRequest(new() { playerId = max, dealType = 1 });
        Assert.Equal([neighbour], applicants);
        ida.Do.ProtoQuitCurMapRequest(new());
        Assert.Empty(applicants);
        Assert.Equal(neighbour, ida.Map.Take<ProtoFriendApplicationEndResponse>().playerId);
    }

    [Fact]
    public void NoNeighbourRepeatsALineBeforeHeHasSaidTheOthers()
    {
        const int TalksEvery = 480, Talks = 60;
        using var valley = ServerWorld.WithContent();
        valley.Server.Feature<Neighbours>().MoveIn();
        var ida = new TestPlayer(valley, "Ida");
        List<(long, string)> lines = [];
        for (var i = 0; i < Talks; i++)
        {
            valley.Step(TalksEvery);
            lines.AddRange(ida.Map.TakeAll().OfType<ProtoChatMessageResponse>().Select(static line => (line.senderId, line.content)));
        }

        Assert.InRange(lines.Count, Talks / 2, Talks);
        Assert.Distinct(lines);
    }

    [Fact]
    public void WhatANeighbourSaysOfADeedIsntReadAgainSoonWhenAnotherHasDoneTheSame()
    {
        const int TalksEvery = 480, Talks = 60, InSight = 6;
        using var valley = ServerWorld.WithContent();
        valley.Server.Feature<Neighbours>().MoveIn();
        var ida = new TestPlayer(valley, "Ida");
        var known = ida.Player.Get<Acquaintance>();
        List<string> lines = [];
        for (var i = 0; i < Talks; i++)
        {
            known.Deed = "wave";
            known.DeedTime = valley.Server.Clock.Now;
            known.DeedHeard = [];
            valley.Step(TalksEvery);
            lines.AddRange(ida.Map.TakeAll().OfType<ProtoChatMessageResponse>().Select(static line => line.content));
        }

        Assert.InRange(lines.Count, Talks / 2, Talks);
        Assert.All(lines.Chunk(InSight), Assert.Distinct);
    }

    [Fact]
    public void StrangersCanNeitherWhisperNorVisitNorPinANote()
    {
        edda.Do.ProtoSendFriendMessageRequest(new() { friendId = ben.Id, content = "Psst" });
        edda.Do.ProtoPlayerHomeLandRequest(new() { playerId = ben.Id });
        edda.Do.ProtoAddMessageOnBoardRequest(new() { targetId = ben.Id, srl = Board, content = "Psst" });
        Assert.All([Notice(edda), Notice(edda), Notice(edda)], notice => Assert.Equal("txt_server_not_friends", notice));
        Assert.Null(ben.Map.Find<ProtoSendFriendMessageResponse>());
    }

    [Fact]
    public void ALineIsCleanedAndSignedByTheServerAndARefusedOneCostsNothing()
    {
        edda.Do.ProtoChatMessageRequest(new() { type = Chat.World, content = $" a\nb\u202E{new string('c', 100)}" });
        var line = ben.Map.Take<ProtoChatMessageResponse>();
        Assert.Equal((edda.Id, "Edda", $"a b{new string('c', 67)}"), (line.senderId, line.senderName, line.content));

        foreach (var bunched in (string[])["Held up", "on the way"])
        {
            edda.Do.ProtoChatMessageRequest(new() { type = Chat.World, content = bunched });
            Assert.Equal(bunched, ben.Map.Take<ProtoChatMessageResponse>().content);
        }

        edda.Player.Get<Purse>().Phone = 1;
        edda.Do.ProtoChatMessageRequest(new() { type = Chat.World, content = "Too many" });
        Assert.Equal("txt_server_chat_too_fast", Notice(edda));
        Assert.Equal(1, edda.Player.Get<Purse>().Phone);
    }

    [Theory]
    [InlineData("&&forceout&&")]
    [InlineData("&&&forceout&&&")]
    public void NoAnnouncementThrowsAnybodyOut(string text)
    {
        world.Server.Feature<Chat>().Announce(text, world.Server.Players.All);
        Assert.DoesNotContain("&&forceout&&", ben.Map.Take<ProtoAnnouncementBoroadcastResponse>().txt, StringComparison.Ordinal);
    }

    [Fact]
    public void ABoardKeepsItsNewestThirtyNotes()
    {
        for (var i = 1; i <= 31; i++)
            world.Server.Feature<NoticeBoards>().Pin(edda.Player, edda.Player, $"Note {i}");
        var notes = NoticeBoards.BoardOf(edda.Player)!.messageBoardFunction!.messages;
        Assert.Equal((30, "Note 2"), (notes.Count, notes[0].content));
    }

    [Fact]
    public void RankingsCountTheComfortOfHomes()
    {
        world.Tables.CSVHomeBuildModel.Add(new CSVHomeBuildModel { iBuildID = 4385, iLuxury = 12 });
        var pike = new TestPlayer(world, "Pike");
        pike.Player.Get<HomeState>().Buildings.Add(new() { buildSrl = 9, buildId = 4385 });
        edda.Ask.RankInfoRequest(new() { rankId = 1, page = 1 });
        var page = edda.Lobby.Take<RankInfoResponse>();
        Assert.Equal(["1", $"{pike.Id}", "Pike", "12", ""], page.members.Single().rankParams);
        Assert.Equal("-1", page.self!.rankParams[0]);
    }

    static string Notice(TestPlayer player) => player.Map.Take<ProtoNoticeMessageResponse>().content;

    static bool Apply(TestPlayer player, long id)
    {
        player.Do.ProtoAddFriendApplicationRequest(new() { playerId = id });
        return player.Map.Take<ProtoAddFriendApplicationResponse>().rlt;
    }
}
