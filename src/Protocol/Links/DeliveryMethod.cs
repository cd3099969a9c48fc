namespace Zell.Network;

/// <summary>How a message travels to the map server.</summary>
public enum DeliveryMethod
{
    Unreliable,
    Sequenced,
    ReliableUnordered,
    ReliableOrdered,
}
