namespace Zell.GameData;

/// <summary>A page of news for a player: his new level, or what it brings.</summary>
/// <param name="Level">His new level.</param>
/// <param name="Gains">What it brings; nothing on the page of the level itself.</param>
/// <param name="Rise">How many levels he has gained at once.</param>
/// <param name="Foe">Who has fallen, for a page that tells of that and of no level; else 0.</param>
/// <param name="IsEntrance">He has not fallen: the player has just come before him.</param>
/// <param name="Heading">The key of what a page is headed that tells of neither.</param>
/// <param name="Lines">The key of what stands below, of which one sentence is told.</param>
/// <param name="Chapter">Which chapter of the diary is done, for a page that tells of that; else 0.</param>
/// <param name="Until">When it is no news any more.</param>
public sealed record LevelPage(
    int Level, LevelGain[] Gains, int Rise = 1, int Foe = 0, bool IsEntrance = false, string Heading = "", string Lines = "",
    int Chapter = 0, double Until = double.PositiveInfinity)
{
    /// <summary>Seconds for which the player has seen it, however often he was interrupted.</summary>
    public double Seen { get; set; }
}

/// <summary>Something that a level brings, as it is shown.</summary>
/// <param name="Name">What it is called.</param>
/// <param name="Icon">Its picture.</param>
/// <param name="Blueprint">The blueprint's id; 0 for anything else.</param>
public sealed record LevelGain(string Name, string Icon, int Blueprint = 0);
