using System.Text.Json.Serialization;
using Game.ServerCore.pb;

namespace Server;

/// <summary>One thing on a map, as a player's visits have left it.</summary>
public sealed class FieldUnit
{
    /// <summary>What the client is told about it.</summary>
    public ProtoMapResource Resource { get; set; } = new();

    /// <summary>When it is again as it was at first, or a drop is gone, in the server's milliseconds; else 0.</summary>
    public long ReturnTime { get; set; }

    /// <summary>A monster that an event of the map brought.</summary>
    public bool IsBrought { get; set; }

    /// <summary>When somebody has last struck it during this visit, in the player's seconds of play; else null.</summary>
    [JsonIgnore]
    public long? StruckTime { get; set; }

    /// <summary>Who has struck it during this visit.</summary>
    [JsonIgnore]
    public IReadOnlyList<Player> Strikers { get; set; } = [];

    /// <summary>The health to which it gets its breath back while the player leaves it alone; null as long as it never has.</summary>
    [JsonIgnore]
    public int? Refreshed { get; set; }

    /// <summary>When the player has last read that it does so, in his seconds of play; null for never.</summary>
    [JsonIgnore]
    public long? RestTold { get; set; }
}
