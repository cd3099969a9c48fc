namespace Zell.GameData;

/// <summary>Marks state of the player who is logged in: it goes when the login screen opens again.</summary>
[AttributeUsage(AttributeTargets.Property)]
sealed class PlayersOwnAttribute : Attribute;
