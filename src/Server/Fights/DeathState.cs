using Game.ServerCore.pb;

namespace Server;

/// <summary>Whether somebody is dead, and what he had on him.</summary>
[Saved("death")]
public sealed class DeathState
{
    public bool IsDead { get; set; }

    /// <summary>The second of play in which this life began.</summary>
    public long LifeBegan { get; set; }

    /// <summary>The seconds of play that the last life lasted.</summary>
    public int Lasted { get; set; }

    /// <summary>A dog brings everything home, so nothing is lost.</summary>
    public bool IsFetched { get; set; }

    /// <summary>What a raider has left to the owner; he keeps the rest. Null after any other death.</summary>
    public List<ProtoBaseItem>? Forfeit { get; set; }

    public List<ProtoInventoryItem> Lost { get; set; } = [];

    /// <summary>What the player is told that he has lost. It may lie on a shared map already.</summary>
    public List<ProtoBaseItem> LeftBehind { get; set; } = [];

    /// <summary>What was worn of it, by item.</summary>
    public List<int> Clothes { get; set; } = [];

    /// <summary>The item that lay on the belt, until the player has it back; 0 for none.</summary>
    public int Supply { get; set; }
}
