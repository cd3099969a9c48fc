using Zell.GameData;

namespace Zell.Character;

partial class TargetResult
{
    static readonly Comparison<Target> nearestFirst = CompareFunc;
    static readonly Comparison<Target> strongestFirst = CompareFunc2;
    static readonly Comparison<Target> bestFirst = CompareFunc3;

    /// <summary>Heroes choose as the player tells them, others take the nearest.</summary>
    Comparison<Target>? Order => Faction != EFaction.Hero ? nearestFirst : NetData.Instance.HeroData?.AtkState2 switch
    {
        EHeroAtkState2.DistanceFirst or null => nearestFirst,
        EHeroAtkState2.EliteFirst => strongestFirst,
        EHeroAtkState2.IntegratedFirst => bestFirst,
        _ => null,
    };

    /// <summary>The nearer one first.</summary>
    public static int CompareFunc(Target? a, Target? b) => a is null || b is null ? 0 : a.Distance.CompareTo(b.Distance);

    /// <summary>The stronger one first.</summary>
    public static int CompareFunc2(Target? a, Target? b) => a is null || b is null ? 0 : b.Level.CompareTo(a.Level);

    /// <summary>The stronger one first, but far away strength counts less.</summary>
    public static int CompareFunc3(Target? a, Target? b) => a is null || b is null ? 0 : Score(b).CompareTo(Score(a));

    static float Score(Target target)
    {
        var near = LocalData.Instance.Globals.HeroTeamBossFirst;
        return target.Level * (target.Distance <= near ? near : 2 * near - target.Distance);
    }
}
