using Game.ServerCore.pb;

namespace Server.Tests;

public sealed class PlayerFileTests : IDisposable
{
    readonly ServerWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void WhatAFeatureKeepsIsThereAfterARestart()
    {
        world.Create("edda", "Edda", out var id);
        var kept = world.Server.Players.Find(id)!.Get<Shelf>();
        kept.Slots.Add(4);
        kept.Items.Add(new ProtoInventoryItem { itemId = 1000, itemCount = 3, equipAttr = new() { durabilityCurrent = 5 } });
        kept.Rank = new RankMember { rankParams = { "a", "b" } };

        // The second run doesn't touch the shelf, and must not lose it. The third reads it as from an old version, without a sum.
        world.Restart();
        world.Restart();
        world.Server.Kill();
        var path = Path.Combine(world.Folder, $"{id}.json");
        File.WriteAllText(path, File.ReadAllText(path).Replace("\"sum\":", "\"none\":"));
        world.Restart();
        var found = world.Server.Players.Find(id)!;
        Assert.Equal(("edda", "Edda", 100), (found.Account, found.Get<RoleState>().Name, found.Get<VitalState>().Health));
        var shelf = found.Get<Shelf>();
        var item = Assert.Single(shelf.Items);
        Assert.Equal((1000, 3, 5), (item.itemId, item.itemCount, item.equipAttr!.durabilityCurrent));
        Assert.Equal(["a", "b"], shelf.Rank!.rankParams);
        Assert.Equal([1, 2, 3, 4], shelf.Slots);
    }

    [Theory]
    [InlineData("{ \"id\": 1")]
    [InlineData("[]")]
    [InlineData("{}")]
    [InlineData("""{ "id": 7, "account": "edda", "parts": { "vitals": [] } }""")]
    [InlineData("""{ "id": 7, "account": "edda", "parts": { "belongings": { "Pocket": null } } }""")]
    public void ABrokenFileIsSetAsideAndTheOthersAreRead(string content)
    {
        world.Create("edda", "Edda", out var id);
        var path = Path.Combine(world.Folder, "7.json");
        File.WriteAllText(path, content);
        world.Restart();
        Assert.Contains("7.json", Assert.Single(world.Errors));
        world.Errors.Clear();
        Assert.Equal([id], world.Server.Players.All.Select(player => player.Id));
        Assert.Equal(content, File.ReadAllText(path + ".broken"));
    }

    [Saved("shelf")]
    sealed class Shelf
    {
        public List<ProtoInventoryItem> Items { get; set; } = [];

        public RankMember? Rank { get; set; }

        public List<int> Slots { get; set; } = [1, 2, 3];
    }
}
