using Engine;

namespace Wyx.Services;

/// <summary>Installs a new message bus when its scene wakes, before anybody there asks for it.</summary>
[Element("GameServices")]
[StepOrder(-1000)]
public class WyxGameServicesInitComponent : WyxSingletonComponent<WyxGameServicesInitComponent>
{
    protected override void OnAwake() => InitializeServices();

    protected virtual void InitializeServices() => WyxGameService.messageBus = new WyxBasicMessageBus();
}
