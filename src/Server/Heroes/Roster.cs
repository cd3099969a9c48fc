using Game.ServerCore.pb;

namespace Server;

/// <summary>The heroes of a player, and the letters that bring them.</summary>
[Saved("heroes")]
public sealed class Roster
{
    public List<Hero> Heroes { get; set; } = [];

    /// <summary>By item. They need no room and are never lost.</summary>
    public Dictionary<int, int> Letters { get; set; } = [];

    /// <summary>How many seconds he had played when he last came upon a letter among other things.</summary>
    public long LetterFound { get; set; }

    /// <summary>Places for errands, beyond those that everybody has.</summary>
    public int BoughtPlaces { get; set; }

    /// <summary>He has played since before places had a price, and keeps them all.</summary>
    public bool HasAllPlaces { get; set; } = true;

    /// <summary>Hurt heroes help themselves from the player's bags.</summary>
    public bool EatsAlone { get; set; }

    /// <summary>Since when the player has needed nobody at his side where he is, in the server's milliseconds.</summary>
    internal long CalmSince { get; set; }

    /// <summary>Those who go with the player.</summary>
    internal IEnumerable<Hero> Team => Heroes.Where(static hero => hero.State == HeroState.HERO_TEAM);

    public Hero? Find(long serial) => Heroes.Find(hero => hero.Serial == serial);
}
