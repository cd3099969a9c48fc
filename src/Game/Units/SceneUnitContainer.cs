using System.Numerics;
using Engine;
using Zell.Character;
using Zell.GameData;
using Zell.Network;
using Zell.Utils;

namespace Zell.Scene;

/// <summary>Knows the units of the current scene by their serials, by kind and by place, and shows those around the player.</summary>
public static partial class SceneUnitContainer
{
    [ThreadStatic] static UnitLists? lists;

    /// <summary>Counts the scenes, so that what was loaded for a unit of an old scene reaches no unit of the new one.</summary>
    [field: ThreadStatic] public static int Generation { get; private set; }

    /// <summary>Where the player stood when the connection was lost.</summary>
    [field: ThreadStatic] public static Vector3 StartPos { get; private set; }

    [field: ThreadStatic] public static Vector3 StartDir { get; private set; }

    /// <summary>Whether auto mode was on when the connection was lost. It goes on if the player comes back to the same scene.</summary>
    [field: ThreadStatic] public static bool WasCollecting { get; private set; }

    public static ICharacterUnit? MainPlayer => All.mMainPlayer;

    public static ICharacterUnit? Car => All.mCarUnit;

    public static IReadOnlyList<ICharacterUnit> Mobs => All.mAllMobs;

    public static IReadOnlyList<ICharacterUnit> Players => All.mAllPlayers;

    public static IReadOnlyList<ICharacterUnit> EnemyPlayers => All.mEnemyPlayers;

    public static IReadOnlyList<ICharacterUnit> FriendPlayers => All.mFriendPlayers;

    public static IReadOnlyList<ICharacterUnit> DestroyableRes => All.mDestroyableRes;

    public static IReadOnlyList<ICharacterUnit> Heros => All.mAllHeros;

    static UnitLists All => lists ??= new();

    /// <summary>The unit with a serial, or null. Serials begin with 1.</summary>
    public static IModelUnit? GetUnit(int nSrl) => All.mDictUnits.GetValueOrDefault(nSrl);

    /// <summary>The unit with a serial if it is of the asked kind.</summary>
    public static T? GetUnit<T>(int nSrl) where T : class => GetUnit(nSrl) as T;

    /// <summary>Whether a unit is the player, a friend or a hero.</summary>
    public static bool IsFriendUnit(int unitsrl) => Holds(All.mFriendPlayers, unitsrl) || Holds(All.mAllHeros, unitsrl);

    public static int RegisterMainPlayer(ICharacterUnit unit)
    {
        var srl = Enter(unit);
        All.mAllPlayers.Add(unit);
        All.mFriendPlayers = [unit, .. All.mFriendPlayers];
        All.mMainPlayer = unit;
        StartPos = StartDir = Vector3.Zero;
        WasCollecting = false;
        AddUnit2QuadTree(unit, srl);
        PostUnitMoved(unit, srl, false);
        return srl;
    }

    public static int RegisterHero(ICharacterUnit unit) => Register(unit, All.mAllPlayers, All.mFriendPlayers, All.mAllHeros);

    public static int RegisterCar(ICharacterUnit unit)
    {
        All.mCarUnit = unit;
        return Register(unit, All.mAllPlayers, All.mFriendPlayers);
    }

    public static int RegisterEnemyPlayer(ICharacterUnit unit) => Register(unit, All.mAllPlayers, All.mEnemyPlayers);

    public static int RegisterFriendPlayer(ICharacterUnit unit) => Register(unit, All.mAllPlayers, All.mFriendPlayers);

    public static int RegisterMob(ICharacterUnit unit) => Register(unit, All.mAllMobs);

    public static int RegisterDestroyableRes(ICharacterUnit unit) => Register(unit, All.mDestroyableRes);

    public static int RegisterChariotPart(ICharacterUnit unit)
    {
        All.mChariotParts.Add(unit);
        return Enter(unit);
    }

    public static int RegisterModel(IModelUnit unit)
    {
        var srl = Enter(unit);
        AddUnit2QuadTree(unit, srl);
        PostUnitMoved(unit, srl, false);
        return srl;
    }

    public static void Switch2EnemyUnit(ICharacterUnit unit) => Switch(unit, All.mFriendPlayers, All.mEnemyPlayers);

    public static void Switch2FriendUnit(ICharacterUnit unit) => Switch(unit, All.mEnemyPlayers, All.mFriendPlayers);

    public static void RefreshQuality()
    {
        foreach (var unit in All.mDictUnits.Values.OfType<ICharacterUnit>().ToArray())
            unit.RefreshQuality();
    }

    public static bool UnRegisterUnit(int nSrl)
    {
        var all = All;
        if (!all.mDictUnits.Remove(nSrl, out var unit))
            return false;

        if (all.mQuadCells.TryGetValue(unit.SceneQuadCellId, out var cell))
            cell.Units.Remove(nSrl);
        if (unit is ICharacterUnit character)
            all.Forget(character);
        return true;
    }

    /// <summary>Takes away whoever lives by the server when the connection to it ends, and remembers where the player stood.</summary>
    public static void UnRegisterAll()
    {
        if (NetData.Instance is { HomeData: not null, MainPlayerData.IsNpcHome: false })
        {
            HomeSceneContainer.LeaveEditMode();
            HomeSceneContainer.ClearScene();
        }
        foreach (var unit in All.mDictUnits.Values.ToArray())
        {
            if (unit is EngineObject { IsDestroyed: true } || (unit is HomeUnit && NetData.Instance.MainPlayerData is { IsNpcHome: true }))
                continue;

            if (unit is not (ICharacterUnit or FixedUnit))
            {
                if (unit is not IUdpInteractUnit)
                    MyLog.Log($"未找到当前类型  {unit.GetType()}");
                continue;
            }

            if (unit == MainPlayer)
            {
                StartPos = unit.Position;
                StartDir = unit.Direction;
                WasCollecting = unit is MainPlayerComponent { IsCollecting: true };
            }
            unit.DestroySelf();
        }
    }

    /// <summary>Empties the registry when a scene is left. Serials begin anew.</summary>
    public static void Clear()
    {
        var units = All.mDictUnits.Values.ToArray();
        lists = new UnitLists();
        WasCollecting = false;
        Generation++;
        NetUnitMapping.Clear();
        AIDriveComponent.ResetLock();
        foreach (var unit in units)
        {
            if (unit is Component component && component.Exists())
                component.Object.Destroy();
        }
    }

    static int Register(ICharacterUnit unit, params ReadOnlySpan<List<ICharacterUnit>> kinds)
    {
        var srl = Enter(unit);
        foreach (var kind in kinds)
            kind.Add(unit);
        AddUnit2QuadTree(unit, srl);
        return srl;
    }

    static int GetASrl() => ++All.mnSceneSrlGen;

    static int Enter(IModelUnit unit)
    {
        var srl = GetASrl();
        All.mDictUnits.Add(srl, unit);
        return srl;
    }

    static void Switch(ICharacterUnit unit, List<ICharacterUnit> from, List<ICharacterUnit> to)
    {
        if (from.Remove(unit) && !to.Contains(unit))
            to.Add(unit);
    }

    static bool Holds(List<ICharacterUnit> units, int srl)
    {
        foreach (var unit in units)
        {
            if (unit.Srl == srl)
                return true;
        }

        return false;
    }
}
