namespace Zell.GameData;

/// <summary>What can be done with a whole storage box, as requests number it.</summary>
public enum BoxInteraction
{
    /// <summary>Puts in the kinds of items that the box holds already.</summary>
    StoreSame = 1,

    StoreAll = 2,
    TakeAll = 3,

    /// <summary>Fills up the stacks that the player carries.</summary>
    Replenish = 4,

    /// <summary>Puts in everything but tools, weapons and bandages.</summary>
    StoreGoods = 5,
}
