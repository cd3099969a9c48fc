using Zell.Network;

namespace Wyx.Services;

/// <summary>The main component of a playable scene: it moves the network on before the scene.</summary>
public abstract class WyxNetSingletonComponent<T> : WyxSingletonComponent<T> where T : WyxNetSingletonComponent<T>
{
    protected sealed override void OnFrame()
    {
        var network = NetworkManager.Instance;
        if (network.IsInitialized)
            network.Update();
        base.OnFrame();
    }

    /// <summary>The links close last of all: an open panel still tells the server the order of its items.</summary>
    protected override void OnAppQuit()
    {
        var network = NetworkManager.Instance;
        if (network.IsInitialized)
            Engine.World.Current.Quitting += network.FlushAndCleanUp;
    }
}
