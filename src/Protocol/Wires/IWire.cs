namespace Zell.Network;

/// <summary>A connection that carries bytes both ways. No call waits: its owner asks anew in every frame.</summary>
public interface IWire : IDisposable
{
    WireState State { get; }

    /// <summary>Why the wire failed.</summary>
    int Error { get; }

    /// <summary>Takes what has come, and answers 0 when there is nothing.</summary>
    int Read(Span<byte> into);

    /// <summary>Answers how many of the bytes it took.</summary>
    int Write(ReadOnlySpan<byte> bytes);
}
