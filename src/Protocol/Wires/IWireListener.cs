namespace Zell.Network;

/// <summary>Waits for clients on a port of this machine.</summary>
public interface IWireListener : IDisposable
{
    int Port { get; }

    /// <summary>The next client that has called, or null.</summary>
    IWire? Accept();
}
