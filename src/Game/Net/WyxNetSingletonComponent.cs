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

    protected override void OnAppQuit()
    {
        var network = NetworkManager.Instance;
        if (network.IsInitialized)
            network.FlushAndCleanUp();
    }
}
