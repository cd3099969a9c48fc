using Game.ServerCore.pb;

namespace Server;

/// <summary>How a player has fared with the lucky draw.</summary>
[Saved("draw")]
public sealed class DrawState
{
    /// <summary>The draws of today.</summary>
    public int Today { get; set; }

    public int Luck { get; set; }

    /// <summary>The prize that he drew last.</summary>
    public int Last { get; set; }
}

/// <summary>What everybody has drawn of late, the newest last.</summary>
[Saved("drawLog")]
public sealed class DrawLog
{
    public List<PBLuckDrawLog> Lines { get; set; } = [];
}
