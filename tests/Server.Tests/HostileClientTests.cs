using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class HostileClientTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData("\u200b")]
    [InlineData("A1\u200b")]
    [InlineData("a1")]
    [InlineData("Al Fox")]
    public void ANameMustBeSeenAndBeNobodyElses(string name)
    {
        world.Create("first", "A1", out _);
        var client = world.LogIn("second", out _);
        new LoginModuleProxy(client).ProtoCreatePlayerRequest(new() { roleId = 1, name = name });
        Assert.StartsWith("txt_server_name_", client.Take<ProtoNoticeMessageResponse>().content);
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(9, true)]
    public void LooksThatDontExistAreReplacedAndAnAccountIsTheSameInAnyCase(int chosen, bool isKept)
    {
        var client = world.LogIn("Edda", out _);
        new LoginModuleProxy(client)
            .ProtoCreatePlayerRequest(new() { roleId = 1, name = "Edda", playerHairColorId = int.MaxValue, contry = chosen });
        world.LogIn(" edda ", out var again);
        var role = Assert.Single(again.players);
        Assert.Equal((world.Tables.CSVHairColor[0].iHairColorID, isKept ? chosen : world.Tables.CSVGlobalMap[0].iNationID),
            (role.playerHairColorId, role.contry));
    }

    [Fact]
    public void ARequestWithoutARequiredFieldClosesItsLink()
    {
        var client = world.LogIn("edda", out _);
        client.Send((int)PBCMD.CMDProtoCreatePlayerRequest, new MemoryStream());
        Assert.True(client.IsClosed);
        Assert.Contains("lacks name", Assert.Single(world.Errors));
        world.Errors.Clear();
    }

    [Fact]
    public void WhoNeverLogsInOrNeverReadsIsHungUpOn()
    {
        var silent = world.Call();
        var deaf = new TestPlayer(world, "Edda");
        world.Step(31);
        Assert.True(silent.IsClosed);
        Assert.True(deaf.Player.IsPlaying);

        world.Wires.Portion = 0;
        for (var i = 0; i <= 20_000; i++)
            deaf.Player.Tell("news");
        world.Step();
        Assert.False(deaf.Player.IsPlaying);
    }

    [Fact]
    public void WhatNoFrameCanHoldIsNeitherKeptNorSent()
    {
        var player = new TestPlayer(world, "Edda");
        player.Do.ProtoCommitGuideInfoRequest(new() { info = new() { etcJson = new string('x', 200_000) } });
        Assert.False(player.Player.Get<StoryState>().Guide?.etcJson.Length > 1000);

        player.Player.Tell(new string('x', 300_000));
        Assert.Contains("too large", Assert.Single(world.Errors));
        world.Errors.Clear();
        Assert.False(player.Map.IsClosed);
    }
}
