namespace Zell.Network;

/// <summary>A request that the game sends to the logic or the battle server.</summary>
public interface IToNode;
