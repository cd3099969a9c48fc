namespace Zell.Network;

/// <summary>The links to the game's servers.</summary>
public sealed partial class NetworkManager
{
    [ThreadStatic] static NetworkManager? instance;

    public static NetworkManager Instance => instance ??= new NetworkManager();

    /// <summary>The links to the lobby and the logic server have been set up.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Moves all links on by one frame.</summary>
    public void Update()
    {
    }

    public void CleanUp()
    {
    }

    /// <summary>Begins to connect anew after the link was lost with an error.</summary>
    public void ReconnectServer(int errorCode)
    {
    }
}
