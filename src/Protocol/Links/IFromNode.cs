namespace Zell.Network;

/// <summary>A message that the logic or the battle server sends to the game.</summary>
public interface IFromNode;
