namespace Zell.Network;

/// <summary>A request that the game sends to the lobby server.</summary>
public interface IToLobby;
