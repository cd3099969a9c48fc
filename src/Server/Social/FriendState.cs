using System.Text.Json.Serialization;
using Game.ServerCore.pb;

namespace Server;

/// <summary>The people whom a player knows, by id.</summary>
[Saved("friends")]
public sealed class FriendState
{
    public List<long> Friends { get; set; } = [];

    /// <summary>Those who wait for the player's answer.</summary>
    public List<long> Applicants { get; set; } = [];

    /// <summary>The names of those who have become friends while the player was away.</summary>
    public List<string> NewFriends { get; set; } = [];

    /// <summary>The names of those who have visited while the player was away.</summary>
    public HashSet<string> Callers { get; set; } = [];

    /// <summary>What friends have left at the player's home while he was out, by their names.</summary>
    public Dictionary<string, List<ProtoInventoryItem>> Presents { get; set; } = [];

    /// <summary>What lies at the player's home for his guests, until somebody takes it or it sinks into the mud.</summary>
    public List<ProtoInventoryItem> LaidDown { get; set; } = [];

    /// <summary>The village has sent what the player needs to meet his friends.</summary>
    public bool IsEquipped { get; set; }

    /// <summary>The village has lent the player what finds the others who live in the valley.</summary>
    public bool HasMast { get; set; }

    /// <summary>The player has been told of the mast since he entered.</summary>
    [JsonIgnore]
    public bool KnowsOfMast { get; set; }

    /// <summary>The id of the last note on the player's board.</summary>
    public long LastNote { get; set; }
}
