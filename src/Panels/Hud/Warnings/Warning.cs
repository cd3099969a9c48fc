namespace Zell.UI;

/// <summary>What can be wrong with the player, in the order in which the display tells of it.</summary>
enum Warning
{
    LittlePollution,
    MuchPollution,
    Thirst,
    Hunger,
    Mind,
    Infection,
}
