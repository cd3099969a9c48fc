using Game.ServerCore.pb;

namespace Server;

/// <summary>A box that fills up by itself.</summary>
public sealed class SupplyBox
{
    public int Id { get; set; }

    /// <summary>When it can be opened for nothing, in the server's milliseconds.</summary>
    public long ReadyTime { get; set; }

    public List<ProtoBaseItem> Items { get; set; } = [];

    /// <summary>What was drawn from its items; below 0 while it is closed.</summary>
    public int Picked { get; set; } = -1;
}
