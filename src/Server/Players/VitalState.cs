using System.Text.Json.Serialization;

namespace Server;

/// <summary>How a player is doing.</summary>
[Saved("vitals")]
public sealed class VitalState
{
    public int Health { get; set; }

    public int Hunger { get; set; }

    public int Thirst { get; set; }

    public int Mind { get; set; }

    public int Stamina { get; set; }

    public int Infection { get; set; }

    public int Pollution { get; set; }

    /// <summary>Seconds for which the player is still weak after a death.</summary>
    public int WeakTime { get; set; }

    /// <summary>How often stamina was bought on one day of the players' calendar.</summary>
    public int BreathBought { get; set; }

    public long BreathDay { get; set; }

    /// <summary>A developer has made himself proof against harm, until the server stops.</summary>
    [JsonIgnore]
    public bool IsUnhurt { get; set; }
}
