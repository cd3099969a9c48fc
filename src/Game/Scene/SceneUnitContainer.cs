namespace Zell.Scene;

/// <summary>Knows the units of the current scene by their serials.</summary>
public static partial class SceneUnitContainer
{
    [ThreadStatic] static Dictionary<int, IModelUnit>? units;
    [ThreadStatic] static List<ICharacterUnit>? heros;

    [field: ThreadStatic] public static ICharacterUnit? mMainPlayer { get; set; }

    public static List<ICharacterUnit> mAllHeros => heros ??= [];

    public static Dictionary<int, IModelUnit> mDictUnits => units ??= [];

    /// <summary>The unit with a serial, or null. Serials begin with 1.</summary>
    public static IModelUnit? GetUnit(int nSrl) => mDictUnits.GetValueOrDefault(nSrl);

    /// <summary>Whether a unit is the player, a friend or a hero.</summary>
    public static bool IsFriendUnit(int unitsrl) => mMainPlayer?.Srl == unitsrl || mAllHeros.Exists(hero => hero.Srl == unitsrl);

    /// <summary>Takes all units away when the connection to their server ends.</summary>
    public static void UnRegisterAll()
    {
        mDictUnits.Clear();
        mAllHeros.Clear();
        mMainPlayer = null;
    }
}
