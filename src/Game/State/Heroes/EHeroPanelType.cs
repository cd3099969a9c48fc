namespace Zell.GameData;

/// <summary>The tabs of the heroes' panel.</summary>
public enum EHeroPanelType
{
    Team = 0,
    Task = 1,
    Hero = 2,
}
