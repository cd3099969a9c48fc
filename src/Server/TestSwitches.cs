using Game.ServerCore.pb;
using Zell.Network;

namespace Server;

/// <summary>Lets tests make the server slow, deaf, full or unreliable.</summary>
public sealed class TestSwitches
{
    readonly HashSet<int> refused = [];
    readonly HashSet<int> dropped = [];

    /// <summary>Seconds by which everything that the server sends is late.</summary>
    public double Delay { get; set; }

    /// <summary>How many others are before a player in the login queue.</summary>
    public int QueueAhead { get; set; }

    public bool IsFull { get; set; }

    /// <summary>New roles begin at home, with the guide behind them.</summary>
    public bool SkipsGuide { get; set; }

    /// <summary>No timed gift starts, so that none pops up in a test about something else.</summary>
    public bool HoldsGiftsBack { get; set; }

    /// <summary>Leaves requests of one kind without an answer.</summary>
    public void Refuse<T>(bool refuses = true) where T : ProtoMessage, new()
    {
        if (refuses)
            refused.Add(IdOf<T>());
        else
            refused.Remove(IdOf<T>());
    }

    /// <summary>Hangs up once: when the request comes, or as soon as the answer is sent.</summary>
    public void DropAt<T>() where T : ProtoMessage, new() => dropped.Add(IdOf<T>());

    internal bool Refuses(int id) => refused.Contains(id);

    internal bool Drops(int id) => dropped.Remove(id);

    static int IdOf<T>() where T : ProtoMessage, new() => MessageCatalog.IdOf(new T());
}
