using System.Text;
using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class SavingTests : IDisposable
{
    readonly ServerWorld world = new();

    string File1 => Path.Combine(world.Folder, "100001.json");

    public void Dispose() => world.Dispose();

    [Fact]
    public void APowerCutAtAnyStepLeavesAllFilesOldOrAllNew()
    {
        var found = new List<string>();
        var isCut = true;
        for (var steps = 1; isCut; steps++)
        {
            var path = Path.Combine(world.Folder, $"cut{steps}");
            var folder = new SaveFolder(path);
            folder.Commit(Files("old"));
            var left = steps;
            folder.Stepped = () => ArgumentOutOfRangeException.ThrowIfZero(--left);
            isCut = Record.Exception(() => folder.Commit(Files("new"))) is not null;
            var again = new SaveFolder(path);
            found.Add(Assert.Single(
                Files("").Keys.Select(name => again.Read(name, Encoding.UTF8.GetString, (_, error) => throw error)).Distinct())!);
        }

        Assert.Equal(["old", "old", "new", "new", "new", "new", "new", "new"], found);

        static Dictionary<string, byte[]> Files(string text) =>
            new() { ["a"] = Encoding.UTF8.GetBytes(text), ["b"] = Encoding.UTF8.GetBytes(text) };
    }

    [Theory]
    [InlineData(1.0, false, 5)]
    [InlineData(0.01, true, 5)]
    [InlineData(0.01, false, 0)]
    public void ACrashCostsASecondAtMostAndNothingThatChangedHands(double seconds, bool changedHands, int kept)
    {
        world.Create("edda", "Edda", out var id);
        world.Step(1);
        world.Server.Players.Find(id)!.Get<Purse>().Copper = 5;
        world.Server.Get<Purse>().Copper = 5;
        if (changedHands)
            world.Server.SaveSoon();
        world.Step(seconds);
        world.Server.Kill();
        world.Restart();
        Assert.Equal((kept, kept), (world.Server.Players.Find(id)!.Get<Purse>().Copper, world.Server.Get<Purse>().Copper));
    }

    [Theory]
    [InlineData("\"role\"", "\"role")]
    [InlineData("\"Copper\":2", "\"Copper\":3")]
    [InlineData("\"version\":1", "\"version\":2")]
    public void ADamagedPlayerGoesOnFromTheSaveBeforeAndIsTold(string good, string bad)
    {
        world.Create("edda", "Edda", out var id);
        SaveTwice(id);
        File.Copy(File1, Path.Combine(world.Folder, "100001 copy.json"));
        File.WriteAllText(File1 + ".broken", "an earlier rescue");
        File.WriteAllText(File1, File.ReadAllText(File1).Replace(good, bad));
        world.Restart();
        Assert.Contains("100001.json.broken2", Assert.Single(world.Errors));
        world.Errors.Clear();
        Assert.Equal(1, Assert.Single(world.Server.Players.All).Get<Purse>().Copper);
        Assert.Equal("an earlier rescue", File.ReadAllText(File1 + ".broken"));

        var lobby = world.LogIn("edda", out _);
        new LoginModuleProxy(lobby).ProtoEnterGameRequest(new() { playerId = id });
        var logic = new TestClient(world, world.Server.Logic.Port);
        new NodeModuleProxy(logic).ProtoEnterMapRequest(new() { playerId = id, token = lobby.Take<ProtoEnterGameResponse>().token });
        logic.Take<ProtoEnterMapResponse>();
        world.Step(6);
        Assert.Equal("txt_server_save_restored", logic.Take<ProtoNoticeMessageResponse>().content);
    }

    [Fact]
    public void ASaveFromANewerVersionIsLeftAsItIs()
    {
        world.Create("edda", "Edda", out var id);
        SaveTwice(id);
        var newer = File.ReadAllText(File1).Replace("\"version\":1", "\"version\":2").Replace("\"Health\":100", "\"Health\":{}")
            .Replace("\"sum\":", "\"seal\":");
        File.WriteAllText(File1, newer);
        Assert.Throws<NewerSaveException>(world.Restart);
        Assert.Equal(newer, File.ReadAllText(File1));
        Assert.DoesNotContain(Directory.GetFiles(world.Folder), file => file.Contains("broken"));
    }

    /// <summary>Hours at which the machine's clock and then the server stand, start after start.</summary>
    [Theory]
    [InlineData("a year ahead, then right", new[] { 8760, 0, 5, 30.0 }, new[] { 8760, 8760, 8765, 8790.0 })]
    [InlineData("a year ahead, then two systems", new[] { 8760, 0, 2, 0, 2, 0, 2.0 }, new[] { 8760, 8760, 8762, 8762, 8762, 8762, 8762.0 })]
    [InlineData("two systems, two hours apart", new[] { 0, 2, 0, 0.5, 3, 1, 24, 26, 24.0 }, new[] { 0, 2, 2, 2.5, 3, 3, 24, 26, 26.0 })]
    [InlineData("years back at each start without a network", new[] { 0, -50000, 1, -50000, -49999, 3.0 }, new[] { 0, 0, 1, 1, 2, 3.0 })]
    public void TheServersTimeNeverGoesBackNorLeapsTwice(string clock, double[] machine, double[] server)
    {
        var noon = new DateTimeOffset(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);
        world.Create("edda", "Edda", out var id);
        foreach (var (shown, expected) in machine.Zip(server))
        {
            world.Server.SetClock(noon.AddHours(shown));
            var hours = (world.Server.Clock.Now - noon.ToUnixTimeMilliseconds()) / 3600000.0;
            Assert.True(Math.Abs(hours - expected) < 0.01, $"{clock}: the server stands at {hours} when the machine's clock shows {shown}");
            world.Server.Players.Find(id)!.Get<Purse>().Copper++;
            world.Step(1);
            world.Restart();
        }
    }

    [Fact]
    public void AfterTheMachinesSleepItIsLaterAlsoWhereItsClockWasPutBack()
    {
        var noon = new DateTimeOffset(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);
        world.Create("edda", "Edda", out var id);
        world.Server.SetClock(noon);
        world.Server.Players.Find(id)!.Get<Purse>().Copper++;
        world.Step(1);
        world.Restart();
        world.Server.SetClock(noon.AddHours(-3));
        var before = world.Server.Clock.Now;
        world.Server.CatchUp(noon.AddHours(-3).AddMinutes(20));
        Assert.InRange(world.Server.Clock.Now - before, 19 * 60_000, 21 * 60_000);
    }

    [Fact]
    public void TheIdOfALostPlayerIsNotGivenAgain()
    {
        world.Create("edda", "Edda", out var id);
        SaveTwice(id);
        File.WriteAllText(File1, "");
        File.WriteAllText(File1 + ".old", "");
        world.Restart();
        world.Errors.Clear();
        var client = world.LogIn("edda", out _);
        world.Step(6);
        Assert.Equal("txt_server_save_lost", client.Take<ProtoNoticeMessageResponse>().content);
        world.Restart();
        world.Create("edda", "Edda", out var next);
        Assert.Equal(id + 1, next);
    }

    [Fact]
    public void WhatCouldNotBeSavedIsSavedAsSoonAsItCanBe()
    {
        var obstacle = Directory.CreateDirectory(File1 + ".new");
        world.Create("edda", "Edda", out var id);
        world.Server.Players.Flush();
        world.Step(1);
        Assert.Contains("can't be saved", Assert.Single(world.Errors));
        world.Errors.Clear();
        world.Server.Players.Flush();
        obstacle.Delete();
        world.Step(1);
        world.Server.Kill();
        world.Errors.Clear();
        world.Restart();
        Assert.NotNull(world.Server.Players.Find(id));
    }

    [Fact]
    public void GmLinesAreRefusedUnlessTheServerIsOpenToThem()
    {
        var player = new TestPlayer(world, "Edda");
        foreach (var (isOpen, gold) in new[] { (false, 0), (true, 9) })
        {
            world.Server.Feature<GmLines>().IsOpen = isOpen;
            new LoginModuleProxy(player.Lobby).ProtoGmRequest(new() { param = "GOLD:9" });
            world.Step();
            Assert.Equal(gold, player.Player.Get<Purse>().Gold);
        }
    }

    void SaveTwice(long id)
    {
        foreach (var copper in new[] { 1, 2 })
        {
            world.Server.Players.Find(id)!.Get<Purse>().Copper = copper;
            world.Step(1);
            world.Server.Players.Flush();
        }

        world.Server.Kill();
    }
}
