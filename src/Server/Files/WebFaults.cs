namespace Server.Files;

/// <summary>Makes answers fail on purpose, by a part of their path.</summary>
public sealed class WebFaults
{
    readonly Lock gate = new();
    readonly List<(string Path, WebFault Fault, TimeSpan Delay)> faults = [];

    /// <summary>Spoils every answer whose path holds a text, until <see cref="Clear"/>.</summary>
    public void Add(string path, WebFault fault, TimeSpan delay = default)
    {
        lock (gate)
            faults.Add((path, fault, delay));
    }

    public void Clear()
    {
        lock (gate)
            faults.Clear();
    }

    /// <summary>The answer to send; null when the connection is to end without one.</summary>
    internal async Task<FaultyAnswer?> Apply(WebQuery query, WebAnswer answer, CancellationToken stop)
    {
        (string, WebFault Fault, TimeSpan Delay)[] found;
        lock (gate)
            found = [.. faults.Where(fault => query.Path.Contains(fault.Path, StringComparison.Ordinal))];

        var sent = new FaultyAnswer(answer, null);
        foreach (var (_, fault, delay) in found)
        {
            await Task.Delay(delay, stop);
            switch (fault)
            {
                case WebFault.Refuse:
                    return null;
                case WebFault.Cut:
                    var whole = answer.Read();
                    sent = new FaultyAnswer(WebAnswer.Bytes(whole[..(whole.Length / 2)]), whole.Length);
                    break;
                case WebFault.Corrupt:
                    var spoilt = answer.Read().ToArray();
                    spoilt[spoilt.Length / 2] ^= 1;
                    sent = new FaultyAnswer(WebAnswer.Bytes(spoilt), null);
                    break;
                case WebFault.Lose:
                    sent = new FaultyAnswer(WebAnswer.Missing, null);
                    break;
            }
        }

        return sent;
    }
}

public enum WebFault
{
    /// <summary>Only as late as asked.</summary>
    Delay,

    /// <summary>The connection ends without an answer.</summary>
    Refuse,

    /// <summary>The connection ends in the middle of the answer.</summary>
    Cut,

    /// <summary>One byte of the answer is wrong.</summary>
    Corrupt,

    /// <summary>The file is not there.</summary>
    Lose,
}

/// <summary>An answer with the length that its client is told.</summary>
readonly record struct FaultyAnswer(WebAnswer Answer, long? Announced)
{
    public Task Write(Stream stream, CancellationToken stop) => Answer.Write(stream, stop, Announced);
}
