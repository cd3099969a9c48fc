namespace Zell.GameData;

/// <summary>The activities in which the player signs in or collects.</summary>
public sealed partial class NetActivitySignInData;
