namespace Zell.UI;

/// <summary>The order in which the pieces of the field's interface are made, take steps and hear messages.</summary>
public enum FieldPlace
{
    FloatingNumbers,
    DamageOverlay,
    MainMenu,
    NamePlates,
    ItemPlates,
    FriendTalk,
    TriggerEvents,
    MerchantTalk,
    HeroTalk,
    ChatBubbles,
    TargetState,
    WorkDial,
    Announcements,
    NpcTalk,
    CollectMessages,
    Guide,
    HeroHealth,
    LevelUp,
    FallenPlace,
    Hunters,
    Looks,
    Callers,
    Company,
    Start,
    Lantern,
    Beaten,
    Gaps,
}
