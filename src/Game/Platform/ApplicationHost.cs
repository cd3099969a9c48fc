using Engine;

namespace SDK;

/// <summary>Leads from the engine to the program that hosts it.</summary>
public sealed class ApplicationHost
{
    /// <summary>Null where nothing hosts the game.</summary>
    public IApplicationSide? CurrentActivity { get; set; }

    /// <summary>Nothing hosts games on a desktop, so what does there was put in to try the platform.</summary>
    public bool IsStandIn => CurrentActivity is not null && Device.Current.Kind == DeviceKind.Desktop;
}
