using System.Text.Json.Serialization;

namespace Server;

/// <summary>How a player is doing.</summary>
[Saved("vitals")]
public sealed class VitalState
{
    public int Health { get; set; }

    /// <summary>The health that dressings still give back.</summary>
    public int Mending { get; set; }

    /// <summary>How much of it comes back each second.</summary>
    public int MendingPace { get; set; }

    /// <summary>Seconds until they go on after a blow.</summary>
    [JsonIgnore]
    public int HeldUp { get; set; }

    /// <summary>The health that the player has, or will have once his dressings have done their work.</summary>
    [JsonIgnore]
    public int HealthInSight => Health + Mending;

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
