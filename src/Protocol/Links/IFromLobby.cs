namespace Zell.Network;

/// <summary>A message that the lobby server sends to the game.</summary>
public interface IFromLobby;
