using Game.ServerCore.pb;

namespace Server;

/// <summary>A kind of box that waits in the store.</summary>
public sealed class SupplyBox
{
    public int Id { get; set; }

    /// <summary>When it can be opened for nothing, in the server's milliseconds.</summary>
    public long ReadyTime { get; set; }

    /// <summary>How many the player has brought in, of a kind that doesn't come by itself.</summary>
    public int Brought { get; set; }

    public List<ProtoBaseItem> Items { get; set; } = [];

    /// <summary>What was drawn from its items; below 0 while it is closed.</summary>
    public int Picked { get; set; } = -1;
}
