using Game.ServerCore.pb;

namespace Server;

/// <summary>How a player has fared with the lucky draw.</summary>
[Saved("draw")]
public sealed class DrawState
{
    /// <summary>The day of the last draw, and the draws of that day.</summary>
    public long Day { get; set; }

    public int Today { get; set; }

    public int Luck { get; set; }

    public int Draws { get; set; }

    /// <summary>The rewards for many draws that are taken.</summary>
    public List<int> Taken { get; set; } = [];

    public List<PBLuckDrawLog> Log { get; set; } = [];
}
