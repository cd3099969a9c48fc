using CSV;
using Rules;
using Zell.GameData;

namespace Server;

/// <summary>Keeps the players whom the server plays, and lets other features act for them. They act only while a person plays.</summary>
public sealed class Neighbours : Feature
{
    /// <summary>How many lines each of them has.</summary>
    internal const int Lines = 20;

    readonly List<(long Time, Action Act)> planned = [];

    /// <summary>Those who have moved in, by id.</summary>
    public IEnumerable<Player> All => Neighbour.All.Select(neighbour => Server.Players.Find(neighbour.Id)).OfType<Player>();

    /// <summary>All but those who are away.</summary>
    public IEnumerable<Player> Online => All.Where(player => player.IsOnline);

    /// <summary>They have moved in, and a person plays.</summary>
    public bool AreAwake => Server.Players.Find(Neighbour.Maud) is not null && Server.Players.All.Any(player => player.IsPlaying);

    /// <summary>Makes those who are missing, gives everybody his home, and raises <see cref="NeighboursMovedIn"/>.</summary>
    public void MoveIn()
    {
        foreach (var neighbour in Neighbour.All)
        {
            var player = Server.Players.Find(neighbour.Id) ?? Make(neighbour);

            // An old save knows him by another name, and in other clothes.
            player.Get<RoleState>().Name = neighbour.Name;
            Dress(player, neighbour);
            if (neighbour.Home.Build(Server, player, neighbour))
                neighbour.Home.FillUp(Server, player);
        }

        Server.Raise(new NeighboursMovedIn());
    }

    /// <summary>Acts after a short while; a restart forgets it. The act must check again whatever it relies on.</summary>
    public void Later(double seconds, Action act) => planned.Add((Server.Clock.Now + (long)(seconds * Second), act));

    /// <summary>True once in so many seconds, first that long after the first question. Outlasts a restart.</summary>
    public bool IsDue(string timer, double seconds)
    {
        var timers = Server.Get<NeighbourTimers>().Started;
        if (timers.TryAdd(timer, Server.Clock.Now) || Server.Clock.Now < timers[timer] + seconds * Second)
            return false;

        timers[timer] = Server.Clock.Now;
        return true;
    }

    /// <summary>One of those who are online and fit, by chance.</summary>
    public Player? Any(Func<Player, bool> fits) =>
        Online.Where(fits).ToList() is { Count: > 0 } found ? found[Server.Dice.Next(found.Count)] : null;

    /// <summary>What a neighbour has to say; after the last line the first comes again.</summary>
    public string Line(Player neighbour, int number) => Server.Text($"txt_neighbour_{neighbour.Id}_{number % Lines}");

    protected internal override void OnNewDay()
    {
        foreach (var player in All)
            Neighbour.Find(player.Id)!.Home.FillUp(Server, player);
    }

    protected internal override void OnSecond()
    {
        if (planned.Count == 0 || !AreAwake)
            return;

        while (planned.FindIndex(plan => plan.Time <= Server.Clock.Now) is >= 0 and var index)
        {
            var act = planned[index].Act;
            planned.RemoveAt(index);
            act();
        }
    }

    protected override void Listen() => OnWord("neighbours", (_, _) => MoveIn());

    Player Make(Neighbour neighbour)
    {
        var tables = Server.Tables;
        var player = Server.Players.Create(neighbour.Id, "");
        var role = player.Get<RoleState>();
        role.Name = neighbour.Name;
        role.Type = neighbour.Role;
        role.Country = neighbour.Shore;
        var likeness = Likeness.Of(tables, neighbour.Id, role.Type);
        role.HairStyle = likeness.HairStyle;
        role.HairColor = likeness.HairColor;
        role.BodyColor = likeness.BodyColor;
        Server.Create(player);
        role.Level = neighbour.Level;
        return player;
    }

    /// <summary>With his weapon and the best clothes that his level can make. No helmet hides his face: who fights beside him has to know him.</summary>
    void Dress(Player player, Neighbour neighbour)
    {
        var clothes = Server.Tables.CSVDrawing.Where(row => row.iStudyRoleLevel <= neighbour.Level && row.iItemID != KnownIds.ItemAll.DivingHelmet)
            .OrderBy(row => row.iStudyRoleLevel)
            .Select(row => Server.Tables.Equipment(row.iItemID)).OfType<CSVEquipment>().Select(row => (row.iEquipPos, row.iEquipID));
        var pocket = new Bags(Server, player).Pocket;
        foreach (var (place, itemId) in clothes.Append((WornAt.Weapon, neighbour.Weapon)))
        {
            if (pocket.Add(itemId, 1) > 0)
                continue;

            player.Get<Belongings>().Worn[place] = pocket.Items[^1];
            pocket.Remove(pocket.Items[^1]);
        }
    }
}

/// <summary>All neighbours are there. Raised at each start, also when none was missing.</summary>
public sealed record NeighboursMovedIn;

/// <summary>When each of the neighbours' recurring doings last came due, in the server's milliseconds.</summary>
[Saved("neighbourTimers")]
public sealed class NeighbourTimers
{
    public Dictionary<string, long> Started { get; set; } = [];
}
