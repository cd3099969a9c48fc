using System.Collections.Immutable;
using System.Globalization;

namespace Server;

/// <summary>What the content says of a player whom the server plays.</summary>
public sealed class Neighbour
{
    public const long Maud = 99001;
    public const long Wilf = 99002;
    public const long Dot = 99003;
    public const long Stan = 99005;
    public const long Reg = 99007;
    public const long Bea = 99008;
    public const long Otto = 99009;
    public const long Gil = 99012;

    public static readonly ImmutableArray<Neighbour> All = [.. Read("people").Select(row => new Neighbour(row))];

    Neighbour(string[] row)
    {
        Id = Number(row[0]);
        Name = row[1];
        Role = Number(row[2]);
        Level = Number(row[3]);
        Shore = Number(row[4]);
        Clan = row[5];
        Rank = Number(row[6]);
        Weapon = Number(row[8]);
        Furniture = Number(row[9]);
        DaysAway = Number(row[10]);
        var home = Read("homes").First(home => home[0] == row[7]);
        Home = new NeighbourHome(Number(home[1]), Number(home[2]), home[3], home[4], home[5], row[11], row[12]);
    }

    public long Id { get; }

    public string Name { get; }

    public int Role { get; }

    public int Level { get; }

    public int Shore { get; }

    /// <summary>The name of the clan in which he begins; empty for none.</summary>
    public string Clan { get; }

    /// <summary>1 leader, 2 vice, 3 member.</summary>
    public int Rank { get; }

    public NeighbourHome Home { get; }

    public int Weapon { get; }

    /// <summary>How many pieces stand in the home.</summary>
    public int Furniture { get; }

    /// <summary>Always last seen so long ago; 0 for who is always in.</summary>
    public int DaysAway { get; }

    public static Neighbour? Find(long id)
    {
        foreach (var neighbour in All)
        {
            if (neighbour.Id == id)
                return neighbour;
        }
        return null;
    }

    static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    static IEnumerable<string[]> Read(string file)
    {
        using var reader = new StreamReader(typeof(Neighbour).Assembly.GetManifestResourceStream($"neighbours/{file}")!);
        return reader.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Where(line => line[0] != '#').Select(line => line.Split('|', StringSplitOptions.TrimEntries));
    }
}
