namespace Wyx.Services;

/// <summary>Holds the services that everybody in the game asks for.</summary>
public static class WyxGameService
{
    const string NoBus =
        "No message bus has been initialized, please ensure that you have a Game Services Initializer component in the game world.\n" +
        "This may also be caused by script files having been recompiled while the scene is running, if so restart the scene.";

    [ThreadStatic] static IWyxMessageBus? _messageBus;

    public static IWyxMessageBus messageBus
    {
        get => _messageBus ?? throw new InvalidOperationException(NoBus);
        set => _messageBus = value;
    }
}
