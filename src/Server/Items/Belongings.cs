using Game.ServerCore.pb;

namespace Server;

/// <summary>What a player carries and wears.</summary>
[Saved("belongings")]
public sealed class Belongings
{
    public List<ProtoInventoryItem> Pocket { get; set; } = [];

    public List<ProtoInventoryItem> ExtraBag { get; set; } = [];

    /// <summary>What lies ready on the belt: one stack or none.</summary>
    public List<ProtoInventoryItem> Belt { get; set; } = [];

    /// <summary>What the player has used the last of on his belt. The next that he gets hangs there again. 0 for nothing.</summary>
    public int MissedOnBelt { get; set; }

    /// <summary>All other things that are worn, by the place of the body.</summary>
    public Dictionary<int, ProtoInventoryItem> Worn { get; set; } = [];

    public long LastSerial { get; set; }

    public long NewSerial() => ++LastSerial;
}
