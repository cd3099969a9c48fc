using Engine;

namespace Wyx.Services;

/// <summary>Installs a new message bus when its scene wakes, before anybody there asks for it.</summary>
[Element("GameServices")]
[StepOrder(-1000)]
public sealed class WyxGameServicesInitComponent : WyxSingletonComponent<WyxGameServicesInitComponent>
{
    protected override void OnAwake() => InitializeServices();

    static void InitializeServices() => WyxGameService.messageBus = new WyxBasicMessageBus();
}
