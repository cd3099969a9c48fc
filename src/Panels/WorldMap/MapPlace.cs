namespace Zell.UI;

/// <summary>The order of the pieces that features add to the roots of the world map and of the global map.</summary>
public enum MapPlace
{
    Chat,
    Announcements,
    Guide,
    Diary,
}

/// <summary>The order of the pieces that features add to the world map's display. Each hears the messages about its own red sign.</summary>
public enum MapMenuPlace
{
    RestRoles,
    Diary,
    Activities,
    LuckyDraw,
    Heroes,
    Clans,
    Friends,
    Shop,
    HeroWindows,
}
