namespace Server;

/// <summary>Kinds of fighters on a map that a player has for himself, as the client numbers them.</summary>
static class FighterKind
{
    public const int Player = 1;
    public const int Hero = 2;
    public const int Vehicle = 3;

    /// <summary>A dog who fights on the player's side, or a person in trouble.</summary>
    public const int Friend = 4;

    /// <summary>Anybody and anything that stands on the map.</summary>
    public const int Unit = 5;
}
