using System.Runtime.InteropServices;

namespace App;

/// <summary>
/// Lets the game end in order, with everything saved, when the system or a terminal stops it. A second signal ends it at once.
/// </summary>
sealed class Interruption : IDisposable
{
    readonly PosixSignalRegistration[] signals;
    readonly Action close;
    bool isAsked;

    /// <param name="close">Called on another thread.</param>
    public Interruption(Action close)
    {
        this.close = close;
        signals = [.. new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP }
            .Select(signal => PosixSignalRegistration.Create(signal, Leave))];
    }

    public void Dispose()
    {
        foreach (var signal in signals)
            signal.Dispose();
    }

    void Leave(PosixSignalContext signal)
    {
        signal.Cancel = !isAsked;
        isAsked = true;
        close();
    }
}
