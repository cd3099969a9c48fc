namespace Zell.UI;

/// <summary>The order in which the pieces of the heads-up display are made, take steps and hear messages.</summary>
public enum MainMenuPlace
{
    Weak,
    SharedMapOpen,
    RaidProtection,
    FakeDeath,
    Attack,
    QuickUse,
    Interact,
    Activities,
    LuckyDraw,
    Achievements,
    Heroes,
    Shop,
    Gifts,
    Clans,
    Friends,
    Blueprints,
    ChatLine,
    Durability,
    MiniMap,
    Warnings,
    OpenChest,
    BuildingName,
    BuildingProduct,
    Device,
    Chat,
    Diary,
    KillFeed,
    ClanDefence,
}
