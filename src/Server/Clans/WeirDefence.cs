using System.Collections.Immutable;
using System.Numerics;
using CSV;
using Game.ServerCore.pb;
using Zell.Character;

namespace Server;

/// <summary>One defence of a clan's four buildings against five waves, on the clan's own copy of the map.</summary>
public sealed class WeirDefence
{
    const int Duration = 15 * 60 * Second;
    const int Breather = 20 * Second;

    /// <summary>So long before a wave comes the defenders learn from which side.</summary>
    const int Notice = 12 * Second;

    /// <summary>Metres from the middle of a building to its walls, and around the place at which a wave comes in.</summary>
    const float Walls = 3.3f;
    const float Scatter = 4;

    /// <summary>The level from which on anybody comes. Below it there are fewer and milder ones, though never fewer than some.</summary>
    const int Grown = 9, Some = 5;

    static readonly ImmutableArray<int> waves = [8, 10, 12, 14, 16];

    /// <summary>The weakest first: each wave reaches further into them.</summary>
    static readonly ImmutableArray<int> kinds = [101, 102, 103, 104, 105, 106, 107, 109, 110];

    /// <summary>
    /// Where the waves come in by turns, and the words that tell so. A player who meets one there mustn't stand at the edge of the map.
    /// </summary>
    static readonly ImmutableArray<(Vector3 Place, string News)> approaches =
    [
        (new(-7, 0, -15), "txt_server_clan_from_south"),
        (new(-17, 0, 31), "txt_server_clan_from_north"),
        (new(-32.5f, 0, 5), "txt_server_clan_from_west"),
    ];

    /// <summary>The middle between the buildings.</summary>
    static readonly Vector3 yard = new(-14, 0, 4);

    readonly LocalServer server;
    readonly Dictionary<int, (int Left, int Full)> health = [];

    /// <summary>When the next wave comes; 0 while one is there.</summary>
    long waveTime;

    /// <summary>The level of the strongest defender. Whoever has left for a moment comes back to people whom he can stand.</summary>
    int level = Grown;
    int toldPlayers;
    int toldWave;

    internal WeirDefence(LocalServer server, Clan clan, SharedMap map, IEnumerable<CSVClanBuilding> buildings)
    {
        this.server = server;
        Clan = clan;
        Map = map;
        waveTime = map.OpenTime + Breather;
        foreach (var row in buildings)
        {
            var function = row.iFuncID;
            var place = ConfigText.ToV2(row.sActivityCfg);
            health[function] = (row.iHP * clan.Buildings[function].Intact / ClanBuilding.Whole, row.iHP);
            map.Monsters.Targets.Add(new SharedTarget(Walls, () => health[function].Left > 0, damage => Hurt(function, damage))
            {
                Place = new Vector3(place.X, 0, place.Y),
            });
        }
    }

    public Clan Clan { get; }

    public SharedMap Map { get; }

    public int MinutesLeft => (int)((Map.OpenTime + Duration - Now) / (60 * Second)) + 1;

    /// <summary>The one that is there or comes next, counted from 1.</summary>
    public int Wave { get; private set; } = 1;

    /// <summary>When it was won or lost; 0 while it lasts.</summary>
    public long EndTime { get; private set; }

    public bool IsWon => Wave > waves.Length;

    /// <summary>What each defender has dealt.</summary>
    internal Dictionary<Player, int> Damage { get; } = [];

    long Now => server.Clock.Now;

    (Vector3 Place, string News) Approach => approaches[(Wave - 1) % approaches.Length];

    /// <summary>In percent; 0 only for a building that has fallen.</summary>
    public int IntactOf(int function) => (health[function].Left * ClanBuilding.Whole + health[function].Full - 1) / health[function].Full;

    /// <summary>Who has done how much of it, those who did most first.</summary>
    internal string DescribeShares()
    {
        const int Named = 4;
        var all = Math.Max(1, Damage.Values.Sum());
        var counted = 0L;
        return string.Join(", ", Damage.OrderByDescending(static done => done.Value).Take(Named).Select(Describe));

        // Each has what is left of the whole percents up to him, so that together they make a hundred.
        string Describe(KeyValuePair<Player, int> done)
        {
            var before = 100 * counted / all;
            counted += done.Value;
            return $"{done.Key.Name} {100 * counted / all - before}%";
        }
    }

    /// <summary>Lets a second pass. Answers true when the defence has ended with it.</summary>
    internal bool Step()
    {
        level = Map.People.Select(static person => person.Player.Get<RoleState>().Level).DefaultIfEmpty(level).Max();
        if (toldWave < Wave && waveTime != 0 && waveTime <= Now + Notice && !IsWon)
        {
            toldWave = Wave;
            Tell($"{Approach.News}_soon");
            Map.Muster = Vector3.Lerp(Approach.Place, yard, 0.5f);
        }

        if (waveTime != 0 && waveTime <= Now)
        {
            SendWave();
        }
        else if (waveTime == 0 && IntactOf(ClanBuilding.CommandPost) > 0 && !Map.Monsters.All.Any(monster => monster.IsUp))
        {
            Wave = Wave + 1;
            waveTime = Now + Breather;
            Report();
            foreach (var person in Map.People.Where(person => !person.Player.IsNeighbour).ToList())
            {
                server.Raise(new WeirWaveHeld(person.Player));
                if (Wave == 2 && !IsWon)
                    person.Player.Remark(server.Owns(person.Player, BuildingFunction.Postbox) ? "txt_server_clan_spoils" : "txt_server_clan_spoils_wait");
            }
        }

        if (IsWon || IntactOf(ClanBuilding.CommandPost) == 0 || Now >= Map.OpenTime + Duration)
            EndTime = Now;
        if (toldPlayers != Map.Players.Count)
            Report();
        return EndTime != 0;
    }

    /// <param name="until">What the clock on the screen runs to, if not to the end of the fifteen minutes.</param>
    internal void Report(long? until = null)
    {
        toldPlayers = Map.Players.Count;
        var news =
            new S2CMapGentesInfo
            {
                overTime = until ?? Map.OpenTime + Duration,
                wave = Wave,
                maxWave = waves.Length,
                roleNum = toldPlayers
            };
        news.buildings.AddRange(
            health.Keys.Select(function => new ProtoGnetesBuildingInfo { funcId = function, complete = IntactOf(function) }));
        Map.Tell(news);
    }

    void Hurt(int function, int damage)
    {
        if (EndTime != 0)
            return;

        var before = IntactOf(function);
        var (left, full) = health[function];
        health[function] = (Math.Max(0, left - damage), full);
        if (IntactOf(function) == before)
            return;

        Clan.Buildings[function].IntactInDefence = IntactOf(function);
        Report();
    }

    void Tell(string news)
    {
        foreach (var person in Map.People)
            person.Player.Remark(news);
    }

    void SendWave()
    {
        waveTime = 0;
        Map.Muster = null;
        var dice = server.Dice;
        var (from, news) = Approach;
        Tell(news);
        var reach = level < Grown ? 1 + level / 2 : kinds.Length;
        for (var left = waves[Wave - 1] * (Math.Min(level, Grown) + Some) / (Grown + Some); left > 0; left--)
        {
            var place = from + new Vector3(dice.NextSingle() * 2 - 1, 0, dice.NextSingle() * 2 - 1) * Scatter;
            var kind = kinds[dice.Next(Math.Min(reach, 2 * Wave))];
            Map.Monsters.Spawn(kind, Map.Ground.IsFree(place) && Map.Ground.IsClear(from, place) ? place : from);
        }
    }
}
