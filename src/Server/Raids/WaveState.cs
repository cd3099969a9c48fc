using Game.ServerCore.pb;

namespace Server;

/// <summary>When the late next come for a player's home, and those who are on their way or there.</summary>
[Saved("waves")]
public sealed class WaveState
{
    /// <summary>In the server's milliseconds; 0 until the home has been noticed.</summary>
    public long NextTime { get; set; }

    /// <summary>Until then, in the server's milliseconds, who comes carries little: they have been here a short while ago.</summary>
    public long PoorUntil { get; set; }

    /// <summary>Those who are there carry little.</summary>
    public bool IsPoor { get; set; }

    /// <summary>None has ever been at the home, so the player doesn't know yet what they do there.</summary>
    public bool IsFirst { get; set; }

    /// <summary>How many times they have been there.</summary>
    public int Nights { get; set; }

    /// <summary>The kinds of the great who don't come next, since the player has beaten them elsewhere.</summary>
    public List<int> Absent { get; set; } = [];

    /// <summary>The comfort from which on such a wave comes as the warmest that has set out yet.</summary>
    public int WarmestYet { get; set; }

    /// <summary>The home has grown warm enough for more of them than ever, and their host has been promised them for this night.</summary>
    public bool IsPromised { get; set; }

    /// <summary>When it has grown dark on one of the player's days, in the server's milliseconds; 0 until his client has told.</summary>
    public long Nightfall { get; set; }

    /// <summary>Seconds by which the player's sun is ahead of his device's clock. His client tells it, and hears it when he comes back.</summary>
    public int SunAhead { get; set; }

    /// <summary>The last nightfall after which nothing was left to wait for, in the server's milliseconds.</summary>
    public long QuietSince { get; set; }

    /// <summary>When it grew dark before the last night that seemed to be over, in the server's milliseconds.</summary>
    public long LastQuietNight { get; set; }

    /// <summary>When somebody by himself comes in it, in the server's milliseconds; 0 once he was there.</summary>
    public long StragglerTime { get; set; }

    /// <summary>When the player has been told that the next will set out, in the server's milliseconds; 0 as long as he needn't know.</summary>
    public long Foretold { get; set; }

    /// <summary>From which of the places where such a wave can begin the next will come.</summary>
    public int NextStart { get; set; }

    /// <summary>Null between waves. The very first wait here for the night before they set out.</summary>
    public ProtoZombieWaveState? Wave { get; set; }

    /// <summary>The player has been told that the next wave waits until a visit is over.</summary>
    public bool IsPutOff { get; set; }

    /// <summary>When those set out whom a visit has put off, or would have, in the server's milliseconds; 0 for nobody.</summary>
    public long TurnedBack { get; set; }

    /// <summary>The friends of their host have heard that they are on their way to him.</summary>
    public bool HaveFriendsHeard { get; set; }

    /// <summary>The names of the friends who have been turned away because of this wave.</summary>
    public HashSet<string> TurnedAway { get; set; } = [];

    /// <summary>The hit points that buildings have lost to the late, by serial, until somebody mends them.</summary>
    public Dictionary<long, int> Damage { get; set; } = [];

    /// <summary>The kinds of the buildings that this wave has beaten and nobody has mended, by serial.</summary>
    public Dictionary<long, int> Beaten { get; set; } = [];

    /// <summary>The kinds of the buildings that it has destroyed, one for each.</summary>
    public List<int> Destroyed { get; set; } = [];

    /// <summary>What was left of them and went into the player's bags, of which he hears once it is over.</summary>
    public List<ProtoBaseItem> Saved { get; set; } = [];
}
