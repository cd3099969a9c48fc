namespace Zell.GameData;

/// <summary>The enemies whom the heroes attack first.</summary>
public enum EHeroAtkState2
{
    DistanceFirst = 0,
    EliteFirst = 1,

    /// <summary>The strong that are not too far away.</summary>
    IntegratedFirst = 2,
}
