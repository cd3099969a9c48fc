using System.Text;
using Engine;
using Game.ServerCore.pb;
using Rules;

namespace Server.Tests;

public sealed class LoginTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(1000, 1)]
    [InlineData(999, 0)]
    public void OnlyOneVersionOfTheProtocolIsRight(int version, int correct)
    {
        var client = world.Call();
        new LoginModuleProxy(client).ProtoVersionConfirmRequest(new() { curProtocolVer = version });
        Assert.Equal(correct, client.Take<ProtoVersionConfirmResponse>().correct);
    }

    [Fact]
    public void TheQueueLetsAPlayerInWhenItIsHisTurn()
    {
        world.Server.Switches.QueueAhead = 20;
        var client = world.Call();
        var lobby = new LoginModuleProxy(client);
        lobby.ProtoLoginTicketRequest(new());
        var ticket = client.Take<ProtoLoginTicketResponse>();
        Assert.Equal(20, ticket.position - ticket.headPosition);
        Assert.Null(client.Find<ProtoTurnToLoginResponse>());

        lobby.ProtoLoginTicketUpdateRequest(new() { position = 21, ticket = "of somebody else" });
        Assert.Equal(-1, client.Take<ProtoLoginTicketUpdateResponse>().position);

        world.Server.Switches.QueueAhead = 0;
        lobby.ProtoLoginTicketUpdateRequest(new() { position = 21, ticket = ticket.ticket });
        Assert.Equal(1, client.Take<ProtoLoginTicketUpdateResponse>().position);
        client.Take<ProtoTurnToLoginResponse>();
    }

    [Theory]
    [InlineData("", "Edda")]
    [InlineData("a wrong ticket", "Edda")]
    [InlineData(null, "")]
    public void WhoHasNoTurnOrNoNameIsTurnedAway(string? ticket, string account)
    {
        var client = world.Call();
        var lobby = new LoginModuleProxy(client);
        if (ticket != "")
            lobby.ProtoLoginTicketRequest(new());
        lobby.ProtoLoginRequest(new() { accName = account, ticket = ticket ?? client.Take<ProtoLoginTicketResponse>().ticket });
        Assert.Null(client.Find<ProtoLoginResponse>());
        Assert.True(client.IsClosed);
    }

    [Fact]
    public void TheNewestLoginOfAnAccountHolds()
    {
        var first = world.LogIn("edda", out _);
        world.LogIn("edda", out _);
        world.Step();
        Assert.Equal(1, first.Take<ProtoNoticeMessageResponse>().noticeType);
        world.Step();
        Assert.True(first.IsClosed);
    }

    [Fact]
    public void AnAccountStaysWithTheGameThatFirstPlayedIt()
    {
        using LoginKey host = LoginKey.Make(), ben = LoginKey.Make();
        world.Server.HostKey = host.PublicHalf;
        Assert.Equal([true, true, true], [Opens("Edda", host), Opens("Ben", ben), Opens("BEN", ben)]);
        Assert.Equal([false, false, false], [Opens("edda", ben), Opens("Ben", host), Opens("Ben", null)]);
        Assert.False(Opens("Ben", host, ben.PublicHalf));

        // Ben runs the server from a copy of its saves: his own account is still his, and he has become the host.
        world.Server.HostKey = ben.PublicHalf;
        Assert.Equal([true, true, false], [Opens("Ben", ben), Opens("Edda", ben), Opens("Edda", host)]);

        // The host's saves were copied into a new folder, and Ben has lost his.
        using LoginKey next = LoginKey.Make(), newBen = LoginKey.Make();
        world.Restart();
        world.Server.HostKey = next.PublicHalf;
        Assert.Equal([true, false], [Opens("Edda", next), Opens("Ben", newBen)]);
        world.Server.FreeAccount = "ben";
        Assert.Equal([true, false, true], [Opens("Ben", newBen), Opens("Ben", ben), Opens("Ben", newBen)]);
    }

    [Theory]
    [InlineData("Edda", 1, true)]
    [InlineData("", 1, false)]
    [InlineData("Bartholomew", 1, false)]
    [InlineData("Pike", 1, false)]
    [InlineData("Łódź", 1, true)]
    [InlineData("אדה", 1, false)]
    [InlineData("\u3164\u2800", 1, false)]
    [InlineData("Edda", 2, false)]
    public void RolesNeedANameOfTheirOwnAndAKindToBeginWith(string name, int kind, bool works)
    {
        world.Create("pike", "Pike", out _);
        var client = world.LogIn("edda", out var answer);
        Assert.Empty(answer.players);
        new LoginModuleProxy(client).ProtoCreatePlayerRequest(new() { roleId = kind, name = name });
        Assert.Equal(works, client.Find<ProtoCreatePlayerResponse>() is not null);
        Assert.Equal(works, client.Find<ProtoNoticeMessageResponse>() is null);
    }

    [Fact]
    public void AnAccountOpensAlsoByTheNameOfItsPlayer()
    {
        using LoginKey edda = LoginKey.Make(), ben = LoginKey.Make(), pike = LoginKey.Make();
        Assert.True(Creates(Knock("edda", edda), "Wilma"));
        var answer = Knock("wilma", edda).Take<ProtoLoginResponse>();
        Assert.Equal(("edda", "Wilma"), (answer.accName, answer.players[0].playerName));

        // It doesn't for a newcomer who would like to be called so, even if that name is freed for him.
        world.Server.FreeAccount = "Wilma";
        Assert.False(Opens("Wilma", ben));

        // Nor may anybody else be called like an account, also one without a player yet.
        var owner = Knock("Ben", ben);
        var other = Knock("Pike", pike);
        Assert.Equal([false, false, true], [Creates(other, "Edda"), Creates(other, "Ben"), Creates(owner, "Ben")]);

        static bool Creates(TestClient client, string name)
        {
            new LoginModuleProxy(client).ProtoCreatePlayerRequest(new() { roleId = 1, name = name });
            return client.Find<ProtoCreatePlayerResponse>() is not null;
        }
    }

    [Fact]
    public void EveryLetterThatANameMayHoldHasAShape()
    {
        var fonts = new[] { "RobotoCondensed-Regular.ttf", "DroidSansFallbackFull.ttf" }.Select(FontFace.BuiltIn).ToArray();
        var allowed = Enumerable.Range(0, 0xD800).Select(value => new Rune(value)).Where(Letters.CanBeDrawn).ToArray();
        Assert.InRange(allowed.Length, 20_000, 40_000);
        Assert.DoesNotContain(
            allowed,
            letter => !Array.Exists(fonts, font => font.Find(letter.Value) is { Glyph: > 0 } shape && font.Box(shape.Glyph, 20, 0).Width > 0));
    }

    [Fact]
    public void NobodyEntersWithTheRoleOrThePassOfAnother()
    {
        world.Create("pike", "Pike", out var pike);
        var client = world.Create("edda", "Edda", out var edda);
        var lobby = new LoginModuleProxy(client);
        lobby.ProtoEnterGameRequest(new() { playerId = pike });
        Assert.Null(client.Find<ProtoEnterGameResponse>());

        lobby.ProtoEnterGameRequest(new() { playerId = edda });
        var pass = client.Take<ProtoEnterGameResponse>();
        foreach (var (player, token, enters) in ((long, long, bool)[])[(pike, pass.token, false), (edda, pass.token + 1, false),
            (edda, pass.token, true), (edda, pass.token, false)])
        {
            var map = new TestClient(world, pass.port);
            new NodeModuleProxy(map).ProtoEnterMapRequest(new() { playerId = player, token = token });
            Assert.Equal(enters, map.Find<ProtoEnterMapResponse>()?.player.playerId == edda);
            Assert.Equal(enters, !map.IsClosed);
        }
    }

    bool Opens(string account, LoginKey? key, string? shown = null) => Knock(account, key, shown).Find<ProtoLoginResponse>() is not null;

    TestClient Knock(string account, LoginKey? key, string? shown = null)
    {
        var client = world.Call();
        var lobby = new LoginModuleProxy(client);
        lobby.ProtoLoginTicketRequest(new());
        var ticket = client.Take<ProtoLoginTicketResponse>().ticket;
        lobby.ProtoLoginRequest(new()
        {
            accName = account,
            ticket = ticket,
            key = shown ?? key?.PublicHalf ?? "",
            signature = key?.Sign(ticket) ?? "",
        });
        return client;
    }

    [Fact]
    public void ABrokenFrameEndsOnlyItsOwnConnection()
    {
        var bad = world.Call();
        var good = world.Call();
        bad.SendRaw(0, 255, 255, 255, 255, 1);
        Assert.True(bad.IsClosed);
        Assert.Contains("negative length", Assert.Single(world.Errors));
        world.Errors.Clear();
        new LoginModuleProxy(good).ProtoLobbyPingRequest(new() { pingCode = 7 });
        Assert.Equal(7, good.Take<ProtoLobbyPingResponse>().pingCode);
    }
}
