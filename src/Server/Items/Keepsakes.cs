using CSV;
using Rules;
using Zell.Character;
using Zell.GameData;

namespace Server;

/// <summary>Tells a player what there is to know of a thing that nobody can make, when he has it for the first time.</summary>
sealed class Keepsakes : Feature
{
    protected internal override void OnSecond()
    {
        foreach (var player in Server.Players.All)
        {
            if (player.IsPlaying)
                LookThrough(player);
        }
    }

    /// <summary>Whether a player has had something of which there is only one.</summary>
    public static bool IsTaken(TableSet tables, Player player, int itemId) =>
        StoryItems.Contains(tables.Item(itemId)) && player.Get<KnownKeepsakes>().Kinds.Contains(itemId);

    /// <summary>Tells him of what is new in his bags, and takes the papers out that he has read.</summary>
    public void LookThrough(Player player)
    {
        var own = player.Get<Belongings>();
        List<int> found = [];
        foreach (var item in own.Worn.Values.Concat(own.Pocket).Concat(own.ExtraBag))
        {
            if (Server.Tables.Item(item.itemId) is not { } row || !IsKeepsake(row) || !player.Get<KnownKeepsakes>().Kinds.Add(row.iItemID))
                continue;

            found.Add(row.iItemID);
            Server.Feature<Remarks>().Say(player, "txt_server_keepsake", [row.sItemName, row.sDesc]);
        }

        if (found.Count > 0)
            TakeRead(player);
    }

    /// <summary>
    /// Some papers lead from one to the next. Whoever has found that needs no room any more for the one before it, but keeps what leads to something
    /// that he has passed over.
    /// </summary>
    void TakeRead(Player player)
    {
        var papers = Server.Tables.ListOf("Papers").Select(Numbers.IntOrZero).ToList();
        var known = player.Get<KnownKeepsakes>().Kinds;
        var bags = new Bags(Server, player);
        foreach (var (read, next) in papers.Zip(papers.Skip(1)))
        {
            if (known.Contains(next) && bags.CountOf(read) > 0)
                bags.Take(read, bags.CountOf(read));
        }

        bags.Tell();
    }

    /// <summary>Of weapons others tell.</summary>
    bool IsKeepsake(CSVItemAll row) => StoryItems.Contains(row)
        || ((ItemTypes)row.iItemType == ItemTypes.Equip && Server.MakingLevels.Of(row.iItemID) == MakingLevels.Never);
}

/// <summary>The things that nobody can make and that a player has had.</summary>
[Saved("keepsakes")]
public sealed class KnownKeepsakes
{
    public HashSet<int> Kinds { get; set; } = [];
}
