/// <summary>Stands for the phone's question whether the player may be tracked. The game never asks it.</summary>
#pragma warning disable CA1050 // The platform looks for it outside all namespaces.
public sealed class ATTAuth;
